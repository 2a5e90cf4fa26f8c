#pragma once
// The component types that must be created, started and stepped before or after others, first to last, each with its
// reason. All others have the order 0 and follow the scene files.

#include <array>

#include "engine/core/componenttype.h"

namespace game {

inline constexpr std::array kTypeOrder{
    engine::TypeOrder{"Pexoverse", -90},              // the player's switches and the play time, which all others read
    engine::TypeOrder{"DataHandler", -80},            // the stats: empty before
    engine::TypeOrder{"GameManager", -70},            // reads them
    engine::TypeOrder{"ScenesManagement", -60},       // where we are
    engine::TypeOrder{"SceneSelector", -50},          // tells the loader where to go ...
    engine::TypeOrder{"Loader", -40},                 // ... before it sets out
    engine::TypeOrder{"PlayerController", -30},       // what the player owns, which all others ask
    engine::TypeOrder{"TutorialController", -28},     // all others ask how far the player has got
    engine::TypeOrder{"StartScreenController", -27},  // whether play waits: nothing is shown behind its back
    engine::TypeOrder{"MapManager", -25},  // what walks on the map, and what waits for a house, reports to it
    engine::TypeOrder{"SanctuaryDataController", -20},  // loads what all of the garden begins with
    engine::TypeOrder{"GiftBoxController", -15},      // unwraps the bed in which a pet wakes up, the bowls it looks for
    engine::TypeOrder{"runner.LevelGenerator", -10},  // puts the dog at the start of the level ...
    engine::TypeOrder{"runner.MovementController", -9},   // ... from where it rides; its look and all others ask it
    engine::TypeOrder{"bubbleshooter.LevelManager", -8},  // makes the layout
    engine::TypeOrder{"jumper.CameraFollow", -5},         // what lies behind the level follows it in the same frame
    engine::TypeOrder{"findbunnies.LevelManager", -3},    // frames the part of the picture that its camera shows first
};

}  // namespace game
