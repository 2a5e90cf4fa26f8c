/*
 * Loads a scene in the background while the intro plays, and moves a bar along with it. LoadScene
 * holds the scene back and turns its progress into progressValue, which Update lets the bar
 * follow. Events of the intro's animation bring the bar and the sound. Update lets the scene
 * appear once the bar has reported itself done and the loop is playing, or when the time limit has
 * passed.
 */
#include "game/shell/loader.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/trackentry.h"
#include "game/shell/progressbar.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::World;

static constexpr float kLoadedButHeld = 0.9f;  // the progress at which a scene waits to be shown
static constexpr float kLongestIntro = 20;     // seconds; one that lacks a part would never end

void Loader::Created() {
    Start(LoadScene());
    progressBar->Refresh();
    progressBar->SetValue(progressValue);
    progressBarHolder->SetActive(false);
}

void Loader::Started() {
    engine::AnimationState& state = skeletonAnimation->State();
    state.onEvent.Add(this,
                      [this](engine::TrackEntry&, const engine::EventKey& event) { HandleIntroEvent(event.name); });
    if (const engine::EntryRef intro = state.Current(0))
        intro->onComplete.Add(this,
                              [this](engine::TrackEntry&) { skeletonAnimation->State().Set(0, loopAnimation, true); });
}

void Loader::HandleIntroEvent(const std::string& event) {
    if (event == "loader") ShowLoader();
    if (event != "sound" || !audioPlayer) return;
    audioPlayer->clip = intro;
    audioPlayer->mute = SoundsController::GetSoundsMuted();
    audioPlayer->Play();
}

void Loader::ShowLoader() {
    progressBarHolder->SetActive(true);
    progressBar->SetValue(0);  // it is seen to fill, however early the scene was there
    progressBar->Refresh();
    timer = 0;
    progressBar->onDone.Add(this, [this] { sceneLoaded = true; });
}

engine::Routine Loader::LoadScene() {
    // SceneSelector sets sceneToLoad and skipsIntro in its own Created, which may run after this
    // one; the frame's wait lets it come first.
    co_await engine::NextFrame();
    asyncOperation = World::LoadSceneHeld(sceneToLoad);
    // Set only after asyncOperation is filled, because Update uses the operation as soon as this
    // is true.
    loading = true;
    if (skipsIntro) asyncOperation.Activate();
    while (!asyncOperation.IsDone()) {
        const float progress = asyncOperation.Progress();
        // Stretches the held range to a full bar: 0.45 / 0.9 gives 0.5.
        progressValue = progress < kLoadedButHeld ? progress / kLoadedButHeld : 1;
        // The limit of kLongestIntro thus counts from the end of loading, or from ShowLoader if
        // that comes later.
        if (progress < kLoadedButHeld) timer = 0;
        co_await engine::NextFrame();
    }
}

void Loader::Update() {
    if (!loading) return;
    timer += engine::Time::Delta();
    if (timer > kLongestIntro) asyncOperation.Activate();
    const engine::EntryRef playing = skeletonAnimation->State().Current(0);
    if (sceneLoaded && playing && playing->AnimationName() == loopAnimation) asyncOperation.Activate();
    // The timer is also the share of the way covered, so from one second on the bar stands exactly
    // at progressValue.
    progressBar->SetValue(engine::Lerp(progressBar->Value(), progressValue, engine::Clamp01(timer)));
}

void Loader::Fields(engine::FieldList& f) {
    f("progressBarHolder", progressBarHolder);
    f("progressBar", progressBar);
    f("audioPlayer", audioPlayer);
    f("intro", intro);
    f("skeletonAnimation", skeletonAnimation);
    f("loopAnimation", loopAnimation);
}

}  // namespace game
