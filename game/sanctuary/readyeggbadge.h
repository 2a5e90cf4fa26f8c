#pragma once
// The badge of an arrow of the garden: that way an egg waits in its basket to be hatched.

#include "game/hud/badge.h"

namespace game {

class Module;

class ReadyEggBadge : public Badge {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Listen() override;
    bool ShouldShow() const override;

private:
    engine::Ref<Module> baskets;  // where they stand
    int way = 1;                  // of the arrow; below 0: to the left
};

}  // namespace game
