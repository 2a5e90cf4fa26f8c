#pragma once
// An entry of a catalogue (wardrobe, garden): asked to draw itself whenever its list is prepared.

#include "engine/core/component.h"

namespace game {

class PrepareableContentElement : public engine::Component {
public:
    virtual void PrepareContent() = 0;
};

}  // namespace game
