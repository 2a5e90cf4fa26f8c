#pragma once
// Fades everything below it, and decides whether it can be used. Groups inside groups multiply.

#include "engine/core/component.h"

namespace engine {

class CanvasGroup final : public Component {
public:
    float alpha = 1;
    bool interactable = true;        // off: buttons and the like below it look and act disabled
    bool blocksTouches = true;       // off: pointers go through to what lies behind
    bool ignoreParentGroups = false;

    void Fields(FieldList& f) override;
};

}  // namespace engine
