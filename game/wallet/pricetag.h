#pragma once
// The tag on a thing for sale looks different while the coins don't suffice.

#include "engine/core/component.h"

namespace engine {
class Sprite;
}

namespace game {

class PriceTag : public engine::Component {
public:
    void Created() override;
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    void Follow(int coins);

    engine::Ref<engine::Sprite> affordable, dear;
};

}  // namespace game
