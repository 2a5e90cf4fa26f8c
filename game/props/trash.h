#pragma once
// One piece of litter on the floor. A tap cleans it up, for coins.

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"
#include "game/records/roomrecords.h"

namespace engine {
class Prefab;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class Trash : public engine::Component, public engine::PointerClickHandler {
public:
    void SetTrashInformation(const TrashData& record, engine::Ref<engine::Sprite> look, int coins);

    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::Prefab> destroyParticle;
    TrashData data;
    int giveCoinsAmount = 0;
};

}  // namespace game
