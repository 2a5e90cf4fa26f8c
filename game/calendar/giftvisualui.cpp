/*
 * Measures how fast the object moves from frame to frame and shows the trail only above a minimum
 * speed. Whoever moves the object needs to tell it nothing, since Update compares positions by
 * itself. Initialize sets the picture and its scale, and ShowRewardAmount the text.
 */
#include "game/calendar/giftvisualui.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/trailrenderer.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace game {

using namespace engine;

void GiftVisualUI::Created() {
    trailRenderer->object().SetActive(false);
    // Starts the measurement here, so the first frame does not count the way from the origin.
    previousPos = object().Position();
}

void GiftVisualUI::Update() {
    // Without time passing, as in a pause, the speed would be a division by zero.
    if (Time::Delta() <= 0) return;
    // With the default limit of 2, moving 0.05 units in 0.016 s is about 3.1 and counts as fast.
    const bool fast = Distance(object().Position(), previousPos) / Time::Delta() > minTrailVelocity;
    previousPos = object().Position();
    trailRenderer->object().SetActive(fast);
    // Particles are started or stopped only when the state changes, not restarted each frame.
    if (!trailParticles || fast == trailParticles->IsPlaying()) return;
    trailRenderer->emitting = fast;
    if (fast)
        trailParticles->Play();
    else
        trailParticles->Stop();
}

void GiftVisualUI::Initialize(Ref<Sprite> sprite, float scale) {
    image->SetSprite(sprite);
    image->SetNativeSize();
    visualTransform->SetLocalScale(Vec3(scale));
}

void GiftVisualUI::ShowRewardAmount(float amount, char prefix) {
    if (!rewardAmount) {
        LogError("RewardAmountText is not set!");
        return;
    }
    std::string number = ToText(amount);
    // Whole amounts lose their decimal: 50.0 becomes 50, while 2.5 stays.
    if (number.ends_with(".0")) number.erase(number.size() - 2);
    rewardAmount->SetText(prefix + number);
}

void GiftVisualUI::Fields(FieldList& f) {
    Component::Fields(f);
    f("image", image);
    f("visualTransform", visualTransform);
    f("trailRenderer", trailRenderer);
    f("minTrailVelocity", minTrailVelocity);
    f("trailParticles", trailParticles);
    f("rewardAmount", rewardAmount);
}

}  // namespace game
