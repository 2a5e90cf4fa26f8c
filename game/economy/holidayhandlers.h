#pragma once
// Things that look or sound different on holidays. Each decides when it is created; a holiday that begins while a scene
// runs shows with the next one.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/shell/scenes.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace game {

class AnimationsController;

class HolidayHandler : public engine::Component {
public:
    virtual void HandleHolidayAction() = 0;

    void Created() override { HandleHolidayAction(); }
    void Fields(engine::FieldList& f) override;

protected:
    static bool IsPeriodPresent(HolidayType type);
    bool IsAnyPeriodPresent() const;

    std::vector<HolidayType> holidayTypes;
};

// A window with snow or with lights; nothing on it for the rest of the year.
class SkeletonObjectStateHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animationsController;
};

// The music of a room.
class HolidayAudioHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::AudioSource> soundtrackAudioSource;
    engine::Ref<engine::AudioClip> defaultSound, christmasSound;
};

// Decorations that are there on their holidays only, or things that are away then.
class SpriteStateHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    bool enableSprite = true;  // false: away on the holidays
};

}  // namespace game
