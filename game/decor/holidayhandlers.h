#pragma once
// Things that look or sound different on holidays. Each decides when it is created; a holiday that begins while a scene
// runs shows with the next one.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/data/dataasset.h"
#include "game/decor/decoratablesprite.h"
#include "game/records/holidaytype.h"

namespace engine {
class AudioClip;
class AudioSource;
class Sprite;
class SpriteRenderer;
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

// The two looks of a thing that is dressed for Christmas and for winter.
class SpriteHolderParameter : public engine::DataAsset {
public:
    const engine::Ref<engine::Sprite>& DefaultSprite() const { return defaultSprite; }
    const engine::Ref<engine::Sprite>& ChristmasSprite() const { return christmasSprite; }
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Sprite> defaultSprite, christmasSprite;
};

class SpriteSwapHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<SpriteHolderParameter> spriteHolder;
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
};

// A part of a decor item that has other pictures on holidays, one for each theme.
class DecorSpriteSwapHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    struct HolidayDecoratableSprites {
        HolidayType holiday = HolidayType::ChristmasDecorations;
        std::vector<DecoratableSpriteData> decoratableSprites;
        void Fields(engine::FieldList& f);
    };

    engine::Ref<DecoratableSprite> decorSprite;
    std::vector<HolidayDecoratableSprites> holidayEvents;
};

// Something that makes room for the decorations.
class ObjectPositionHandler : public HolidayHandler {
public:
    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Vec3 defaultPosition{0}, holidayPosition{0};
};

// Decorations that are there on their holidays only, or things that are away then.
class SpriteStateHandler : public HolidayHandler {
public:
    bool disableAction = false;  // others decide whether the object is there

    void HandleHolidayAction() override;
    void Fields(engine::FieldList& f) override;

private:
    bool enableSprite = true;  // false: away on the holidays
};

}  // namespace game
