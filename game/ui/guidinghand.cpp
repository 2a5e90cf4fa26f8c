/*
 * Fades a hand in and out whenever its object is switched or a panel covers it. Enabled makes it
 * transparent, and Update starts a fade only when the covered state changes. An object that is
 * switched off can no longer show a fade, so Disabled leaves that to a stripped copy that destroys
 * itself. The fades run in unscaled time and go on while the game is paused.
 */
#include "game/ui/guidinghand.h"

#include "engine/core/world.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"
#include "engine/ui/recttransform.h"
#include "game/shell/panelscontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr float kFadeTime = 0.2f;  // seconds

void SetAlpha(SpriteRenderer& sprite, float alpha) {
    sprite.color.a = alpha;
}
void SetAlpha(auto& picture, float alpha) {
    picture.SetAlpha(alpha);
}

void ForEachPicture(const GameObject& hand, auto use) {
    for (auto* sprite : hand.GetAllInChildren<SpriteRenderer>(true)) use(*sprite);
    for (auto* image : hand.GetAllInChildren<Graphic>(true)) use(*image);
    for (auto* skeleton : hand.GetAllInChildren<SkeletonAnimation>(true)) use(*skeleton);
}

void Fade(const GameObject& hand, float alpha) {
    ForEachPicture(hand, [alpha](auto& picture) { tween::Fade(picture, alpha, kFadeTime).Unscaled(); });
}

// RectTransform counts as well, since a picture on a canvas needs it for its place and size.
bool IsSeen(Component& part) {
    return dynamic_cast<Renderer*>(&part) || dynamic_cast<Graphic*>(&part) || dynamic_cast<RectTransform*>(&part) ||
           dynamic_cast<SkeletonAnimation*>(&part);
}

void CopyPose(SkeletonAnimation& from, SkeletonAnimation& to) {
    to.SetAlpha(from.GetAlpha());
    // With nothing playing on track 0 only the opacity is carried over; otherwise the copy goes on
    // at the same moment of the same animation.
    if (const EntryRef now = from.State().Current(0))
        to.State().Set(0, now->AnimationName(), now->IsLooping())->SetTrackTime(now->TrackTime());
}

}  // namespace

bool GuidingHand::IsAnySeen() {
    return !World::FindAll<GuidingHand>().empty();
}

void GuidingHand::Enabled() {
    ForEachPicture(object(), [](auto& picture) { SetAlpha(picture, 0); });
    // With nothing in the way, the first Update sees a change and fades the hand in; under an open
    // panel it sees none and the hand stays transparent.
    covered = true;  // until it is seen that nothing covers it
}

void GuidingHand::Update() {
    // A hand with a RectTransform is on a canvas and never counts as covered.
    const bool isCovered = !RectOf(object()) && PanelsController::IsAnyPanelOpen();
    if (isCovered == covered) return;
    covered = isCovered;
    Fade(object(), covered ? 0 : 1);
}

void GuidingHand::Disabled() {
    GameObject* parent = object().Parent();
    // A copy is made only if this very object was switched off and still exists. Under a hidden
    // parent the copy could not be seen either.
    const bool goesAlone = !object().IsActive() && !IsDestroyed() && (!parent || parent->IsActiveInHierarchy());
    if (!goesAlone) return;
    GameObject& picture = object().Clone(parent);
    for (auto* part : picture.GetAllInChildren<Component>(true))
        if (!IsSeen(*part)) part->object().Remove(*part);
    if (auto* skeleton = object().GetInChildren<SkeletonAnimation>(true))
        CopyPose(*skeleton, *picture.GetInChildren<SkeletonAnimation>(true));
    picture.SetActive(true);
    Fade(picture, 0);
    tween::Call(picture, kFadeTime, [&picture] { picture.Destroy(); }).Unscaled();
}

}  // namespace game
