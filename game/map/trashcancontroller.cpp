/*
 * Plays the can's animations on two tracks, one for the jump and the lid, one for the tap, and
 * gives the rattle and the laugh an audio source each. A tap on the can is turned away while the
 * camera is listening, input is blocked or a jump sequence runs. That sequence lasts from the
 * start of the jump until the lid has closed.
 */
#include "game/map/trashcancontroller.h"

#include <utility>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/map/racoonbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {
constexpr int kCanTrack = 0, kClickTrack = 1;   // tracks
constexpr std::size_t kRattle = 0, kLaugh = 1;  // audio sources
constexpr const char *CLICK_ANIM = "click", *CLICK_SOUND = "SN-map-trashcan-click",
                     *LAUGH_SOUND = "SN-map-trashcan-click-laugh";
constexpr float kLaughChance = 1 / 3.f;
}  // namespace

void TrashcanController::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked() || jumpSequenceIsPlaying)
        return;
    PlayClickAnim();
}

void TrashcanController::PlayClickAnim() {
    auto& sounds = SoundsController::The();
    // Both sources are fetched on each call, even without a laugh, so the list needs at least two
    // entries; at() throws otherwise.
    engine::AudioSource& rattle = *audioSources.at(kRattle);
    engine::AudioSource& laugh = *audioSources.at(kLaugh);
    // Old sounds are cut only once the click animation is over; a quick second tap leaves them
    // alone.
    if (!animControl->IsAnimationPlaying(kClickTrack, CLICK_ANIM)) {
        sounds.StopPlaying(CLICK_SOUND, &rattle);
        sounds.StopPlaying(LAUGH_SOUND, &laugh);
    }
    // The chance is drawn only while the raccoon is at home, so an empty can never laughs.
    if (racoon->IsInTrashcan() && engine::Random::Chance(kLaughChance)) sounds.PlayOnce(LAUGH_SOUND, false, &laugh);
    sounds.PlayOnce(CLICK_SOUND, false, &rattle);
    animControl->SetAnimation(CLICK_ANIM, kClickTrack).SetOnComplete(this, [this] {
        animControl->SetEmptyAnimation(kClickTrack);
    });
}

// onComplete runs when the jump ends and the lid has just begun to close, so the caller goes on
// while taps are still refused. It must hold a function, as calling an empty one throws.
void TrashcanController::PlayJumpInAnim(std::function<void()> onComplete) {
    jumpSequenceIsPlaying = true;
    animControl->SetAnimation("racoonJumpIn", kCanTrack, true)
        .SetOnComplete(this, [this, onComplete = std::move(onComplete)] {
            animControl->SetAnimation("close", kCanTrack).SetOnComplete(this, [this] {
                jumpSequenceIsPlaying = false;
            });
            onComplete();
        });
}

void TrashcanController::PauseAnimations() {
    animControl->PauseAnimations();
}
void TrashcanController::ResumeAnimations() {
    animControl->UnpauseAnimations();
}
engine::SkeletonAnimation& TrashcanController::GetSkeletonRenderer() const {
    return *skeletonRenderer;
}
engine::Vec3 TrashcanController::GetWalkPosition() const {
    return walkPosition->Position();
}

void TrashcanController::Fields(engine::FieldList& f) {
    f("walkPosition", walkPosition);
    f("sortingGroupTransform", sortingGroupTransform);
    f("animControl", animControl);
    f("skeletonRenderer", skeletonRenderer);
    f("audioSources", audioSources);
    f("racoon", racoon);
}

}  // namespace game
