/*
 * Lets a tester change four settings of the running camera controller by typing numbers. One table
 * pairs each label with a member of the controller, and the same index leads to its text field and
 * its remembered value. Set copies the texts to the camera, Reset restores what the camera had
 * when the panel was created.
 */
#include "game/console/cameratestingcanvas.h"

#include "engine/core/log.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/textfield.h"
#include "game/console/toolpanel.h"
#include "game/room/cameramovementcontroller.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

// The member pointer lets one loop read and write any of the settings. The loops run over
// fields.size(), so the table must have an entry for each field.
struct Value {
    const char* name;
    float CameraMovementController::*field;
};
constexpr std::array kCameraValues{Value{"Inertia threshold", &CameraMovementController::inertiaBeginThresh},
                                   Value{"Inertia force", &CameraMovementController::inertiaForce},
                                   Value{"Speed decrease", &CameraMovementController::speedDecreaseSpeed},
                                   Value{"Sensitivity", &CameraMovementController::cameraSensitivity}};

}  // namespace

void CameraTestingCanvas::Created() {
    engine::GameObject& panel = MakeToolPanel(object(), kCameraTool);
    engine::GameObject* row = nullptr;
    for (std::size_t i = 0; i < fields.size(); ++i) {
        // Two settings share a row: indices 0 and 1 the first, 2 and 3 the second. Index 0 makes a
        // row, so the pointer is set before its first use.
        if (i % 2 == 0) row = &layout::Row(panel);
        layout::Text(*row, kCameraValues[i].name, 145);
        fields[i] = &layout::Field(*row, kCameraValues[i].name, 95);
        // Taken once, before any edit here, so Reset returns to these values even after several
        // uses of Set.
        original[i] = CameraMovementController::The().*kCameraValues[i].field;
    }
    engine::GameObject& buttons = layout::Row(panel);
    layout::Button(buttons, "Set", 150, [this] { OnSetButton(); });
    layout::Button(buttons, "Reset", 150, [this] { OnResetButton(); });
    ResetCanvasValues();
}

// All of them or none: the first text that is no number turns red.
void CameraTestingCanvas::OnSetButton() {
    // Collected first and written only after the last text has parsed; if the third is no number,
    // the first two don't reach the camera either.
    std::array<float, kValues> values{};
    for (std::size_t i = 0; i < fields.size(); ++i) {
        const auto number = layout::NumberIn(fields[i]->Text());
        if (!number) return fields[i]->label->SetText("<color=red>" + fields[i]->Text() + "</color>");
        values[i] = *number;
    }
    for (std::size_t i = 0; i < fields.size(); ++i) CameraMovementController::The().*kCameraValues[i].field = values[i];
}

void CameraTestingCanvas::OnResetButton() {
    for (std::size_t i = 0; i < fields.size(); ++i)
        CameraMovementController::The().*kCameraValues[i].field = original[i];
    // Also discards texts typed but not yet set.
    ResetCanvasValues();
}

void CameraTestingCanvas::ResetCanvasValues() {
    for (std::size_t i = 0; i < fields.size(); ++i) fields[i]->SetTextSilently(engine::ToText(original[i]));
}

}  // namespace game
