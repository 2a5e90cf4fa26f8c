#pragma once
// Gives way some time after the bunny has landed on it. A ring shows how long it will hold.

#include "game/minigames/jumper/platformbase.h"

namespace engine {
class AudioSource;
class Image;
}  // namespace engine

namespace game {
class Popup;
}

namespace game::jumper {

class CrackedPlatform : public PlatformBase {
public:
    void OnPlatformJumped(engine::Vec2 jumpPoint) override;
    void DestroySelf() override;

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    const char* SkinSuffix() const override { return "Crumble"; }

private:
    void StopTimer();

    float destroyTimer = 4;  // seconds
    engine::Ref<Popup> timePopup;
    engine::Ref<engine::Image> timeFillImage;
    engine::Ref<engine::AudioSource> audioSource;
};

}  // namespace game::jumper
