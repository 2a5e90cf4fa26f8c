#pragma once
// Blends the pets of the room between their child and adult looks, and scales them. Nothing is saved.

#include <string>

#include "engine/core/component.h"

namespace engine {
class Slider;
class TextField;
}  // namespace engine

namespace game {

class AgeChangerCanvas : public engine::Component {
public:
    void Created() override;

private:
    void SetAge(float alpha);
    void SetScale(float alpha);
    void AgeInputEndEdit(std::string text);
    void ScaleInputEndEdit(std::string text);
    void ShowAge(float min, float max, float value);

    engine::Ref<engine::Slider> ageAlphaSlider, scaleAlphaSlider;
    engine::Ref<engine::TextField> ageAlphaInput, scaleAlphaInput;
};

}  // namespace game
