#pragma once
// Stands in the bread box and can be tapped once. A stolen thing flies back to its place on the table.

#include "engine/tween/curve.h"
#include "engine/ui/pointerevent.h"
#include "game/minigames/findmissingobjects/iitem.h"

namespace engine {
class Prefab;
class SpriteRenderer;
}  // namespace engine

namespace game::findmissingobjects {

class DroppedItem : public IItem, public engine::PointerClickHandler {
public:
    engine::Vec2 syncedPos{0};  // its place on the table

    void FlyBackToTable();

    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    void Answer(engine::Ref<engine::Prefab> mark, engine::Color color);
    void FadeIn();

    int sortingOrderAfterFlyingUp = 50;
    float scaleOnTable = 1;
    engine::Curve flyUpCurve;  // how high it leaps over the straight way
    engine::Ref<engine::GameObject> flyUpParticleGO;
    engine::Ref<engine::Prefab> checkmarkPrefab, crossPrefab;
    engine::Color wrongColor, correctColor;
    float colorChangeTime = 0.2f;  // seconds

    bool wasClicked = false;
    engine::Ref<engine::GameObject> checkmark;
};

}  // namespace game::findmissingobjects
