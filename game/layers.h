#pragma once
// The layers and tags that objects of scenes and prefabs may have: a new one is entered here, so that a misspelt one is
// found when the file is read.

#include <string_view>

namespace game {

inline constexpr std::string_view kLayers[] = {"BoxInside", "DecorPointers", "Ground",   "Kitchen",
                                               "OpenToys",  "Platform",      "Triggers", "UI"};
inline constexpr std::string_view kTags[] = {"Area Collider",
                                             "Ball",
                                             "Bone",
                                             "BubbleShooterBigBallPowerUp",
                                             "Dog",
                                             "Ground",
                                             "GroundObstacles",
                                             "Highlighter",
                                             "MainCamera",
                                             "Obstacles",
                                             "Platform",
                                             "Player"};

}  // namespace game
