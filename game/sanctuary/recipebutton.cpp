/*
 * Shows how many of the needed plants are held and whether the recipe can be made, until hatching
 * begins. SetHatching then blocks further counts and selection, and SetHatched builds on it to
 * show the companion in place of the egg.
 */
#include "game/sanctuary/recipebutton.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/sanctuary/companionhatching.h"

namespace game {

void RecipeButton::SetUp(int held) {
    if (blockAmountChanges) return;
    // The shown amount stops at the need: with 5 needed, 8 held reads "5/5" and is craftable, 3
    // held reads "3/5" and is not.
    const int needed = recipe->ResourcesNeeded.plantsAmount, shown = std::min(held, needed);
    text->SetText(std::to_string(shown) + "/" + std::to_string(needed));
    ShowCraftable(shown >= needed);
}

void RecipeButton::ShowCraftable(bool able) {
    checkMark->SetActive(false);
    exclamationMark->SetActive(able);
    eggGraphic->color.a = able ? 1 : 0.5f;
    text->color = able ? textActiveColor : textInactiveColor;
    buttonImg->SetSprite(able ? btnActiveSprite : btnInactiveSprite);
}

bool RecipeButton::IsReady() const {
    // The mark itself holds the state, so hiding it for hatching also makes the recipe no longer
    // ready.
    return exclamationMark->IsActive();
}

void RecipeButton::SetRecipe() {
    if (!blockAmountChanges) CompanionHatching::The().SelectRecipe(*this);
}

void RecipeButton::SetHatching() {
    blockAmountChanges = true;
    checkMark->SetActive(true);
    button->SetActive(false);
    exclamationMark->SetActive(false);
    buttonImg->SetSprite(btnInactiveSprite);
}

void RecipeButton::SetHatched() {
    // Called first, so the button ends up blocked and checked even if hatching was never shown on
    // it.
    SetHatching();
    eggGraphic->object().SetActive(false);
    companionGraphic->SetActive(true);
}

void RecipeButton::Fields(engine::FieldList& f) {
    f("companionGraphic", companionGraphic);
    f("eggGraphic", eggGraphic);
    f("checkMark", checkMark);
    f("button", button);
    f("exclamationMark", exclamationMark);
    f("text", text);
    f("buttonImg", buttonImg);
    f("btnActiveSprite", btnActiveSprite);
    f("btnInactiveSprite", btnInactiveSprite);
    f("textActiveColor", textActiveColor);
    f("textInactiveColor", textInactiveColor);
    f("recipe", recipe);
}

void RecipeButton::Operations(engine::OperationList& o) {
    o("SetRecipe", &RecipeButton::SetRecipe);
}

}  // namespace game
