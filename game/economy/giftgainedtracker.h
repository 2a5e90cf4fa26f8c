#pragma once
// How many presents wait in a room since this scene was entered, on a button that leads there.

#include "engine/core/component.h"
#include "game/records/buildings.h"

namespace engine {
class Label;
}

namespace game {

class GiftGainedTracker : public engine::Component {
public:
    void SetRoom(MapObjectEnum value) { room = value; }
    void TryToShowGainedGifts();

    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    MapObjectEnum room = MapObjectEnum::DogsRoom;
    engine::Ref<engine::GameObject> container;  // only shown with presents
    engine::Ref<engine::Label> giftCountText;
};

}  // namespace game
