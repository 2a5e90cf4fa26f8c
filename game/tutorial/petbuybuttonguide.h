#pragma once
// Points at the button of the pet shop whenever a pet can be paid, until the room has its first bought one.

#include "game/tutorial/guidehandcontroller.h"

namespace game {

class PetBuyButtonGuide : public GuideHandState {
public:
    explicit PetBuyButtonGuide(engine::GameObject& button) : UIButton(&button) {}

    void Enter() override;
    void Update() override;

private:
    engine::Ref<engine::GameObject> UIButton;
};

}  // namespace game
