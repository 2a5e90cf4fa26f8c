#pragma once
// The picture on its object cuts everything below it to its shape: only its opaque parts let them through, or, inverted,
// only its transparent parts (a cover with a hole).

#include "engine/core/component.h"

namespace engine {

class Mask final : public Component {
public:
    bool inverted = false;
    bool showPicture = true;  // draw the picture itself too

    void Fields(FieldList& f) override;
};

}  // namespace engine
