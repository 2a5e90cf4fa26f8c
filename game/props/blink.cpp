/*
 * Switches a sprite on and off at random intervals. Update counts up to the drawn time, flips the
 * sprite and draws again; the decor events darken it and bring its former state back.
 */
#include "game/props/blink.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/spriterenderer.h"
#include "game/decor/decorcontroller.h"
#include "game/shell/activebranch.h"

namespace game {

void Blink::Started() {
    DrawWaitTime();
    DecorController::OnEnterAction().Add(this, &Blink::OnCustomizationEnter);
    DecorController::OnExitAction().Add(this, &Blink::OnCustomizationExit);
}

void Blink::DrawWaitTime() {
    waitTime = engine::Random::Range(intervals.x, intervals.y);
    passedTime = 0;
}

void Blink::Update() {
    // The count stands still here, so no flip lights the sprite during decorating.
    if (ActiveBranch::Is(Branch::Decor)) return;
    passedTime += engine::Time::Delta();
    if (passedTime < waitTime) return;
    // When disabled, a lit sprite goes dark at its next change and stays so.
    sr->SetEnabled(!sr->IsEnabled() && !disabled);
    DrawWaitTime();
}

void Blink::OnCustomizationEnter() {
    srEnabledPrevValue = sr->IsEnabled();
    sr->SetEnabled(false);
}

void Blink::OnCustomizationExit() {
    sr->SetEnabled(srEnabledPrevValue);
}

void Blink::Fields(engine::FieldList& f) {
    f("intervals", intervals);
    f("sr", sr);
}

}  // namespace game
