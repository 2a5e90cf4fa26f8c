#pragma once
// Opens a present when a pet is held over it.

#include "engine/core/component.h"

namespace game {

class GiftItem;

class GiftUnboxTrigger : public engine::Component {
public:
    engine::Ref<GiftItem> giftItem;

    void TriggerEnter(engine::Collider& other) override;
};

}  // namespace game
