#pragma once
// The screen with the large Play button: over the first scene after a launch, and again when the player pauses. Play
// stands still behind it; when it goes, the pets get the time that it took.

#include <functional>

#include "engine/core/event.h"
#include "game/shell/monosingleton.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class StartScreenController : public MonoSingleton<StartScreenController> {
public:
    void PauseGame();
    void UnpauseGame();
    static inline engine::AppEvent<> OnPause;  // the screen is up
    static inline engine::AppEvent<> OnResume;
    static bool IsStartScreenActive();  // up or coming up; false where a scene has none
    static bool IsStartScreenSeen();    // also while it fades away

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void FadeIn(std::function<void()> then);
    void FadeOut();

    engine::Ref<engine::GameObject> startScreen;
    engine::Ref<engine::CanvasGroup> fadeScreen;  // covers the screen while it changes
    bool fading = false, startScreenActive = false;
};

}  // namespace game
