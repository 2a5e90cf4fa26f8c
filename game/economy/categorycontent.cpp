/*
 * Opens, closes and refreshes one category's list of elements. Opening only switches the object on
 * and calls OnContentOpen, while PrepareContent scrolls to the start and lets each element redraw
 * itself.
 */
#include "game/economy/categorycontent.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/ui/scrollrect.h"
#include "game/economy/prepareablecontentelement.h"
#include "game/shell/log.h"

namespace game {

void DressupCategoryContent::OpenCategoryContent() {
    Log::Message("Open category: " + object().name);
    object().SetActive(true);
    OnContentOpen();
}

void DressupCategoryContent::CloseCategoryContent() {
    object().SetActive(false);
}

// False for a category without children.
bool DressupCategoryContent::HasActiveElements() const {
    return std::ranges::any_of(contentTransform->Children(),
                               [](const engine::GameObject* element) { return element->IsActive(); });
}

void DressupCategoryContent::PrepareContent() {
    ResetScrollRects();
    // An element may switch itself on or off here, as DressupPetSelectionButton does, so
    // HasActiveElements is up to date only afterwards.
    for (const auto& element : contentElements) element->PrepareContent();
}

// Vertical lists start at their top, horizontal ones at their far end.
void DressupCategoryContent::ResetScrollRects() {
    scrollRect->SetNormalizedPosition(engine::Vec2(1));
}

void DressupCategoryContent::Fields(engine::FieldList& f) {
    f("scrollRect", scrollRect);
    f("contentTransform", contentTransform);
    f("contentElements", contentElements);
}

}  // namespace game
