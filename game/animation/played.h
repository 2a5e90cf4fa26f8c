#pragma once
// Routines wait for animations:
//
//   Routine Party::Celebrate(Ref<PetBehaviour> pet) {
//       bool goesOn = co_await Played(pet, "adult00birthdayBlow");
//       if (!goesOn) co_return;  // lifted, or sent elsewhere
//       pet->Animations().SetAnimation("adult00birthdayEat", 0).SetDuration(3);
//       goesOn = co_await Played(pet);  // what was set last
//       if (goesOn) Finish(pet);
//   }
//
// True when the animation ran to its end (a looping one: to the end of its first cycle), false when something else took
// its track before, or its object is gone. For a pet also false when it is in another activity by then: that form
// stands in game/pets/petbehaviour.h. The routine goes on in the frame after the end.

#include <string_view>

#include "engine/core/object.h"
#include "engine/core/routine.h"

namespace game {

class AnimationsController;

engine::RoutineOf<bool> Played(engine::Ref<AnimationsController> animations);
engine::RoutineOf<bool> Played(engine::Ref<AnimationsController> animations, std::string_view animation, int track = 0);

}  // namespace game
