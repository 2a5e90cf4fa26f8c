#pragma once
// A choice that opens a list of its options.
//
// `list` is the inactive template of that list: somewhere in it a ScrollRect or layout group holds one object with a
// Toggle, and a Label below it, for the rows. Opening copies the template and makes a row for each option; a tap on a
// row chooses it, a tap anywhere else closes the list.

#include <string>
#include <vector>

#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class Label;

class Dropdown final : public Selectable, public PointerClickHandler {
public:
    int Value() const { return value; }
    void SetValue(int index);  // clamped; raises onValueChanged when it changes
    void SetValueSilently(int index);
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> texts);  // keeps the index if it still exists
    const std::string& SelectedText() const;          // empty when there are no options

    void Open();
    void Close();
    bool IsOpen() const { return bool(opened); }

    Ref<Label> caption;
    Ref<GameObject> list;
    WiredEventOf<int> onValueChanged;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void Disabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void MakeRows(GameObject& shown);
    void MakeBlocker();

    std::vector<std::string> options;
    int value = 0;
    Ref<GameObject> opened, blocker;
};

}  // namespace engine
