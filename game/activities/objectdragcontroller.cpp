/*
 * Carries a room object through press, drag, drop and settling. A press becomes a drag after 0.1 s
 * or at an accepted drag event, whichever is first; from then on Update moves the object and, near
 * the screen's edges, the camera. Place ends the drag and starts the settling routine, which swaps
 * obstacle for agent and back and finishes in SetProperlyPlaced, where the place is recorded and a
 * pet below is sent to its action. `clicked` covers the press, `isDragging` the drag and `lifted`
 * the part of it in which the object follows the finger. Agent and obstacle are switched so that
 * they are not on together.
 */
#include "game/activities/objectdragcontroller.h"

#include <algorithm>
#include <limits>

#include "engine/audio/audiosource.h"
#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/layers.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/activities/actioncollidertrigger.h"
#include "game/activities/actioncontrollerbase.h"
#include "game/activities/activebranch.h"
#include "game/activities/customshadow.h"
#include "game/activities/dragging.h"
#include "game/activities/zdepthlimit.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/scenedraginfo.h"
#include "game/presentation/cameramovementcontroller.h"
#include "game/presentation/navmeshcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/roomrecords.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float SET_CAN_MOVE_DELAY = 0.2f, CLICK_TIME_TRESHOLD = 0.1f;  // seconds
constexpr float kLeftEdge = 0.05f, kRightEdge = 0.95f;  // of the screen, where the camera starts to move

// Set when a drag begins and cleared by Place; a press that is still waiting to become a drag does
// not show here.
engine::AppStatic<engine::Ref<ObjectDragController>> clickedObject;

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
    // Created makes the first call, before Started loads a saved place, so a reset leads back to
    // the authored place and not to the one from the last launch.
    if (std::exchange(initialValuesSet, true)) return;
    initialPos = object().Position();
    initialScale = object().LocalScale();
}

void ObjectDragController::Started() {
    minScreenY = dragInfoSO->yRemap.x * static_cast<float>(engine::Screen::Width());
    maxScreenY = dragInfoSO->yRemap.y * static_cast<float>(engine::Screen::Width());
    // The resting height of the lifted part. Put lowers it back to this value, so it has to be
    // read before any lift.
    initialHeight = objectToLift->LocalPosition().y;
    cam = engine::Camera::Main();
    agent = Get<engine::NavAgent>();
    obstacle = Get<engine::NavObstacle>();
    if (saveAsMapItem) LoadPlace();
    if (auto* game = GameManager::Instance()) game->AssignDraggableObject(*this);
}

void ObjectDragController::LoadPlace() {
    // Without a saved record the current place is used. Either way an item is registered, which
    // SetProperlyPlaced later looks up by name to update.
    MapItem place{object().name, object().Position()};
    if (auto saved = DataHandler::LoadMapItemData(object().name)) {
        place = *saved;
        object().SetPosition(place.lastPos);
    }
    if (auto* items = MapItemDataController::Instance()) items->SetMapItem(place);
    EnsureInitialPositionIsWithinNavmesh();
}

void ObjectDragController::EnsureInitialPositionIsWithinNavmesh() {
    Start(RepositionOnStart());
}

engine::Routine ObjectDragController::RepositionOnStart() {
    co_await engine::EndOfFrame();
    co_await engine::EndOfFrame();
    auto* mesh = NavMeshController::Instance();
    // Only an object for which the mesh has no place nearby is settled, in the same way as after a
    // drop; the others stay exactly where they were loaded.
    if (mesh && !mesh->FindPositionWithinNavmesh(object().Position(), 0.2f).first)
        settling.Start(*this, OnObjectPlace(true));
}

void ObjectDragController::Disabled() {
    // Otherwise the waiting call could begin a drag on an object that has been switched off.
    dragStart.Cancel();
    clicked = false;
    PickupObject::Disabled();
}

void ObjectDragController::Destroyed() {
    if (auto* game = GameManager::Instance()) game->RemoveDraggableObject(*this);
}

// --- the finger ----------------------------------------------------------------------------------------------------

void ObjectDragController::OnPointerDown(engine::PointerEvent& event) {
    if (GameManager::InputShouldBeBlocked() || !canDrag || AnyObjectIsClicked()) return;
    engine::GameObject* hit = event.pressHit.object.Get();
    // The press must have met the object that carries the drag collider or the click collider;
    // hits on other parts do not count.
    bool isMeant = hit && (hit == &dragCollider->object() || (clickCollider && hit == &clickCollider->object()));
    if (!isMeant) return;
    dragStartTime = engine::Time::Now();
    // Begins the drag even if the finger rests. An accepted OnDrag or a release before that
    // cancels the call.
    dragStart = engine::tween::Call(this, CLICK_TIME_TRESHOLD, [this] { ExecuteOnPointerDownActions(); });
    Hold();
    clicked = true;
    CameraMovementController::ChangeCanMoveState(false);
    if (auto* camera = CameraMovementController::Instance()) camera->StopInertiaCoroutine();
    // A pet on its way to this object's action is called off at the press, before it is known
    // whether this is a tap or a drag.
    if (actionColliderTrigger && actionColliderTrigger->GetActionController())
        actionColliderTrigger->GetActionController()->CancelPetGoingToAction(nullptr);
}

void ObjectDragController::OnDrag(engine::PointerEvent&) {
    if (GameManager::InputShouldBeBlocked() || !canDrag || !clicked || isDragging || LastPickedObject() != this) return;
    // The timer must go first, or it would begin the same drag a second time.
    dragStart.Cancel();
    ExecuteOnPointerDownActions();
}

// The one place where a drag begins, reached from the timer or from OnDrag. What it changes here,
// such as the collider and the raycaster's layers, is put back by Place.
void ObjectDragController::ExecuteOnPointerDownActions() {
    isDragging = true;
    *clickedObject = this;
    SetLastPickedObject(this);
    dragCollider->SetEnabled(false);
    wasProperlyPlaced = false;
    if (auto* camera = CameraMovementController::Instance(); camera && !activeLayersOnClick.empty()) {
        std::uint32_t mask = 0;
        for (const std::string& layer : activeLayersOnClick) mask |= engine::LayerMask(layer);
        camera->ChangeRaycasterLayers(mask);
    }
    // A settling routine left from the last drop would otherwise switch the agent on in the middle
    // of this drag and record a place on the way.
    settling.Stop();
    DisableNavMesh();
}

void ObjectDragController::OnPointerUp(engine::PointerEvent& event) {
    if (GameManager::InputShouldBeBlocked() || !canDrag || !clicked || ActiveBranch::IsDecorBranchActive()) return;
    clicked = false;
    dragStart.Cancel();
    // The time is compared too, as the press may have outlasted the threshold before the timer's
    // call has run. Place then finds nothing lifted, and the object simply settles again.
    if (isDragging || engine::Time::Now() - dragStartTime > CLICK_TIME_TRESHOLD) {
        Place(true);
        return;
    }
    // With a click collider, the release has to be over it as well to count as a tap; without one,
    // any short press does.
    if (!clickCollider || event.hit.object == engine::Ref(&clickCollider->object())) onClick();
    // A tap never gets to Place, so the hold and the camera lock from OnPointerDown are undone
    // here.
    Release();
    CameraMovementController::ChangeCanMoveState(true);
}

// --- in the hand
// ------------------------------------------------------------------------------------------------------

void ObjectDragController::Update() {
    if (isDragging && engine::Input::TouchCount() == 0) {  // the release never came
        clicked = false;
        Place(true);
    }
    if (!canDrag) return;
    // Repeated each frame, as both the object and the pets may have moved since they met.
    if (!collidedPets.empty()) ChangeClosestPet();
    if (!isDragging) return;
    float depth = object().Position().z;
    // The room gets wider with depth. With maxX 5, minX -5 and both factors 0.5, an object at
    // depth 2 may go from -6 to 6.
    currentMaxX = dragInfoSO->maxX + depth * dragInfoSO->maxXModByZ;
    currentMinX = dragInfoSO->minX - depth * dragInfoSO->minXModByZ;
    CameraMovementController::ChangeCanMoveState(false);
    timeSinceHold += engine::Time::Delta();
    // Until the threshold has passed, the object is held but neither rises nor moves. The time
    // counts from the start of the drag, and Place sets it back to 0.
    if (hasPickupThreshold && timeSinceHold <= holdThreshold) return;
    // The delayed call from a drop less than 0.2 s ago would free the camera during this drag.
    canMoveDelay.Cancel();
    UpdateCamera();
    // Lift runs once per drag and has to come before FollowFinger, which needs the offsets that it
    // measures.
    if (!std::exchange(lifted, true)) Lift();
    FollowFinger();
}

float ObjectDragController::DepthUnderFinger() const {
    return dragging::DepthUnderFinger(*dragInfoSO, minScreenY, maxScreenY);
}

// The object keeps its place under the finger when it starts to follow.
void ObjectDragController::Lift() {
    Vec3 position = object().Position();
    // An object at depth 3 with the finger at depth 2.4 gets an offset of 0.6. FollowFinger adds
    // it to the finger's depth, so the first target is 3 again and the object does not jump.
    zOffset = position.z - std::clamp(DepthUnderFinger(), ZDepthLimitController::GetMinDepthAt(position),
                                      ZDepthLimitController::GetMaxDepthAt(position));
    clickOffset = position - dragging::WorldUnderFinger(position.z);
    float height = objectToLift->LocalPosition().y;
    // Rises only from the floor, and only if it is not already as high as it should be. With the
    // default duration of 0.15 the rise takes 0.1 s; the maximum keeps shorter durations from
    // going negative.
    if (height < liftHeight && position.y < 0.1f)
        ChangeObjectAltitude(height, liftHeight, std::max(liftDuration - 0.05f, 0.f), false);
    onPickUp();
    if (customShadow) customShadow->OnPickUp();
}

void ObjectDragController::FollowFinger() {
    Vec3 position = object().Position();
    float x = std::clamp(dragging::WorldUnderFinger(position.z).x + clickOffset.x, currentMinX, currentMaxX);
    float nearest = std::max(ZDepthLimitController::GetMinDepthAt(position), dragInfoSO->minZ);
    // The far limit is never less than the near one, as std::clamp requires. If the limits were 1
    // and 0.5, both would become 1 and the object would stay at that depth.
    float farthest = std::max(nearest, std::min(ZDepthLimitController::GetMaxDepthAt(position), dragInfoSO->maxZ));
    Vec3 target(x, position.y, std::clamp(DepthUnderFinger() + zOffset, nearest, farthest));
    // Covers a fixed share of the remaining way per call, not per second: with a factor of 0.5, a
    // gap of 1 shrinks to 0.5, then to 0.25. A factor of 1 puts the object on the target at once.
    object().SetPosition(engine::Lerp(position, target, engine::Clamp01(dragInfoSO->dragMovementInterpolationFactor)));
}

void ObjectDragController::UpdateCamera() {
    CameraMovementController* camera = CameraMovementController::Instance();
    if (!camera) return;
    // The screen's edges are taken at the object's own distance from the camera, since a
    // perspective view shows more of the room farther away.
    float depth = object().Position().z - cam->object().Position().z, x = object().Position().x;
    float direction = 0;
    if (x > cam->ViewportToWorld({kRightEdge, 0.5f, depth}).x)
        direction = 1;
    else if (x < cam->ViewportToWorld({kLeftEdge, 0.5f, depth}).x)
        direction = -1;
    if (direction == 0) return;
    float step = dragInfoSO->camAdjustmentSpeed * engine::Time::Delta();
    camera->UpdatePosition(camera->GetCurrentPosition() + Vec3(direction * step, 0, 0));
}

// --- the pet below
// ---------------------------------------------------------------------------------------------------------

void ObjectDragController::AddCollidedPet(PetBehaviour& pet) {
    // A pet may be reported more than once, but is listed once.
    if (std::find(collidedPets.begin(), collidedPets.end(), engine::Ref(&pet)) != collidedPets.end()) return;
    collidedPets.emplace_back(&pet);
    ChangeClosestPet();
}

void ObjectDragController::RemoveCollidedPet(PetBehaviour& pet) {
    std::erase(collidedPets, engine::Ref(&pet));
    ChangeClosestPet();
}

void ObjectDragController::RemoveAllCollidedPets() {
    collidedPets.clear();
    if (actionColliderTrigger) actionColliderTrigger->ResetValues();
}

void ObjectDragController::ChangeClosestPet() {
    if (!actionColliderTrigger) return;
    auto distanceTo = [this](PetBehaviour& pet) {
        return engine::Distance(pet.object().Position(), object().Position());
    };
    // The trigger's current pet is the one to beat, and on equal distance it stays.
    PetBehaviour* closest = actionColliderTrigger->GetCurrentPet();
    bool isFree = !closest;
    float shortest = closest ? distanceTo(*closest) : std::numeric_limits<float>::infinity();
    for (auto& pet : collidedPets) {
        if (!pet || pet.Get() == closest || distanceTo(*pet) >= shortest) continue;
        // A pet that cannot perform may be chosen only while there is no current one; at the drop
        // it then refuses. With a current pet at distance 1, an unable pet at 0.5 is passed over
        // and an able one at 0.8 takes its place. `isFree` is fixed before the loop, so the order
        // of the list does not matter.
        if (!isFree && !actionColliderTrigger->CanPerform(*pet)) continue;
        closest = pet.Get();
        shortest = distanceTo(*pet);
    }
    actionColliderTrigger->ChangeClosestPet(closest);
}

void ObjectDragController::CallPerformAction() {
    PetBehaviour* pet = actionColliderTrigger ? actionColliderTrigger->GetCurrentPet() : nullptr;
    if (!pet) return;
    if (actionColliderTrigger->CanPerform(*pet))
        pet->SetWalkToAction(*actionColliderTrigger->GetActionController());
    else
        pet->PlayRefuseAnimation();
    // Forgets the pets once one has been sent or has refused, so that the next settling does not
    // ask them again.
    RemoveAllCollidedPets();
}

// --- the drop
// ----------------------------------------------------------------------------------------------------------------

void ObjectDragController::Place(bool executeOnPointerUpActions) {
    Release();
    isDragging = false;
    *clickedObject = nullptr;
    // Put must run while `lifted` still tells whether there is anything to lower.
    Put();
    lifted = false;
    timeSinceHold = 0;
    dragCollider->SetEnabled(true);
    // With false only the drag itself ends: the object is not settled, and the camera's lock and
    // the raycaster's layers stay as they are for the caller to deal with.
    if (!executeOnPointerUpActions) return;
    canMoveDelay.Cancel();
    canMoveDelay =
        engine::tween::Call(this, SET_CAN_MOVE_DELAY, [] { CameraMovementController::ChangeCanMoveState(true); });
    PlaceObject();
    if (auto* camera = CameraMovementController::Instance()) camera->ChangeRaycasterLayersToDefault();
}

void ObjectDragController::Put() {
    if (!lifted || placeDuration <= 0) return;
    float height = objectToLift->LocalPosition().y;
    // Sound and vibration belong to a real fall, so they are left out if the part is already at
    // its resting height.
    ChangeObjectAltitude(height, initialHeight, placeDuration, height != initialHeight);
}

void ObjectDragController::ChangeObjectAltitude(float from, float to, float seconds, bool placing) {
    // Lift and drop share one tween target. A drop in the middle of the rise stops it and goes
    // down from the height reached, say 0.12 instead of the full 0.3.
    engine::tween::Cancel(objectToLift);
    engine::tween::Value(objectToLift, from, to, seconds,
                         [this](float height) {
                             // Reads x and z anew at each step, so that only the height is driven
                             // from here.
                             Vec3 position = objectToLift->LocalPosition();
                             objectToLift->SetLocalPosition({position.x, height, position.z});
                         })
        .Ease(engine::Ease::InQuad)
        .OnComplete([this, placing] {
            if (!placing) return;
            PlayDropSound();
            if (auto* haptics = HapticFeedbackController::Instance()) haptics->Vibrate(HapticDuration::Light);
        });
}

void ObjectDragController::PlayDropSound() {
    std::string clip = "SN-item-on-shelf";
    if (dropSoundOption == DropSoundOption::NoSound) return;
    // The custom option without any clips falls back to the default sound.
    if (dropSoundOption == DropSoundOption::CustomSound && !customDropSounds.empty())
        clip = customDropSounds[static_cast<std::size_t>(
            engine::Random::Range(0, static_cast<int>(customDropSounds.size())))];
    if (auto* sounds = SoundsController::Instance(); sounds && audioSource)
        sounds->PlayOneShot(clip, audioSource.Get(), 1);
}

void ObjectDragController::PlaceObject() {
    settling.Start(*this, OnObjectPlace(false));
}

// Gives the object up as an obstacle, lets the agent move it onto the mesh, then makes it an
// obstacle again. It runs in the `settling` slot, so that a new drag can stop it.
engine::Routine ObjectDragController::OnObjectPlace(bool ignoreAreaCollider) {
    SetObstacleState(false);
    co_await engine::EndOfFrame();
    // Something may have switched the obstacle on again during the frame; agent and obstacle must
    // not work at once, so the routine starts over.
    if (IsObstacleEnabled()) {
        settling.Start(*this, OnObjectPlace(ignoreAreaCollider));
        co_return;
    }
    if (agent) agent->SetEnabled(true);  // pulls it onto the mesh
    co_await engine::Seconds(0.1f);
    if (!isDragging) SetToObstacle();
    SetProperlyPlaced();
}

void ObjectDragController::SetProperlyPlaced() {
    // The order matters: the place is stored first, then listeners are told, and only then is a
    // pet sent to the object. Resets and pushes come through here too, so they also record the
    // place and tell the listeners.
    if (auto* items = MapItemDataController::Instance(); items && saveAsMapItem)
        if (MapItem* place = items->GetMapItem(object().name)) place->lastPos = object().Position();
    wasProperlyPlaced = true;
    onPlacementFinish();
    CallPerformAction();
    if (customShadow) customShadow->OnPlacement();
}

void ObjectDragController::DisableDrag() {
    // Puts the object down first, so that a drag is not left open once OnPointerUp ignores the
    // release.
    if (isDragging) Place(true);
    canDrag = false;
}

// --- among the others
// ------------------------------------------------------------------------------------------------------------

void ObjectDragController::SetOffset(Vec3 offset) {
    Vec3 target = object().Position() + offset;
    if (auto* game = GameManager::Instance(); game && game->AnyOtherDraggableObjectsInPos(*this, target))
        target += Vec3(offset.x >= 0 ? 0.2f : -0.2f, 0, offset.z >= 0 ? 0.2f : -0.2f);
    object().SetPosition(target);
    firstOffsetGranted = true;
    SetProperlyPlaced();
}

bool ObjectDragController::CanOffset() const {
    // Of two objects that overlap, the one picked last gives way; any other may be pushed only
    // once. SetOffset ends in SetProperlyPlaced, which rules out further pushes until the object
    // is dragged again or ResetProperlyPlaced is called.
    return (LastPickedObject() == this || !firstOffsetGranted) && !isDragging && !wasProperlyPlaced;
}

void ObjectDragController::SetToObstacle() {
    // The agent goes off before the obstacle comes on, so that the object does not have to avoid
    // itself.
    if (agent) agent->SetEnabled(false);
    SetObstacleState(true);
}

// For an object in the hand: with both off, neither pulls at it while it follows the finger.
void ObjectDragController::DisableNavMesh() {
    if (agent) agent->SetEnabled(false);
    SetObstacleState(false);
}

void ObjectDragController::SetObstacleState(bool on) {
    if (obstacle) obstacle->SetEnabled(on);
}

bool ObjectDragController::IsObstacleEnabled() const {
    return obstacle && obstacle->IsEnabled();
}

void ObjectDragController::ResetPositionAndScale() {
    object().SetPosition(initialPos);
    object().SetLocalScale(initialScale);
    // The reset counts as a placement, so the authored place also replaces the recorded one.
    SetProperlyPlaced();
}

void ObjectDragController::SetInitialHeight() {
    Vec3 position = objectToLift->LocalPosition();
    // Jumps to the resting height at once, without the sound and vibration of a drop.
    objectToLift->SetLocalPosition({position.x, initialHeight, position.z});
}

void ObjectDragController::SetShadowActiveState(bool visible) {
    if (customShadow) customShadow->SetShadowActiveState(visible);
}

void ObjectDragController::SubscribeToOnPlacement(std::function<void()> listener) {
    onPlacementFinish.RemoveAll();
    onPlacementFinish.Add(std::move(listener));
}

void ObjectDragController::RemoveOnPlacementListeners() {
    onPlacementFinish.RemoveAll();
}

// --- authored values
// ----------------------------------------------------------------------------------------------------------------

void ObjectDragController::Fields(engine::FieldList& f) {
    f("saveAsMapItem", saveAsMapItem);
    f("objectToLift", objectToLift);
    f("liftHeight", liftHeight);
    f("liftDuration", liftDuration);
    f("placeDuration", placeDuration);
    f("hasPickupThreshold", hasPickupThreshold);
    f("holdThreshold", holdThreshold);
    f("dragInfoSO", dragInfoSO);
    f("customShadow", customShadow);
    f("actionColliderTrigger", actionColliderTrigger);
    f("clickCollider", clickCollider);
    f("dragCollider", dragCollider);
    f("activeLayersOnClick", activeLayersOnClick);
    f("dropSoundOption", dropSoundOption);
    f("customDropSounds", customDropSounds);
    f("onPlacementFinish", onPlacementFinish);
    f("onPickUp", onPickUp);
    f("audioSource", audioSource);
}

void ObjectDragController::Operations(engine::OperationList& o) {
    o("EnableDrag", &ObjectDragController::EnableDrag);
    o("DisableDrag", &ObjectDragController::DisableDrag);
}

}  // namespace game
