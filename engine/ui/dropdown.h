#pragma once
// A choice that opens a list of its options.
//
// `list` is an inactive template: an object with a ScrollRect whose content holds one inactive-able row with a Toggle and
// a Label. Opening copies it and fills one row per option; a tap anywhere else closes it.

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/ui/selectable.h"

namespace engine {

class Label;

class Dropdown final : public Selectable, public PointerClickHandler {
public:
    int Value() const { return value; }
    void SetValue(int index);                 // clamped; raises onValueChanged when it changes
    void SetValueSilently(int index);
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> texts);  // keeps the index if it still exists
    const std::string& SelectedText() const;  // empty when there are no options

    void Open();
    void Close();
    bool IsOpen() const { return bool(opened); }

    Ref<Label> caption;
    Ref<GameObject> list;
    Event<int> onValueChanged;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void Disabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    std::vector<std::string> options;
    int value = 0;
    Ref<GameObject> opened, blocker;
};

}  // namespace engine
