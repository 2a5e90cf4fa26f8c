/*
 * Answers a tap on a thing in the bread box and later flies it to the table. The tap is checked
 * against the level's input state, reported to LevelManager and answered with a mark and a tint.
 * LevelManager collects the correct things and calls FlyBackToTable on them once the search is
 * over. Each flight ends with ItemPlacedBackToTable, which the level counts.
 */
#include "game/minigames/findmissingobjects/droppeditem.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/minigames/findmissingobjects/transitioncontroller.h"

namespace game::findmissingobjects {

using engine::Vec3;
namespace tween = engine::tween;

namespace {

// Setting the layer on the parent alone would leave its children on the old one, so the whole
// subtree is walked.
void MoveToLayer(engine::GameObject& object, int layer) {
    object.layer = layer;
    for (engine::GameObject* child : object.Children()) MoveToLayer(*child, layer);
}

}  // namespace

void DroppedItem::OnPointerClick(engine::PointerEvent&) {
    LevelManager& level = LevelManager::The();
    // The flag is set only after this check, so a tap while input is off doesn't use up the
    // thing's single tap.
    if (wasClicked || !level.IsInputAllowed()) return;
    wasClicked = true;
    Land();
    if (IsTarget()) {
        level.OnCorrectItemClicked(*this);
        Answer(checkmarkPrefab, correctColor);
    } else {
        level.OnWrongItemClicked();
        Answer(crossPrefab, wrongColor);
    }
}

void DroppedItem::Answer(engine::Ref<engine::Prefab> mark, engine::Color color) {
    // Holds the cross after a wrong tap too. FlyBackToTable relies on it being set, so it may be
    // called only for things that were tapped.
    checkmark = &mark->Instantiate(&object());
    tween::Tint(Need<engine::SpriteRenderer>(), color, colorChangeTime);
}

void DroppedItem::FlyBackToTable() {
    MoveToLayer(object(), 0);
    checkmark->SetActive(false);
    // Has to come before LeapTo, which takes the position at the time of its call as the start of
    // the flight.
    object().SetPosition(Vec3(TransitionController::The().droppedItemFlyStartPos, 0));
    SetShadowActive(false);
    flyUpParticleGO->SetActive(true);
    FadeIn();
    const float duration = LevelManager::The().itemFlyUpDuration;
    tween::Scale(object(), scaleOnTable, duration);
    LeapTo(syncedPos, flyUpCurve, duration).OnComplete([this] {
        Need<engine::SpriteRenderer>().sortingOrder = sortingOrderAfterFlyingUp;
        SetShadowActive(true);
        flyUpParticleGO->SetActive(false);
        // Land springs back to the scale it finds, so it waits for the flight, which lasts as long
        // as the scaling to scaleOnTable.
        Land();
        LevelManager::The().ItemPlacedBackToTable(*this);
    });
}

void DroppedItem::FadeIn() {
    auto& picture = Need<engine::SpriteRenderer>();
    picture.color.a = 0;
    tween::Fade(picture, 1, TransitionController::The().droppedItemFadeDuration);
}

void DroppedItem::Fields(engine::FieldList& f) {
    IItem::Fields(f);
    f("sortingOrderAfterFlyingUp", sortingOrderAfterFlyingUp);
    f("scaleOnTable", scaleOnTable);
    f("flyUpCurve", flyUpCurve);
    f("flyUpParticleGO", flyUpParticleGO);
    f("checkmarkPrefab", checkmarkPrefab);
    f("crossPrefab", crossPrefab);
    f("wrongColor", wrongColor);
    f("correctColor", correctColor);
    f("colorChangeTime", colorChangeTime);
}

}  // namespace game::findmissingobjects
