#pragma once
// A vegetable on the shelf, with the number that the player holds.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/companions/sanctuarydata.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class VegetableDisplay : public engine::Component {
public:
    PlantEnum GetPlantType() const { return vegetableType; }
    bool IsType(PlantEnum plant) const { return vegetableType == plant; }
    engine::Ref<engine::Sprite> GetSprite() const;
    void UpdateAmount(int held);
    void ScaleVegetableVisual();
    void VisualizeNotEnough();  // twice in red

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void Bump(int times);

    PlantEnum vegetableType = PlantEnum::Radish;
    engine::Ref<engine::Image> visual;
    engine::Ref<engine::Label> amount;
    float duration = 0.55f;  // seconds
    float scaleRatio = 1.3f;
    engine::Vec3 initialScale{1};
    engine::Color initialColor;
};

}  // namespace game
