/*
 * Opens and closes one tab's list. PrepareContent readies the elements and marks the list for
 * scrolling back; the scroll itself waits for the next OpenCategoryContent. Changing between tabs
 * therefore keeps each list's place until it is prepared again.
 */
#include "game/wallet/dressupcategorycontent.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scrollrect.h"
#include "game/shell/log.h"
#include "game/wallet/prepareablecontentelement.h"

namespace game {

void DressupCategoryContent::OpenCategoryContent() {
    Log::Message("Open category: " + object().name);
    object().SetActive(true);
    OnContentOpen();
    // Scrolled last, once the list is active and the listeners of OnContentOpen have been called,
    // so that changes they make count in its length.
    if (scrollsBack) ResetScrollRects();
    scrollsBack = false;
}

void DressupCategoryContent::CloseCategoryContent() {
    object().SetActive(false);
}

bool DressupCategoryContent::HasActiveElements() const {
    return std::ranges::any_of(contentTransform->Children(),
                               [](const engine::GameObject* element) { return element->IsActive(); });
}

void DressupCategoryContent::PrepareContent() {
    scrollsBack = true;
    for (const auto& element : contentElements) element->PrepareContent();
}

// Vertical lists start at their top, horizontal ones at their far end.
void DressupCategoryContent::ResetScrollRects() {
    engine::UpdateCanvases();  // how long the list is
    scrollRect->SetNormalizedPosition(engine::Vec2(1));
}

void DressupCategoryContent::Fields(engine::FieldList& f) {
    f("scrollRect", scrollRect);
    f("contentTransform", contentTransform);
    f("contentElements", contentElements);
}

}  // namespace game
