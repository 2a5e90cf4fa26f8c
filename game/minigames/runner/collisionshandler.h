#pragma once
// What the dog runs into, and for how long nothing can harm it.

#include "game/shell/monosingleton.h"

namespace game::runner {

class CollisionsHandler : public MonoSingleton<CollisionsHandler> {
public:
    bool IsInvincible() const { return playerIsInvincible; }
    void DisableObstacles(float seconds);  // in place of what is left of an earlier time

    void TriggerEnter2D(engine::Collider2D& other) override;

private:
    void RemoveLife();
    engine::Routine BeInvincible(float seconds);

    bool playerIsInvincible = false;
    engine::RoutineSlot invincibility;
};

}  // namespace game::runner
