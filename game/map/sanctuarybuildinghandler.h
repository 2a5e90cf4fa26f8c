#pragma once
// The garden's glass house on the map. It stands there once the rooms have introduced the garden.

#include "engine/core/component.h"

namespace game {

class SanctuaryBuildingHandler : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> sanctuaryHandler;  // the way in
};

}  // namespace game
