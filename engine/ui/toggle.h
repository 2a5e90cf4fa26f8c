#pragma once
// A switch: each tap turns it on or off.

#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class Toggle final : public Selectable, public PointerClickHandler {
public:
    bool IsOn() const { return isOn; }
    void SetOn(bool value);  // raises onValueChanged when it changes
    void SetOnSilently(bool value);

    Ref<Graphic> checkmark;  // shown while it is on
    WiredEventOf<bool> onValueChanged;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void ShowCheckmark();
    bool isOn = false;
};

}  // namespace engine
