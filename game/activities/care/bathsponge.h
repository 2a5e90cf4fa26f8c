#pragma once
// The sponge beside the tub: follows the finger on a plane of its own and glides back when it is let go or pulled too
// far. The first time a hand shows how to rub with it.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class AudioSource;
class Camera;
}  // namespace engine

namespace game {

class BathSponge : public engine::Component, public engine::PointerDownHandler, public engine::PointerUpHandler {
public:
    void SetClicked(bool state);
    bool IsClicked() const { return clicked; }
    void Disable();  // shrinks it away

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void Wiggle();
    bool FollowFinger();  // false when the finger misses the plane

    engine::Ref<engine::GameObject> spongeBubble;  // shown while it is not held
    engine::Ref<engine::GameObject> rubbingHand;
    engine::Ref<engine::AudioSource> spongeAudioSource;
    engine::Ref<engine::Camera> cam;
    engine::Vec3 initialPos{0}, planeNormal{0};
    bool clicked = false, ignoreClicks = false;
    int finger = 0;  // that took it last
    engine::Tween glideBack;
};

}  // namespace game
