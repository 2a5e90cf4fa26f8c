#pragma once
// The small vocabulary by which records, activities and animation names speak of pets.
// Numbers are stored in records and names are parts of saved keys, skins and animations: change neither.

#include "engine/core/enum.h"

namespace game {

using engine::ToString;

ENGINE_ENUM(Breed, retriever, dalmatian, bernese, pomeranian, orangeCat, calicoCat, blackCat, whiteCat, cockapoo,
            siameseCat, greyBunny, blackBunny, whiteBunny, pinkBunny, purpleBunny, rainbowCorgi, galaxyCat,
            glitterBunny, portoDog, moodiCat, multiBunny, huskyDog, easterBunny, poodleDog, bengalCat, californianBunny)

ENGINE_ENUM(Stage, Baby, Child, Adult)  // a baby is an unhatched egg in its cradle
ENGINE_ENUM(Species, dog, cat, bunny)
ENGINE_ENUM(Feeling, Happy, Sad)
ENGINE_ENUM(Facing, Left, Right, None)  // None leaves the facing as it is

// Where an activity leaves a pet when it hands it back.
ENGINE_ENUM(OnActionFinishState, AdjustToNavMesh, OffsetOnNavMesh, RandomizeWalk)

}  // namespace game
