#pragma once
// Fades everything below it, and decides whether it can be used. Groups inside groups multiply.

#include "engine/core/component.h"

namespace engine {

class CanvasGroup final : public Component {
public:
    float alpha = 1;
    bool interactable = true;   // off: buttons and the like below it look and act disabled
    bool blocksTouches = true;  // off: pointers go through to what lies behind
    bool ignoreParentGroups = false;

    float GetAlpha() const { return alpha; }
    void SetAlpha(float value) { alpha = value; }
    void SetInteractable(bool value) { interactable = value; }
    void SetBlocksTouches(bool value) { blocksTouches = value; }

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetAlpha, SetInteractable, SetBlocksTouches
};

}  // namespace engine
