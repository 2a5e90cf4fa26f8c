#pragma once
// The testers' own tools of each scene. They are made when the console is opened, or at once where a tool was left
// switched on; a build without a console never has them.

#include <functional>
#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class Button;
}

namespace game {

class TestCanvas;
class UiHider;

class CheatsController : public MonoSingleton<CheatsController> {
public:
    static void Connect();  // once, before the first scene

    void ToggleAgeChanger();

    void Update() override;
    void Destroyed() override;

private:
    void PrepareCheats();
    void TryUnlockRoom();
    void AddSettings(engine::GameObject& column);
    void AddSwitch(engine::GameObject& column, const char* name, std::function<bool()> isOn,
                   std::function<void(bool)> set);
    engine::GameObject& AddTool(engine::GameObject& column, const char* name, const char* stat);
    void AddMarketing(engine::GameObject& tool);
    void ToggleHideUi();

    struct Switch {
        engine::Ref<engine::Button> button;
        std::function<bool()> isOn;
        void Show() const;
    };
    std::vector<Switch> switches;
    engine::Ref<TestCanvas> testCanvas;
    engine::Ref<UiHider> marketingCanvas;
    engine::Ref<engine::GameObject> ageChangerCanvas;
    bool cheatsInstantiated = false, uiHidden = false;
};

}  // namespace game
