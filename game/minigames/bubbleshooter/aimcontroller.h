#pragma once
// What the player's fingers do to the cat: a wipe to and fro turns its throwing arm, a tap throws. Hands show how.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/minigames/stage/fingers.h"

namespace game::bubbleshooter {

class Cat;

class AimController : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void TakeInput();
    void OnAim();
    void Throw();
    void SetEulerAngles();
    void ShowHints();

    float aim = 0;  // where the arm is, within the range
    engine::Vec2 aimRange{0, 3.5f};
    engine::Vec2 rotationRange{-85, 20};  // degrees of the hand at both ends
    float sensitivityAndroid = 0.008f;    // aim per pixel of the interface
    engine::Ref<engine::GameObject> hand, hintHandBrush, hintHandTap;
    engine::Ref<Cat> cat;

    Fingers fingers;
    bool aimLearnt = false, throwLearnt = false;  // in any visit
    bool aimed = false;                           // with the ball in the paw
    bool threwWithoutAim = false;                 // the last one
    float timeSinceInput = 0;                     // seconds
};

}  // namespace game::bubbleshooter
