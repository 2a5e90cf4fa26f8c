#include "tools/inspect/enter.h"

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/ui/button.h"
#include "engine/ui/eventtrigger.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/buttononclick.h"
#include "tools/inspect/check.h"

using namespace engine;

namespace inspect {

namespace {

constexpr const char* kPatterns = "Gallery";  // shows what buttons look like

void Run(int frames) {
    for (int i = 0; i < frames; ++i) App::Get().Frame(1 / 60.0);
}

// Panels give these their action when they open.
bool IsSetUpByItsPanel(const Button& button) {
    return button.object().name == "Watch" || button.object().name == "Next";
}

// The player is there already.
bool LeadsHere(const game::ButtonOnClick* button) {
    return button && game::ScenesManagement::IsActiveScene(button->scene);
}

bool DoesSomething(const Button& button) {
    const auto* behaviour = button.Get<game::ButtonOnClick>();
    return !button.onClick.IsEmpty() || !button.onClick.calls.empty() || (behaviour && behaviour->LoadsScene()) ||
           LeadsHere(behaviour) || button.Get<EventTrigger>() || IsSetUpByItsPanel(button);
}

// One that is switched off by itself is not in the game yet, or its owner shows it when it has work.
void CheckButtons(const std::vector<Button*>& buttons, const std::string& where) {
    for (const Button* button : buttons)
        if (button->IsEnabled() && button->object().IsActive() && !DoesSomething(*button))
            LogError(where + ": " + button->object().Path() + ": this button does nothing");
}

}  // namespace

void EnterEveryScene() {
    while (World::ActiveScene() != App::Get().Options().scene) Run(1);  // the intro makes what all scenes share
    game::SavedStats::SetStat("tutorial_progress", 8);                  // known to the player
    for (const std::string& name : FoldersIn(ShippedFolder() / "scenes")) {
        if (name == kPatterns) continue;
        World::LoadScene(name);
        Run(60);
        CheckButtons(World::FindAll<Button>(true), "scenes/" + name);
    }
}

}  // namespace inspect
