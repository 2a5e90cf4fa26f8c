#pragma once
// The row of places to go to, with an arrow at the one where the player is.

#include "engine/core/component.h"
#include "game/records/scenes.h"

namespace game {

class ButtonOnClick;

class NavigationButtonsController : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    struct Destination {
        Scenes scene;
        engine::Ref<ButtonOnClick> button;
        engine::Ref<engine::GameObject> arrow;
    };
    Destination map{Scenes::MainMap, {}, {}}, dogs{Scenes::DogRoom, {}, {}}, cats{Scenes::CatRoom, {}, {}},
        bunnies{Scenes::BunnyRoom, {}, {}}, sanctuary{Scenes::Sanctuary, {}, {}};
};

}  // namespace game
