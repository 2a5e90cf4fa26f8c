#pragma once
// Something on a platform that helps the bunny for a while.

#include "engine/core/component.h"

namespace game::jumper {

class Bunny;

class Powerup : public engine::Component {
public:
    void TriggerEnter2D(engine::Collider2D& other) override;

protected:
    virtual void PowerupTaken() = 0;

    engine::Ref<Bunny> bunny;  // who has it

private:
    bool collected = false;
};

}  // namespace game::jumper
