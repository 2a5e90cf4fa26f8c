/*
 * Puts up the scenery of the theme at the level's start and keeps the background fitting the view.
 * The scenery is made once, in Started. Drifting layers and the sky then adjust themselves on
 * every LateUpdate, from the dog's state and the camera's size.
 */
#include "game/minigames/runner/scenery.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

void BackgroundController::Started() {
    const float start = LevelGenerator::The().GetCurrentLevelInfo().range.x;
    const Theme& theme = LevelGenerator::The().GetTheme(start);
    for (const Loop& loop : loops) {
        if (loop.folder != theme.folder) continue;
        const engine::GameObject& scenery = loop.scenery->Instantiate(&object());
        // A level that starts at 500 in a theme that begins at 500 is an arrival. One that starts
        // at 0 is not, as no theme comes before it.
        const bool isArrival = start == theme.distance && start > 0;
        for (const engine::GameObject* layer : scenery.Children()) {
            engine::GameObject *arrival = layer->Child("Arrival"), *behind = layer->Child("Behind");
            if (!arrival || !behind) continue;
            arrival->SetActive(isArrival);
            behind->SetActive(!isArrival);
        }
    }
}

void ScrollingBackground::Started() {
    height = object().Position().y;
}

void ScrollingBackground::LateUpdate() {
    const MovementController& dog = MovementController::The();
    const engine::Vec3 place = object().Position();
    // Comes before the early return, so the height holds even while the run stands still.
    object().SetPosition({place.x, height, place.z});
    if (dog.GetFinished() || !dog.IsRunning() || dog.IsDropping()) return;
    engine::Vec3 drifted = object().LocalPosition();
    drifted.x += dog.GetCurrentSpeed() * movementSpeed * engine::Time::Delta();
    object().SetLocalPosition(drifted);
}

void Sky::Started() {
    scale = object().LocalScale();
    viewSize = engine::Camera::The().orthographicSize;
}

void Sky::LateUpdate() {
    // Works from the remembered scale, so nothing adds up over the frames: a view grown from 5 to
    // 6 gives 1.2 times that scale.
    object().SetLocalScale(scale * (engine::Camera::The().orthographicSize / viewSize));
}

void BackgroundController::Loop::Fields(engine::FieldList& f) {
    f("folder", folder);
    f("scenery", scenery);
}
void BackgroundController::Fields(engine::FieldList& f) {
    f("loops", loops);
}
void ScrollingBackground::Fields(engine::FieldList& f) {
    f("movementSpeed", movementSpeed);
}

}  // namespace game::runner
