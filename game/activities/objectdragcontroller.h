#pragma once
// Lets the player pick a room object up, carry it over the floor, drop it on a pet and put it down. It stays where it
// was left, also for the next launch. A press released within 0.1 s is a tap.
//
// Resting objects are obstacles. After a drop the object settles: the agent pulls it onto the mesh, then it is an
// obstacle again and its place is recorded. Activities forbid dragging while a pet uses them (DisableDrag).

#include <functional>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/activities/pickupobject.h"

namespace engine {
class AudioSource;
class Camera;
class Collider;
class NavAgent;
class NavObstacle;
}  // namespace engine

namespace game {

class ActionColliderTrigger;
class CustomShadow;
class PetBehaviour;
class SceneDragInfoSO;

class ObjectDragController : public PickupObject,
                             public engine::PointerDownHandler,
                             public engine::DragHandler,
                             public engine::PointerUpHandler {
public:
    ENGINE_NESTED_ENUM(DropSoundOption, DefaultSound, CustomSound, NoSound)

    static ObjectDragController* ClickedObject();  // the object that is being dragged; null without one

    bool IsDragging() const { return isDragging; }
    void Place(bool executeOnPointerUpActions);  // ends a drag at once
    void DisableDrag();                          // an object that is held is put down
    void EnableDrag() { canDrag = true; }
    bool IsDragEnabled() const { return canDrag; }

    void PlaceObject();        // settles it where it is
    void SetProperlyPlaced();  // its place counts and is recorded
    void ResetProperlyPlaced() { wasProperlyPlaced = false; }
    bool WasObjectProperlyPlaced() const { return wasProperlyPlaced; }
    void ResetPositionAndScale();
    void SetInitialValues();  // only the first call counts
    void SetInitialHeight();
    void EnsureInitialPositionIsWithinNavmesh();
    void SetOffset(engine::Vec3 offset);  // pushed out of another object
    bool CanOffset() const;

    void SetToObstacle();
    void DisableNavMesh();
    void SetObstacleState(bool on);
    bool IsObstacleEnabled() const;

    void AddCollidedPet(PetBehaviour& pet);  // under the held object
    void RemoveCollidedPet(PetBehaviour& pet);
    void RemoveAllCollidedPets();

    void SetShadowActiveState(bool visible);
    CustomShadow* GetCustomShadow() const;
    SceneDragInfoSO& GetDragInfoSO() const;
    void SubscribeToOnPlacement(std::function<void()> listener);  // in place of all others
    void RemoveOnPlacementListeners();

    engine::Event<> onClick;  // a tap
    engine::Ref<engine::AudioSource> audioSource;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Created() override;
    void Started() override;
    void Update() override;
    void Disabled() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ExecuteOnPointerDownActions();  // the drag begins
    void Lift();
    void Put();
    void FollowFinger();
    void UpdateCamera();
    void ChangeClosestPet();
    void CallPerformAction();
    void ChangeObjectAltitude(float from, float to, float seconds, bool placing);
    void PlayDropSound();
    void LoadPlace();
    float DepthUnderFinger() const;
    engine::Routine OnObjectPlace(bool ignoreAreaCollider);
    engine::Routine RepositionOnStart();

    bool saveAsMapItem = true;
    engine::Ref<engine::GameObject> objectToLift;
    float liftHeight = 0.3f, liftDuration = 0.15f, placeDuration = 0.2f;
    bool hasPickupThreshold = false;
    float holdThreshold = 0;  // seconds
    engine::Ref<SceneDragInfoSO> dragInfoSO;
    engine::Ref<CustomShadow> customShadow;  // may be missing, like the next three
    engine::Ref<ActionColliderTrigger> actionColliderTrigger;
    engine::Ref<engine::Collider> clickCollider;  // a press on it is only a tap
    std::vector<std::string> customDropSounds;
    engine::Ref<engine::Collider> dragCollider;
    std::vector<std::string> activeLayersOnClick;  // what pointers meet while it is held; all if empty
    DropSoundOption dropSoundOption = DropSoundOption::DefaultSound;
    engine::WiredEvent onPlacementFinish, onPickUp;

    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::NavObstacle> obstacle;
    std::vector<engine::Ref<PetBehaviour>> collidedPets;
    bool isDragging = false, clicked = false, lifted = false, canDrag = true;
    bool wasProperlyPlaced = false, firstOffsetGranted = false, initialValuesSet = false;
    float minScreenY = 0, maxScreenY = 0, initialHeight = 0, zOffset = 0, timeSinceHold = 0;
    float currentMinX = 0, currentMaxX = 0;
    double dragStartTime = 0;
    engine::Tween canMoveDelay, dragStart;
    engine::Vec3 clickOffset{0}, initialPos{0}, initialScale{1};
    engine::RoutineSlot settling;
};

}  // namespace game
