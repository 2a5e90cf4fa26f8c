#pragma once
// Film strips: compiled puppets as the game poses them, drawn without a screen. For looking at motions.

#include <filesystem>
#include <string>
#include <vector>

namespace content {

struct Strip {
    std::string rig, skin;  // no skin: the first one; "all": a row for each; "retrieverAdult+Hat-1": one over the other
    std::vector<std::string> animations;  // a row each; "adult00idle1+02emotionLaugh" plays both
    int frames = 8;
    int across = 10;                                       // frames in a row of the picture
    double from = 0, to = 0;                               // seconds; to 0: the end of the first animation of the row
    double scale = 1;                                      // 1: 100 pixels for a unit
    double left = 1.5, right = 1.5, up = 2.4, down = 0.3;  // the window around the origin, in units
    std::filesystem::path picture = "strip.png";
};

// What a compiled puppet has: animations with their length and events, skins, bones.
void ListRig(const std::filesystem::path& out, const std::string& rig);

void DrawStrip(const std::filesystem::path& out, const Strip& strip);

}  // namespace content
