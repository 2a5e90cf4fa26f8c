#pragma once
// Lets the player pick a room object up, carry it over the floor and put it down. It stays where it was left, also for
// the next launch. A press released within 0.1 s is a tap.
//
// Resting objects are obstacles. After a drop the object settles on the nearest floor that is free and where pets can
// reach it, and its place is recorded. Activities forbid dragging while a pet uses them (DisableDrag).

#include <functional>
#include <string>
#include <vector>

#include "engine/core/wiredevent.h"
#include "game/touch/dragcontroller.h"

namespace engine {
class AudioSource;
class Collider;
class NavObstacle;
}  // namespace engine

namespace game {

class CustomShadow;
class SceneDragInfoSO;
class TriggerCollisionDetector;

class ObjectDragController : public DragController {
public:
    ENGINE_NESTED_ENUM(DropSoundOption, DefaultSound, CustomSound, NoSound)

    static ObjectDragController* ClickedObject();  // the object that is being dragged; null without one

    void Place();        // ends a drag at once
    void DisableDrag();  // an object that is held is put down
    void EnableDrag() { canDrag = true; }
    bool IsDragEnabled() const { return canDrag; }
    bool IsInShelf() const { return inShelf; }

    void KeepInRoom(engine::Vec3 place);  // of a pet beside it, seen from the object
    void PlaceObject();                   // settles it where it is, or beside those that are there
    engine::Vec3 FreePlace() const;       // there
    void SetProperlyPlaced();             // its place counts and is recorded
    void ResetProperlyPlaced() { wasProperlyPlaced = false; }
    static void ResetAllProperlyPlaced();
    bool WasObjectProperlyPlaced() const { return wasProperlyPlaced; }
    void ResetPositionAndScale();
    void SetInitialValues();  // only the first call counts
    void SetInitialHeight();
    float EndLift();         // puts the picture back at once; how high it was
    bool CanOffset() const;  // its place does not count yet, and nobody uses it
    bool IsPutDown() const;  // neither held nor thrown
    engine::Vec3 FullScale() const { return initialScale; }

    // By the shelf.
    float GetShelfHeightOffset() const { return shelfHeightOffset; }
    float GetShelfZOffset() const { return shelfZOffset; }
    void OnShelfEnter(bool playSound);
    void OnShelfExit();

    void SetObstacleState(bool on);
    bool IsObstacleEnabled() const;

    void SetShadowActiveState(bool visible);
    CustomShadow* GetCustomShadow() const;
    SceneDragInfoSO& GetDragInfoSO() const;
    void SubscribeToOnPlacement(std::function<void()> listener);  // in place of all others
    void RemoveOnPlacementListeners();

    engine::Event<> onClick;   // a tap
    engine::Event<> onPress;   // it may become a tap or a drag
    engine::Event<> onPlaced;  // its place counts
    engine::Ref<engine::AudioSource> audioSource;

    void OnPointerDown(engine::PointerEvent& event) override;
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    bool CanPickUp(const engine::PointerEvent& press) override;
    void PickedUp() override;
    void Tapped(engine::PointerEvent& event) override;
    void LetGo() override { Place(); }
    void Lifted() override;
    bool FollowsFinger() const override;
    float Eagerness() const override;
    Edges CameraEdges() const override { return {0.05f, 0.95f, 1, 1, true}; }
    std::pair<float, float> SideLimits(engine::Vec3 position) const override;
    std::pair<float, float> DepthLimits(engine::Vec3 position) const override;

private:
    void Put();
    void ChangeObjectAltitude(float from, float to, float seconds, bool placing);
    void PlayDropSound();
    void Play(const std::string& clip);
    void LoadPlace();
    void LoadShelfPlace();
    void RecordPlace();
    engine::Routine OnObjectPlace();
    bool LiesOn(const ObjectDragController& other) const;

    bool isShelfItem = false;                       // may stand on the room's shelf
    bool saveAsMapItem = true;                      // its place is saved, where it is no shelf item
    float shelfSizeReduce = 0.7f;                   // its size on the shelf
    float shelfHeightOffset = 0, shelfZOffset = 0;  // and how much higher and farther back it stands there than others
    engine::Ref<engine::GameObject> objectToLift;
    float liftHeight = 0.3f, liftDuration = 0.15f, placeDuration = 0.2f;
    engine::Ref<CustomShadow> customShadow;                // may be missing, like the next four
    engine::Ref<engine::Component> actionColliderTrigger;  // away while it stands on the shelf
    engine::Ref<TriggerCollisionDetector> triggerCollisionDetector;
    engine::Ref<engine::Collider> clickCollider;  // a press on it is only a tap
    std::vector<std::string> customDropSounds;
    engine::Ref<engine::Collider> dragCollider;
    std::vector<std::string> activeLayersOnClick;  // what pointers meet while it is held; all if empty
    DropSoundOption dropSoundOption = DropSoundOption::DefaultSound;
    engine::WiredEvent onPlacementFinish, onPickUp, onShelfEnterEvent, onShelfExitEvent;

    engine::Ref<engine::NavObstacle> obstacle;
    engine::Bounds petPlaces;  // round the object
    bool canDrag = true, inShelf = false;
    bool wasProperlyPlaced = false, initialValuesSet = false;
    float initialHeight = 0;
    engine::Tween canMoveDelay;
    engine::Vec3 initialPos{0}, initialScale{1};
    engine::Vec3 shelfPosition{0};  // where it stands on the shelf
    engine::RoutineSlot settling;
};

}  // namespace game
