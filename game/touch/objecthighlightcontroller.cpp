/*
 * Passes one skeleton and a list of sprites to the shared highlighter and remembers whether their
 * outlines are on and for which answer. A change of answer is a full switch-off followed by a
 * switch-on, while a repeated one does nothing.
 */
#include "game/touch/objecthighlightcontroller.h"

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/touch/actionobjectshighlighter.h"

namespace game {

void ObjectHighlightController::EnableOutlines(bool mayPerform) {
    if (outlinesEnabled && canPerform == mayPerform) return;
    DisableOutlines();
    auto& highlighter = ActionObjectsHighlighter::The();
    if (meshRend) highlighter.AnimateSkeletonActionOutline(*meshRend, mayPerform);
    for (auto& sprite : highlights)
        if (sprite) highlighter.EnableActionOutline(*sprite, mayPerform);
    canPerform = mayPerform;
    outlinesEnabled = true;
}

void ObjectHighlightController::DisableOutlines() {
    // Clears the flag before the work, so a second call, such as Disabled after an explicit
    // switch-off, ends here.
    if (!std::exchange(outlinesEnabled, false)) return;
    ActionObjectsHighlighter* highlighter = ActionObjectsHighlighter::Instance();
    if (!highlighter) return;  // it goes first when the scene is left
    if (meshRend) highlighter->StopAnimatingSkeletonActionOutline(*meshRend);
    for (auto& sprite : highlights)
        if (sprite) highlighter->DisableActionOutline(*sprite);
}

void ObjectHighlightController::Fields(engine::FieldList& f) {
    f("highlights", highlights);
    f("meshRend", meshRend);
}

}  // namespace game
