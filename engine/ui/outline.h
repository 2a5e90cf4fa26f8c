#pragma once
// Draws a line around the graphic on its object. Can be switched and faded.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class Outline final : public Component {
public:
    Color color{1, 1, 1, 1};
    float width = 4;  // canvas units

    void Fields(FieldList& f) override;
};

}  // namespace engine
