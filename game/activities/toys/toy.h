#pragma once
// A toy that one pet plays with at a time. While it plays, the player can neither tap nor drag the toy; a toy in the
// player's hand waits until it is put down.
//
//   void Drum::ExecuteActionSequence(PetBehaviour& pet) {
//       visit.Start(*this, Play(&pet));
//   }
//
//   engine::Routine Drum::Play(engine::Ref<PetBehaviour> pet) {
//       Begin(*pet);
//       animationsController->SetAnimation("drum", 0);
//       co_await Played(pet, "adult00toyDrum");
//       animationsController->SetAnimation("cheers", 0);
//       co_await Played(pet, "adult00toyBow");
//       Finish(pet);
//   }
//
// A pet that is lifted off it or sent elsewhere ends its visit there and then; ResetObject puts the toy in order.
// One that pets jump onto is a JumpToy (jumptoy.h).
//
// What a new toy takes beside its class and the line in types.cpp:
//   - a PetState of its own, the last one (game/records/petstate.h): its actionType, by which pets find it
//   - its rig and the pets' animations (content/README.md), and a prefab made of room/DraggableToy, or of room/Toy when
//     it stands still: room/Xylophone shows what it says. One that holds the pet also names its Touch as clickCollider,
//     as room/Box does: else a finger could not reach the pet. As soon as it stands in the room's toys.json, pets come
//     to play, children too unless its minStageRequired is Adult.
//   - its state in tests/game/activities: activities_test.cpp and toys/toys_test.cpp play with every toy
// Pets ask for it when it is also put at the end of the needs in their prefab (content/prefabs/pets): saved games know
// a need by its place. Its correspondingGiftBox is the toy itself or the present that brings it, Finish is told not to
// pay, and a NeedObjectOnClick lets a tap on it call the pet. What is used like an old thing takes no class: a bowl of
// milk is a prefab made of room/WaterBowl, with an actionType and a skin of its own.
// What else it takes to be sold by the raccoon shows `grep -ril lava-*lamp content --include=*.json`.

#include "game/pets/actionwithobject.h"

namespace engine {
class Collider;
}

namespace game {

class AnimationsController;
class ObjectDragController;

class Toy : public ActionWithObject {
public:
    bool CanPetBeAssigned() override;   // not while the player holds it, nor on the shelf
    bool CanPetBeSnappedOn() override;  // not on the shelf
    void Loaded() override;             // overrides call this
    void Fields(engine::FieldList& f) override;

protected:
    // Plays it on track 0 from the first picture on, also for a pet that is led by the object on a bone.
    void PlayFromStart(const std::string& animation, engine::GameObject& onBone);
    bool IsHeld() const;  // by the player
    bool IsShelved() const;
    bool IsAvailable() const { return !IsHeld() && !IsShelved(); }
    void Begin(PetBehaviour& pet);  // locks the toy, puts the pet on it (parent) and turns the pet (petRotation)
    // Lets the pet go, with coins for its play; nothing when it has left meanwhile. An object that serves a need
    // doesn't pay: the need was paid when the pet arrived.
    void Finish(engine::Ref<PetBehaviour> pet, bool pays = true);
    void Lock();
    void Unlock();
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override { Unlock(); }

    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::Collider> clickCollider;             // may be missing, like the next two
    engine::Ref<ObjectDragController> objectDragController;  // of a toy that can be moved
    engine::Ref<engine::GameObject> parent;                  // of the pet while it plays
    Facing petRotation = Facing::None;
};

}  // namespace game
