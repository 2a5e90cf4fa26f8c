#pragma once
// How a pet gets into an object that hides part of it, such as a tub, and out again: in one leap, which its own
// animation lifts. At the top it changes between the room and the inside of the object.

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"

namespace engine {
class GameObject;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class PetBehaviour;

// From then on it hangs on the skeleton's bone "placeholder".
engine::Routine HopIn(engine::Ref<PetBehaviour> pet, engine::Ref<engine::GameObject> inside,
                      engine::Ref<engine::SkeletonAnimation> object, float seconds);
engine::Routine HopOut(engine::Ref<PetBehaviour> pet, engine::Vec3 landing, float seconds);

}  // namespace game
