// A child touches everything that looks like a button.

#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/shell/scenesmanagement.h"
#include "game/ui/buttononclick.h"
#include "tests/bench/game.h"

using engine::Button;

namespace {

// The player is there already.
bool LeadsHere(const game::ButtonOnClick* button) {
    return button && game::ScenesManagement::IsActiveScene(button->scene);
}

bool DoesSomething(const Button& button) {
    const auto* behaviour = button.Get<game::ButtonOnClick>();
    return !button.onClick.IsEmpty() || !button.onClick.calls.empty() || (behaviour && behaviour->LoadsScene()) ||
           LeadsHere(behaviour);
}

// One that is switched off by itself is not in the game yet, or its owner shows it when it has work.
bool CanAppear(const Button& button) {
    return button.IsEnabled() && button.object().IsActive();
}

class Buttons : public testing::TestWithParam<const char*> {};

TEST_P(Buttons, DoSomething) {
    Game game(GetParam());
    game.Run(1s);
    for (const char* timer : {"HatchTimer", "SleepTimer"})  // they set up the panels that they open
        game.Find(timer).Get<Button>()->onClick.Raise();
    for (const Button* button : engine::World::FindAll<Button>(true))
        EXPECT_TRUE(DoesSomething(*button) || !CanAppear(*button)) << button->object().Path();
}

INSTANTIATE_TEST_SUITE_P(Rooms, Buttons, testing::Values("DogRoom", "CatRoom", "BunnyRoom"));

}  // namespace
