/*
 * Carries an object over the floor or the shelf and settles it where it is dropped. DragController
 * drives the carry through PickedUp, Lifted and the limits; Place ends it. On the floor a settling
 * routine then finds free ground, turns the navigation obstacle back on and calls
 * SetProperlyPlaced, which records the place and tells the listeners; on the shelf that call comes
 * at once. The flags inShelf and wasProperlyPlaced decide most branches, and the record kept by
 * Shelf or MapItemDataController is found by the object's name.
 */
#include "game/touch/objectdragcontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/layers.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/navigation/navobstacle.h"
#include "engine/physics/collider.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/customshadow.h"
#include "game/touch/mapitemdatacontroller.h"
#include "game/touch/scenedraginfo.h"
#include "game/touch/shelf.h"
#include "game/touch/throwableobject.h"
#include "game/touch/triggercollisiondetector.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float SET_CAN_MOVE_DELAY = 0.2f, PUT_DOWN_DELAY = 0.1f;  // seconds
constexpr float kAnywhere = 100, kExact = 0.001f;                  // units

// Set when a carry begins and cleared in Place, so it is null between carries.
engine::AppStatic<engine::Ref<ObjectDragController>> clickedObject;
// Filled in Started and emptied in Destroyed; the loops over it still test each entry for null.
engine::AppStatic<std::vector<engine::Ref<ObjectDragController>>> allObjects;

}  // namespace

ObjectDragController* ObjectDragController::ClickedObject() {
    return (*clickedObject).Get();
}
CustomShadow* ObjectDragController::GetCustomShadow() const {
    return customShadow.Get();
}
SceneDragInfoSO& ObjectDragController::GetDragInfoSO() const {
    return *dragInfoSO;
}

// --- set-up ------------------------------------------------------------------------------------------------------

void ObjectDragController::Created() {
    SetInitialValues();
}

void ObjectDragController::SetInitialValues() {
    // Only the first call counts. It must come before a saved place is loaded, as
    // ResetPositionAndScale returns to these values.
    if (std::exchange(initialValuesSet, true)) return;
    initialPos = object().Position();
    initialScale = object().LocalScale();
}

void ObjectDragController::Started() {
    DragController::Started();
    // The height at rest, read before any lift; a drop and EndLift both come back to it.
    initialHeight = objectToLift->LocalPosition().y;
    obstacle = Get<engine::NavObstacle>();
    // A shelf item is never also a map item. An object that is neither stays where it stands and
    // does not settle here.
    if (isShelfItem)
        LoadShelfPlace();
    else if (saveAsMapItem)
        LoadPlace();
    allObjects->emplace_back(this);
    GameManager::OnPlaceAllObjects().Add(this, [this] {
        if (IsDragging()) Place();
    });
}

// A party may have put it away while it settled.
void ObjectDragController::Enabled() {
    // A disabled obstacle on a thing that lies on the floor means that settling never finished, so
    // it starts again. Before Started has found the obstacle, nothing happens.
    if (obstacle && !obstacle->IsEnabled() && !inShelf && IsPutDown()) PlaceObject();
}

void ObjectDragController::LoadPlace() {
    MapItem place{object().name, object().Position()};
    if (auto saved = DataHandler::LoadMapItemData(object().name)) {
        place = *saved;
        object().SetPosition(place.lastPos);
    }
    // Registered before settling, because RecordPlace only updates a record that exists.
    MapItemDataController::The().SetMapItem(place);
    PlaceObject();
}

void ObjectDragController::LoadShelfPlace() {
    Shelf& shelf = Shelf::The();
    ShelfItem place{object().name, object().Position()};
    if (auto saved = DataHandler::LoadShelfData(object().name)) place = *saved;
    // The record is registered as off the shelf, while stoodOnIt keeps what was saved to choose
    // the branch below.
    const bool stoodOnIt = std::exchange(place.isInShelf, false);
    shelf.SetShelfItem({place, this});
    if (const auto index = stoodOnIt ? shelf.FindShelfIndex(place.pos, *this) : std::nullopt) {
        shelf.PlaceToShelf(*this, *index, false);  // its own place, unless a damaged record names one that is taken
        SetObstacleState(false);
        return;
    }
    // Reached if it did not stand on the shelf or no index was found for it: it goes to the floor
    // at the same x and z.
    object().SetPosition({place.pos.x, 0, place.pos.z});
    PlaceObject();
}

// Its pets, too, must find floor there and be seen.
void ObjectDragController::KeepInRoom(Vec3 place) {
    // The box grows to hold each place, given relative to the object; it never shrinks here.
    petPlaces = {glm::min(petPlaces.min, place), glm::max(petPlaces.max, place)};
}

std::pair<float, float> ObjectDragController::SideLimits(Vec3 position) const {
    const auto [left, right] = DragController::SideLimits(position);
    // With pets from -0.5 to 1 beside the object, limits of -5 and 5 become -4.5 and 4, so the
    // outermost pet just reaches the limit.
    return {left - petPlaces.min.x, right - petPlaces.max.x};
}

std::pair<float, float> ObjectDragController::DepthLimits(Vec3 position) const {
    const auto [nearest, farthest] = DragController::DepthLimits(position);
    // The same for the depth. Should the pets need more than there is, Inside settles on the near
    // limit.
    return {nearest - petPlaces.min.z, farthest - petPlaces.max.z};
}

void ObjectDragController::Destroyed() {
    std::erase(*allObjects, engine::Ref(this));
}

// --- the finger ----------------------------------------------------------------------------------------------------

bool ObjectDragController::CanPickUp(const engine::PointerEvent& press) {
    // What the finger hit when it went down, not what is under it now, since the question is asked
    // again at the pick-up.
    const engine::GameObject* hit = press.pressHit.object.Get();
    const bool isMeant = hit && (hit == &dragCollider->object() || (clickCollider && hit == &clickCollider->object()));
    return canDrag && isMeant && !ActiveBranch::IsAnyBranchActive() && (!inShelf || Shelf::The().ShelfEnabled());
}

void ObjectDragController::OnPointerDown(engine::PointerEvent& event) {
    DragController::OnPointerDown(event);
    // Read after the base has judged the press: if it refuses one while nothing is held, no event
    // is raised.
    if (clicked) onPress.Raise();
}

void ObjectDragController::PickedUp() {
    *clickedObject = this;
    // Stays off until Place turns it on again, so each carry has to end there.
    dragCollider->SetEnabled(false);
    wasProperlyPlaced = false;
    // An empty list leaves the camera's layers as they are; otherwise the named ones are joined
    // into one mask, which holds until the drop.
    if (!activeLayersOnClick.empty()) {
        std::uint32_t mask = 0;
        for (const std::string& layer : activeLayersOnClick) mask |= engine::LayerMask(layer);
        CameraMovementController::The().ChangeRaycasterLayers(mask);
    }
    // A routine left from the last drop would turn the obstacle on and report the object as placed
    // while it is in the hand.
    settling.Stop();
    SetObstacleState(false);
}

void ObjectDragController::Tapped(engine::PointerEvent& event) {
    if (inShelf) return;
    // With a click collider, the finger must also leave above it; without one, any tap on the
    // object counts.
    if (!clickCollider || event.hit.object == engine::Ref(&clickCollider->object())) onClick();
}

// --- in the hand -----------------------------------------------------------------------------------------------------

void ObjectDragController::Update() {
    // The last drop may still be waiting to free the camera, which would let it move during this
    // carry.
    if (IsDragging()) canMoveDelay.Cancel();
    DragController::Update();
}

void ObjectDragController::Lifted() {
    const float height = objectToLift->LocalPosition().y;
    if (isShelfItem) Shelf::The().OnObjectSelection(*this);
    // Raised only from the shelf or from close to the floor, and never lowered: one already at
    // liftHeight stays. A liftDuration under 0.05 s counts as 0. The last argument keeps the lift
    // from sounding like a drop.
    if (height < liftHeight && (inShelf || object().Position().y < 0.1f))
        ChangeObjectAltitude(height, liftHeight, std::max(liftDuration - 0.05f, 0.f), false);
    onPickUp();
    if (customShadow) customShadow->OnPickUp();
}

// Over the shelf that one places it.
bool ObjectDragController::FollowsFinger() const {
    return !isShelfItem || !inShelf;
}

float ObjectDragController::Eagerness() const {
    return dragInfoSO->dragMovementInterpolationFactor;
}

// --- the drop --------------------------------------------------------------------------------------------------------

void ObjectDragController::Place() {
    *clickedObject = nullptr;
    // Must precede EndDrag, which clears the lifted flag that Put asks for.
    Put();
    EndDrag();
    dragCollider->SetEnabled(true);
    canMoveDelay.Cancel();
    // The camera stays still for 0.2 s after the drop; a new carry cancels the wait.
    canMoveDelay =
        engine::tween::Call(this, SET_CAN_MOVE_DELAY, [] { CameraMovementController::ChangeCanMoveState(true); });
    if (inShelf) {
        // A shelf place needs no search for free floor, so the object counts as placed at once.
        SetProperlyPlaced();
    } else if (!Get<ThrowableObject>()) {   // that one does it where it comes to rest
        // Moved at once, then searched again at the end of the frame, when others dropped in the
        // same frame have moved too.
        object().SetPosition(FreePlace());  // it is no longer drawn in front of all
        PlaceObject();
    }
    if (isShelfItem) Shelf::The().OnObjectDeselect();
    // Undoes the mask from PickedUp, and is called even if none was set.
    CameraMovementController::The().ChangeRaycasterLayersToDefault();
}

void ObjectDragController::Put() {
    // A carry that ended before the lift has nothing to lower.
    if (!IsLifted() || placeDuration <= 0) return;
    float height = objectToLift->LocalPosition().y;
    // An object already at its resting height makes no sound or vibration.
    ChangeObjectAltitude(height, initialHeight, placeDuration, height != initialHeight);
}

void ObjectDragController::ChangeObjectAltitude(float from, float to, float seconds, bool placing) {
    // A lift still under way would write the same height as the new tween, so one is stopped
    // before the other starts.
    engine::tween::Cancel(objectToLift);
    engine::tween::Value(objectToLift, from, to, seconds,
                         [this](float height) {
                             // Read anew at each step, so that a change of x or z by other code
                             // survives.
                             Vec3 position = objectToLift->LocalPosition();
                             objectToLift->SetLocalPosition({position.x, height, position.z});
                         })
        .Ease(engine::Ease::InQuad)
        .OnComplete([this, placing] {
            if (!placing) return;
            PlayDropSound();
            Vibrate(HapticDuration::Light);
        });
}

void ObjectDragController::PlayDropSound() {
    // CustomSound with an empty list falls through to the usual sounds. NoSound silences the floor
    // only: on the shelf the drop is still heard.
    if (dropSoundOption == DropSoundOption::CustomSound && !customDropSounds.empty())
        Play(engine::Random::Any(customDropSounds));
    else if (inShelf)
        Play("SN-item-on-shelf-drop");
    else if (dropSoundOption != DropSoundOption::NoSound)
        Play("SN-item-on-shelf");
}

void ObjectDragController::Play(const std::string& clip) {
    if (audioSource) SoundsController::The().PlayOneShot(clip, audioSource.Get(), 1);
}

void ObjectDragController::PlaceObject() {
    settling.Start(*this, OnObjectPlace());
}

engine::Routine ObjectDragController::OnObjectPlace() {
    // Off during the search, so the object's own obstacle does not stand in the way of the floor
    // beneath it.
    SetObstacleState(false);
    co_await engine::EndOfFrame();  // others may be put down at the same time
    object().SetPosition(FreePlace());
    // Only after the move, so that the obstacle never blocks the place the object has just left.
    SetObstacleState(true);
    // For this 0.1 s the routine still runs and CanOffset is false; the object then counts as
    // placed.
    co_await engine::Seconds(PUT_DOWN_DELAY);
    SetProperlyPlaced();
}

Vec3 ObjectDragController::FreePlace() const {
    // The room's limits come first, then the nearest walkable point within 100 units.
    const Vec3 place = NavMeshController::NearestWalkable(Inside(object().Position()), kAnywhere);
    if (!triggerCollisionDetector) return place;
    // The object has not moved yet, so its floor area is shifted to the candidate: from x 2 to 3,
    // an area of 1.5 to 2.5 becomes 2.5 to 3.5.
    const Vec3 moved = place - object().Position();
    const engine::Bounds floor = triggerCollisionDetector->Floor();
    // A way out is accepted only if Inside leaves its end where it is, to within 0.001 units, so
    // making room for others cannot push the object past the limits.
    return place + TriggerCollisionDetector::WayToFreeFloor(
                       {floor.min + moved, floor.max + moved}, triggerCollisionDetector.Get(),
                       [&](Vec3 way) { return engine::Distance(Inside(place + way), place + way) < kExact; });
}

void ObjectDragController::RecordPlace() {
    const std::string& name = object().name;
    if (isShelfItem) {
        // Changes the record in memory; without a record of that name, nothing happens.
        if (ShelfItem* place = Shelf::The().GetShelfItem(name)) place->pos = object().Position();
    } else if (saveAsMapItem) {
        if (MapItem* place = MapItemDataController::The().GetMapItem(name)) place->lastPos = object().Position();
    }
}

void ObjectDragController::SetProperlyPlaced() {
    // The record and the flag come before the events, so listeners already find the new place.
    RecordPlace();
    wasProperlyPlaced = true;
    onPlacementFinish();
    onPlaced.Raise();
    if (customShadow) customShadow->OnPlacement();
}

void ObjectDragController::ResetAllProperlyPlaced() {
    for (const auto& object : *allObjects)
        if (object) object->ResetProperlyPlaced();
}

void ObjectDragController::DisableDrag() {
    // Dropped first, so that forbidding the drag does not leave it in the hand.
    if (IsDragging()) Place();
    canDrag = false;
}

// --- on the shelf ----------------------------------------------------------------------------------------------------

void ObjectDragController::OnShelfEnter(bool playSound) {
    const Vec3 place = object().Position();
    // Silent when it comes back to the same shelf place, as after a small move.
    if (playSound && place != shelfPosition) Play("SN-item-on-shelf");
    shelfPosition = place;
    // The changes below happen once per stay, though this may be called again for each new place
    // on the shelf.
    if (!std::exchange(inShelf, true)) {
        // Taken from the initial scale, not the current one, so repeated visits don't shrink it
        // further.
        object().SetLocalScale(initialScale * shelfSizeReduce);
        if (actionColliderTrigger) actionColliderTrigger->object().SetActive(false);
        if (triggerCollisionDetector) triggerCollisionDetector->object().SetActive(false);
        if (customShadow) customShadow->OnEnterShelf();
        if (auto* throwable = Get<ThrowableObject>()) throwable->SetOnShelf(true);
    }
    onShelfEnterEvent();
}

// Down to the floor, below the finger that carries it.
void ObjectDragController::OnShelfExit() {
    if (!std::exchange(inShelf, false)) return;
    const Vec3 place = object().Position();
    // Forgets the last place, so that the next entry is heard even if it is the same one.
    shelfPosition = Vec3(0);
    // A shelf deeper than the floor is cut back: from z 9 with a maxZ of 6, it lands at z 6.
    object().SetPosition({place.x, 0, std::min(place.z, dragInfoSO->maxZ)});
    object().SetLocalScale(initialScale);
    if (actionColliderTrigger) actionColliderTrigger->object().SetActive(true);
    if (triggerCollisionDetector) triggerCollisionDetector->object().SetActive(true);
    if (customShadow) customShadow->OnExitShelf();
    if (auto* throwable = Get<ThrowableObject>()) throwable->SetOnShelf(false);
    onShelfExitEvent();
}

// --- among the others ------------------------------------------------------------------------------------------------

bool ObjectDragController::CanOffset() const {
    // Holds only for an object at rest that has not been reported as placed and is not settling.
    return canDrag && !wasProperlyPlaced && !settling.IsRunning() && IsPutDown();
}

bool ObjectDragController::IsPutDown() const {
    const auto* throwable = Get<ThrowableObject>();
    // A throwable must also have come to rest; leaving the hand is not enough.
    return !IsDragging() && (!throwable || throwable->IsPlaced());
}

void ObjectDragController::SetObstacleState(bool on) {
    if (obstacle) obstacle->SetEnabled(on);
}

bool ObjectDragController::IsObstacleEnabled() const {
    return obstacle && obstacle->IsEnabled();
}

// A toy that lies there meanwhile makes room.
void ObjectDragController::ResetPositionAndScale() {
    // Leaves the shelf first, so that the place and scale set below have the last word.
    if (inShelf) Shelf::The().RemoveFromShelf(*this);
    object().SetPosition(initialPos);
    object().SetLocalScale(initialScale);
    SetObstacleState(true);  // on the shelf it was none
    SetProperlyPlaced();
    // Each one that lies on this spot settles again and looks for free floor; those on the shelf
    // are left alone.
    for (const auto& other : *allObjects)
        if (other && other.Get() != this && other->LiesOn(*this)) other->PlaceObject();
}

bool ObjectDragController::LiesOn(const ObjectDragController& other) const {
    return !inShelf && triggerCollisionDetector && other.triggerCollisionDetector &&
           triggerCollisionDetector->IsOn(*other.triggerCollisionDetector);
}

void ObjectDragController::SetInitialHeight() {
    Vec3 position = objectToLift->LocalPosition();
    objectToLift->SetLocalPosition({position.x, initialHeight, position.z});
}

float ObjectDragController::EndLift() {
    // Stopped first, or the tween would write its own height again after the reset.
    engine::tween::Cancel(objectToLift);
    const float height = objectToLift->LocalPosition().y - initialHeight;
    SetInitialHeight();
    // How far it was above its rest: at 1.2 with an initial height of 0.2 the object drops to 0.2
    // and the caller gets 1.
    return height;
}

void ObjectDragController::SetShadowActiveState(bool visible) {
    if (customShadow) customShadow->SetShadowActiveState(visible);
}

void ObjectDragController::SubscribeToOnPlacement(std::function<void()> listener) {
    // One listener at a time: a second subscriber replaces the first.
    onPlacementFinish.RemoveAll();
    onPlacementFinish.Add(std::move(listener));
}

void ObjectDragController::RemoveOnPlacementListeners() {
    onPlacementFinish.RemoveAll();
}

// --- authored values -------------------------------------------------------------------------------------------------

void ObjectDragController::Fields(engine::FieldList& f) {
    // Without this call the drag info and the hold threshold would be missing from the list.
    DragController::Fields(f);
    f("isShelfItem", isShelfItem);
    f("saveAsMapItem", saveAsMapItem);
    f("shelfSizeReduce", shelfSizeReduce);
    f("shelfHeightOffset", shelfHeightOffset);
    f("shelfZOffset", shelfZOffset);
    f("objectToLift", objectToLift);
    f("liftHeight", liftHeight);
    f("liftDuration", liftDuration);
    f("placeDuration", placeDuration);
    f("customShadow", customShadow);
    f("actionColliderTrigger", actionColliderTrigger);
    f("triggerCollisionDetector", triggerCollisionDetector);
    f("clickCollider", clickCollider);
    f("dragCollider", dragCollider);
    f("activeLayersOnClick", activeLayersOnClick);
    f("dropSoundOption", dropSoundOption);
    f("customDropSounds", customDropSounds);
    f("onPlacementFinish", onPlacementFinish);
    f("onPickUp", onPickUp);
    f("onShelfEnterEvent", onShelfEnterEvent);
    f("onShelfExitEvent", onShelfExitEvent);
    f("audioSource", audioSource);
}

void ObjectDragController::Operations(engine::OperationList& o) {
    o("EnableDrag", &ObjectDragController::EnableDrag);
    o("DisableDrag", &ObjectDragController::DisableDrag);
}

}  // namespace game
