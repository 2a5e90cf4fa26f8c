/*
 * Covers the scene with the start screen, pauses the game behind it and takes both away again.
 * Each change runs in two halves: FadeIn hides the picture, its callback swaps the state while
 * nothing can be seen, and FadeOut shows the result. The flag startScreenActive flips at the start
 * of a change, and fading keeps a second change from starting before the swap. The time behind the
 * screen is reported to TimeAway with this object as the reason.
 */
#include "game/shell/startscreencontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvasgroup.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/timeaway.h"

namespace game {

namespace {

constexpr float kFadeIn = 0.3f, kFadeOut = 0.15f;  // seconds

void UpdateSounds() {
    SoundsController::The().UpdateSoundsStates();
}

void UpdateHaptics() {
    HapticFeedbackController::The().UpdateHaptics();
}

}  // namespace

void StartScreenController::Created() {
    MonoSingleton::Created();
    // No previous scene means that this is the first one after the launch.
    startScreenActive = ScenesManagement::The().GetPreviousSceneName().empty();
    if (startScreenActive) TimeAway::Begin(*this);
}

void StartScreenController::Started() {
    startScreen->SetActive(startScreenActive);
    if (startScreenActive)
        GameManager::The().SetGamePaused(true, *this);
    else
        fadeScreen->SetAlpha(0);
    UpdateSounds();
    UpdateHaptics();
}

bool StartScreenController::IsStartScreenActive() {
    const StartScreenController* screen = Instance();
    return screen && screen->startScreenActive;
}

bool StartScreenController::IsStartScreenSeen() {
    const StartScreenController* screen = Instance();
    // The last test covers FadeOut, when both flags may be false already but the cover still
    // shows.
    return screen && (screen->startScreenActive || screen->fading || screen->fadeScreen->alpha > 0);
}

void StartScreenController::PauseGame() {
    // Also refuses when something else has paused the game, so this screen does not take over a
    // pause that it did not start.
    if (fading || GameManager::The().IsGamePaused()) return;
    fading = true;
    startScreenActive = true;
    Log::Message("Paused the game", LogArea::Default);
    GameManager::PlaceAllObjects();
    // Haptics are updated at once, while the sounds wait until the screen is covered and the game
    // is paused.
    UpdateHaptics();
    FadeIn([this] {
        fading = false;
        TimeAway::Begin(*this);
        GameManager::The().SetGamePaused(true, *this);
        UpdateSounds();
        DataHandler::SaveAllData();
        startScreen->SetActive(true);
        FadeOut();
        OnPause().Raise();
    });
}

void StartScreenController::UnpauseGame() {
    // Since startScreenActive is cleared right below, a second tap on the button is turned away
    // here, both during the fade and after it.
    if (fading || !startScreenActive) return;
    fading = true;
    startScreenActive = false;
    Log::Message("Unpaused the game", LogArea::Default);
    UpdateHaptics();
    FadeIn([this] {
        fading = false;
        GameManager::The().SetGamePaused(false, *this);
        UpdateSounds();
        startScreen->SetActive(false);
        FadeOut();
        // Ends the absence after the game runs again and before OnResume, so listeners of OnResume
        // find the time already credited.
        TimeAway::End(*this);
        OnResume().Raise();
    });
}

void StartScreenController::FadeIn(std::function<void()> then) {
    fadeScreen->SetAlpha(0);
    fadeScreen->blocksTouches = true;  // nothing else begins on the way to the pause and back
    engine::tween::Fade(*fadeScreen, 1, kFadeIn).Ease(engine::Ease::InOutQuad).OnComplete(std::move(then));
}

// Touches pass again from the first moment of this fade, not from its end.
void StartScreenController::FadeOut() {
    fadeScreen->SetAlpha(1);
    fadeScreen->blocksTouches = false;
    engine::tween::Fade(*fadeScreen, 0, kFadeOut).Ease(engine::Ease::InOutQuad);
}

void StartScreenController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("startScreen", startScreen);
    f("fadeScreen", fadeScreen);
}

void StartScreenController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("PauseGame", &StartScreenController::PauseGame);
    o("UnpauseGame", &StartScreenController::UnpauseGame);
}

}  // namespace game
