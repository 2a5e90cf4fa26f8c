#pragma once
// Drawings: SVG files that become pictures of pixels, in the colours of a skin.

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace content {

// Class of a shape -> colour, "none", or the name of another class.
using Colours = std::map<std::string, std::string>;

// The drawing with every class replaced by its colour. A class without one is not drawn.
std::string Painted(const std::string& svg, const Colours& colours);

// Only the group with this id, at its place in the drawing; and the drawing without it. Throws if there is none.
std::string OnlyGroup(const std::string& svg, const std::string& id);
std::string WithoutGroup(const std::string& svg, const std::string& id);

struct Raster {
    int width = 0, height = 0;       // without transparent margins
    std::vector<std::uint8_t> rgba;  // straight alpha, top row first
    int left = 0, top = 0;           // of the pixels within the whole picture
    int fullWidth = 0, fullHeight = 0;
    double originX = 0, originY = 0;  // the drawing's (0, 0) in the whole picture, in pixels from its upper left corner
};

// `scale` pixels for one of the drawing. Shapes that reach over the drawing's edge are cut there, unless `loose`.
Raster Rasterise(const std::string& svg, double scale, bool loose = false);

}  // namespace content
