#pragma once
// The testers' own tools of each scene. They are made when the console is opened, or at once where a tool was left
// switched on; a build without a console never has them.

#include <functional>

#include "engine/core/component.h"

namespace game {

class TestCanvas;

class CheatsController : public engine::Component {
public:
    static void Connect();  // once, before the first scene

    void Update() override;
    void Destroyed() override;

private:
    void PrepareCheats();
    void TryUnlockRoom();
    void AddSwitch(engine::GameObject& column, const char* name, std::function<bool()> isOn,
                   std::function<void(bool)> set);
    void AddTool(engine::GameObject& column, const char* name, const char* stat, engine::GameObject& tool);

    engine::Ref<TestCanvas> testCanvas;
    bool cheatsInstantiated = false;
};

}  // namespace game
