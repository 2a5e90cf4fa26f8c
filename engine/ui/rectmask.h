#pragma once
// Cuts off what lies below it in the tree and outside of its rectangle, for eyes and fingers.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class RectMask final : public Component {
public:
    Vec4 padding{0};  // left, bottom, right, top: positive values make the window smaller

    void Fields(FieldList& f) override;
};

}  // namespace engine
