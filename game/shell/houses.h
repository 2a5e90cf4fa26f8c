#pragma once
// Each kind of pet has a house on the map, with a room in it that is a scene.

#include <algorithm>
#include <array>

#include "game/records/buildings.h"
#include "game/records/scenes.h"

namespace game {

struct House {
    MapObjectEnum building;
    RoomType room;
    Scenes scene;
};

inline constexpr std::array kHouses{House{MapObjectEnum::DogsRoom, RoomType::DogsRoom, Scenes::DogRoom},
                                    House{MapObjectEnum::CatsRoom, RoomType::CatsRoom, Scenes::CatRoom},
                                    House{MapObjectEnum::BunniesRoom, RoomType::BunniesRoom, Scenes::BunnyRoom}};

// HouseWith(&House::scene, Scenes::CatRoom).building; what belongs to no house counts to the dogs'.
template <class Part>
constexpr const House& HouseWith(Part House::*part, Part value) {
    const auto found = std::ranges::find(kHouses, value, part);
    return found == kHouses.end() ? kHouses.front() : *found;
}

}  // namespace game
