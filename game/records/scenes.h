#pragma once
// The scenes of the game and the groups they form. Names are saved and are parts of record keys, values are stored in
// records: change neither.

#include <array>

#include "engine/core/enum.h"

namespace game {

// A scene is loaded by the name of its value. OddOneOut and MainMapOld have no content any more.
ENGINE_ENUM(Scenes, Pexoverse_Intro = 0, DogRoom = 1, Match2 = 2, Runner = 3, OddOneOut = 4, FindMissingObjects = 5,
            BubbleShooter = 6, MainMapOld = 7, CatRoom = 8, SceneSelection = 9, MainMap = 10, Jumper = 11,
            BunnyRoom = 12, FindBunnies = 13, Sanctuary = 14)

inline constexpr std::array kRooms{Scenes::DogRoom, Scenes::CatRoom, Scenes::BunnyRoom};
inline constexpr std::array kRoomsAndMap{Scenes::DogRoom, Scenes::CatRoom, Scenes::BunnyRoom, Scenes::MainMap};
inline constexpr std::array kHomeScenes{Scenes::DogRoom, Scenes::CatRoom, Scenes::BunnyRoom, Scenes::MainMap,
                                        Scenes::Sanctuary};
inline constexpr std::array kMiniGames{Scenes::Jumper,        Scenes::Match2,      Scenes::Runner,
                                       Scenes::BubbleShooter, Scenes::FindBunnies, Scenes::FindMissingObjects};

}  // namespace game
