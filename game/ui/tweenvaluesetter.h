#pragma once
// Puts its object to an authored place, size or colour at once; for wired events.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class TweenValueSetter : public engine::Component {
public:
    void SetPosition();  // in the world
    void SetScale();
    void SetColor();
    void SetAll();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Vec3 position{0}, scale{1};
    engine::Color color;
};

}  // namespace game
