/*
 * Gives benchmarks a table of eleven scenes to pick from by index, and a function that hands a
 * running game all pets and buildings after its first second.
 */
#pragma once
// Where a player plays, and one who has everything.

#include "tests/game/map/map.h"

// A benchmark's argument is a position in this table: 3 is MainMap.
inline constexpr game::Scenes kPlaces[] = {
    game::Scenes::DogRoom,       game::Scenes::CatRoom, game::Scenes::BunnyRoom,  game::Scenes::MainMap,
    game::Scenes::Sanctuary,     game::Scenes::Match2,  game::Scenes::Runner,     game::Scenes::FindMissingObjects,
    game::Scenes::BubbleShooter, game::Scenes::Jumper,  game::Scenes::FindBunnies};

inline void GiveAll(Bench& play) {
    play.Run(1s);
    GiveAllPets();
    GiveAllBuildings();
}
