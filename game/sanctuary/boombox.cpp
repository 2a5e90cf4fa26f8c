/*
 * Switches dance music on and off by taps and fits the volume of the scene's own music to the
 * camera's distance from the boombox. A tap flips isPlayingMusic at once, but sound, dance and
 * companions change in the callback at the end of the button's animation. The flag ties the steps
 * together: the callbacks check it again, and Update adjusts the volume while it is set. A second
 * boombox is given the flag along with the animation, so a tap on that one stops the music instead
 * of starting it anew.
 */
#include "game/sanctuary/boombox.h"

#include <array>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/secondtap.h"

namespace game {

namespace {

constexpr std::array musicSounds{"SN-radio-music1-dancePop-120bpm", "SN-radio-music2-electroBboy-120bpm",
                                 "SN-radio-music2-synthPop-140bpm"};
constexpr const char* kClicked = "radio_clicked";
constexpr int kButtonTrack = 1;

}  // namespace

void Boombox::Started() {
    if (hintHand) hintHand->SetActive(!SavedStats::GetStat(kClicked) && SanctuaryManager::IsTutorialFinished());
}

void Boombox::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || IsSecondTap()) return;
    if (isPlayingMusic)
        StopMusic();
    else
        PlayMusic();
    if (hintHand) hintHand->SetActive(false);
    SavedStats::SetStat(kClicked, 1);
}

void Boombox::PlayMusic() {
    isPlayingMusic = true;
    animController->SetAnimation("button", kButtonTrack).SetOnComplete(this, [this] {
        // Another tap during the button's animation has cleared the flag by now, and then the
        // music must not start.
        if (!isPlayingMusic) return;
        const int drawn = engine::Random::Range(0, static_cast<int>(musicSounds.size()));
        soundtrackAudioSource->volume = 0;
        PlayBoomBoxAnim(drawn);
        // Calls the animation method and not PlayMusic: the second one takes the same dance, and
        // two boomboxes that name each other do not call back and forth.
        if (secondaryBoombox) secondaryBoombox->PlayBoomBoxAnim(drawn);
        SoundsController::The().PlayOnce(musicSounds[static_cast<std::size_t>(drawn)], true, boomBoxAudioSource.Get());
        SetDancing(true);
    });
}

void Boombox::StopMusic() {
    // Cleared before the animation ends, so Update leaves the volume alone and cannot undo the 1
    // that the callback sets.
    isPlayingMusic = false;
    animController->SetAnimation("button", kButtonTrack).SetOnComplete(this, [this] {
        if (isPlayingMusic) return;
        boomBoxAudioSource->Stop();
        soundtrackAudioSource->volume = 1;
        StopBoomBoxAnim();
        if (secondaryBoombox) secondaryBoombox->StopBoomBoxAnim();
        SetDancing(false);
    });
}

void Boombox::PlayBoomBoxAnim(int song) {
    isPlayingMusic = true;
    animController->SetAnimation("dance" + std::to_string(song + 1), 0).SetLoop(true);
}

void Boombox::StopBoomBoxAnim() {
    isPlayingMusic = false;
    animController->SetAnimation("idle", 0).SetLoop(true);
}

void Boombox::SetDancing(bool on) {
    // Goes through a copy, so the room's list may change while FollowMusic runs. Companions of
    // another type are skipped.
    for (auto& companion : std::vector(CompanionControllerBase::CompanionsInRoom()))
        if (auto* dancer = dynamic_cast<SanctuaryCompanionController*>(companion.Get())) dancer->FollowMusic(on);
}

void Boombox::Update() {
    if (isPlayingMusic && boomBoxAudioSource->IsPlaying()) UpdateMainAudioSourceState();
}

void Boombox::UpdateMainAudioSourceState() {
    const engine::Vec3 ear = engine::Camera::The().object().Position();
    const float inside =
        boomBoxAudioSource->maxDistance - engine::Distance(ear, boomBoxAudioSource->object().Position());
    // With a range of 20 and a roll-off of 5, an ear 17 away is 3 inside: 3 / 5 = 0.6, so the
    // volume is 0.4. At 15 or nearer it is 0, at 20 or farther it is 1.
    soundtrackAudioSource->volume = 1 - engine::Clamp01(inside / audioRollOffDist);
}

void Boombox::Fields(engine::FieldList& f) {
    f("secondaryBoombox", secondaryBoombox);
    f("animController", animController);
    f("hintHand", hintHand);
    f("boomBoxAudioSource", boomBoxAudioSource);
    f("soundtrackAudioSource", soundtrackAudioSource);
    f("audioRollOffDist", audioRollOffDist);
}

}  // namespace game
