#pragma once
// Anchors its rectangle to the part of the screen that no notch or rounded corner covers.

#include "engine/core/component.h"

namespace engine {

class SafeArea final : public Component {
public:
    bool horizontal = true, vertical = true;

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Update() override;
};

}  // namespace engine
