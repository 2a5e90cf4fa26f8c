#pragma once
// On the card of a small game: the level that comes next.

#include <string>

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class LevelPlate : public engine::Component {
public:
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    std::string stat;  // levels won so far
    engine::Ref<engine::Label> text;
};

}  // namespace game
