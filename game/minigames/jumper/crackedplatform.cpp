/*
 * Runs the countdown of a platform that gives way under the bunny. A landing starts the ring, the
 * timer sound and the crumble animation together, all timed from destroyTimer; once wasJumped is
 * set, further landings change nothing. The end of the animation destroys the platform, and its
 * crumble events play the breaking sounds.
 */
#include "game/minigames/jumper/crackedplatform.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/popup.h"

namespace game::jumper {

namespace {
constexpr const char* kTimer = "SN-jumper-timer";
constexpr float kRingShare = 0.96f;    // empty a little before the fall
constexpr float kCrumbleShare = 1.2f;  // the pieces fall on
}  // namespace

void CrackedPlatform::Started() {
    PlatformBase::Started();
    SoundsController::The().AddEffectAudioSource(*audioSource);
    animControl->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "crumble")
            SoundsController::The().PlayRandomOneShot("SN-jumper-platform-crumble", audioSource.Get());
    });
}

void CrackedPlatform::OnPlatformJumped(engine::Vec2 jumpPoint) {
    if (wasJumped) return;
    PlatformBase::OnPlatformJumped(jumpPoint);
    timePopup->object().SetActive(true);
    timePopup->ScaleUp();
    SoundsController::The().PlayOnce(kTimer, true, audioSource.Get());
    engine::tween::Value(this, 1, 0, destroyTimer * kRingShare, [this](float left) {
        timeFillImage->SetFillAmount(left);
    }).OnComplete([this] { StopTimer(); });
    // The ends are staggered. With destroyTimer 4, ring and timer sound stop at 3.84 s, the
    // collider stops holding the bunny at 4 s, and the animation runs on to 4.8 s before the
    // platform is destroyed.
    engine::tween::Call(this, destroyTimer, [this] { col->SetEnabled(false); });
    animControl->SetAnimation("crumble", 0).SetDuration(destroyTimer * kCrumbleShare).SetOnComplete(this, [this] {
        DestroySelf();
    });
}

void CrackedPlatform::StopTimer() {
    timePopup->object().SetActive(false);
    SoundsController::The().StopPlaying(kTimer, audioSource.Get());
}

void CrackedPlatform::DestroySelf() {
    PlatformBase::DestroySelf();
    // The platform may be destroyed before its ring is empty, and then StopTimer has not yet
    // silenced the sound.
    SoundsController::The().StopPlaying(kTimer, audioSource.Get());
}

void CrackedPlatform::Fields(engine::FieldList& f) {
    PlatformBase::Fields(f);
    f("destroyTimer", destroyTimer);
    f("timePopup", timePopup);
    f("timeFillImage", timeFillImage);
    f("audioSource", audioSource);
}

}  // namespace game::jumper
