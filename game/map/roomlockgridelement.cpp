/*
 * Shows one place as a locked picture or as a pet or egg with a check mark. Created sets the empty
 * state and notes the picture's size and colour; the two Enable methods pick the skeleton that
 * knows the skin and end in Fill. AnimateLockedPet works on the locked picture and returns it to
 * the noted values.
 */
#include "game/map/roomlockgridelement.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/outline.h"
#include "game/animation/animationscontrollerui.h"

namespace game {

namespace {

constexpr int kAge = 6;  // track
constexpr float kHalf = RoomLockGridElement::ANIM_DURATION / 2;
constexpr float kPunch = 1.5f;

using Skeletons = std::vector<engine::Ref<AnimationsControllerUI>>;

// The one that has the skin; the others are hidden.
AnimationsControllerUI* ShowSkeleton(const Skeletons& skeletons, const std::string& skin) {
    // An empty skin hides the whole list, which Created uses to clear the place. If several
    // skeletons know the skin, they are all shown and the last is returned; if none does, the
    // result is null.
    AnimationsControllerUI* shown = nullptr;
    for (const auto& skeleton : skeletons) {
        const bool fits = !skin.empty() && skeleton->HasSkin(skin);
        skeleton->object().SetActive(fits);
        if (!fits) continue;
        skeleton->SetSkin(skin);
        shown = skeleton.Get();
    }
    return shown;
}

}  // namespace

void RoomLockGridElement::Created() {
    ShowSkeleton(petsAnimControllers, "");
    ShowSkeleton(cradlesAnimControllers, "");
    checkMarkVisual->SetActive(false);
    lockedPetVisual->object().SetActive(true);
    // These are the values to which the animation returns, so they are read before it can run.
    lockedPetInitialScale = lockedPetVisual->object().LocalScale();
    lockedPetColor = lockedPetVisual->color;
}

void RoomLockGridElement::EnablePetSkeleton(const std::string& skinName, float ageAlpha) {
    if (AnimationsControllerUI* pet = ShowSkeleton(petsAnimControllers, skinName)) {
        pet->SetAnimation("06age", kAge).SetLoop(true);
        // The age animation must be set first, as the weight belongs to the entry now playing on
        // that track.
        pet->GetSkeletonGraphic().State().Current(kAge)->SetWeight(ageAlpha);
    }
    // The place counts as filled even if no skeleton has the skin.
    Fill();
}

void RoomLockGridElement::EnableCradleSkeleton(const std::string& skinName) {
    ShowSkeleton(cradlesAnimControllers, skinName);
    Fill();
}

void RoomLockGridElement::Fill() {
    lockedPetVisual->object().SetActive(false);
    checkMarkVisual->SetActive(true);
}

void RoomLockGridElement::AnimateLockedPet() {
    engine::GameObject& picture = lockedPetVisual->object();
    // A repeated call stops both halves of the last one, which would otherwise pull at the same
    // picture.
    engine::tween::Cancel(picture);
    const engine::Ref<engine::Outline> outline = picture.Get<engine::Outline>();
    const engine::Color color = lockedPetVisual->color;
    const engine::Vec3 scale = picture.LocalScale();
    // The first half starts from the present colour and size, so an interrupted animation goes on
    // without a jump.
    engine::tween::Value(picture, 0, 1, kHalf, [=, this](float there) {
        if (outline) outline->color.a = there;
        lockedPetVisual->color = engine::Lerp(color, lockedElementAnimationColor, there);
        lockedPetVisual->object().SetLocalScale(engine::Lerp(scale, lockedPetInitialScale * kPunch, there));
    });
    // The second half ends at the noted values, not at the present ones, so repeated taps don't
    // let the picture grow. From a size of 1 it reaches 1.5 after 0.275 seconds and is back at 1
    // after 0.55.
    engine::tween::Value(picture, 1, 0, kHalf, [=, this](float there) {
        if (outline) outline->color.a = there;
        lockedPetVisual->color = engine::Lerp(lockedPetColor, lockedElementAnimationColor, there);
        lockedPetVisual->object().SetLocalScale(lockedPetInitialScale * engine::Lerp(1.f, kPunch, there));
    }).Delay(kHalf);
}

void RoomLockGridElement::Fields(engine::FieldList& f) {
    f("lockedPetVisual", lockedPetVisual);
    f("checkMarkVisual", checkMarkVisual);
    f("lockedElementAnimationColor", lockedElementAnimationColor);
    f("petsAnimControllers", petsAnimControllers);
    f("cradlesAnimControllers", cradlesAnimControllers);
}

}  // namespace game
