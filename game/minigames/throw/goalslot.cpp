/*
 * Shows one goal as a picture with either the amount still wanted or, at zero, a check mark.
 */
#include "game/minigames/throw/goalslot.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/minigames/throw/levels.h"
#include "game/ui/tweenanimator.h"

namespace game::throwing {

void GoalSlot::Show(const Goal& goal, int amount) {
    amount = std::max(0, amount);
    // Compares with the old amount before it is overwritten. Going from 3 to 2 or from 1 to 0
    // bounces; the first amount shown does not, since shownAmount is still 0.
    if (shownAmount > 0 && amount != shownAmount) animator->PerformTween(0);
    shownAmount = amount;
    thumbnail->SetSprite(goal.thumbnail);
    amountText->object().SetActive(amount > 0);
    amountText->SetNumber(amount);
    checkMark->SetActive(amount == 0);
}

void GoalSlot::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("thumbnail", thumbnail);
    f("amountText", amountText);
    f("checkMark", checkMark);
    f("animator", animator);
}

}  // namespace game::throwing
