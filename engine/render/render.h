#pragma once
// The app's side of drawing.
//
//     OpenPictures("build/content");     // sprites and fonts can be loaded from now on; needs no graphics context
//     StartRendering();                  // with an OpenGL ES 3 context (with stencil) current
//     each frame: RenderFrame(); then swap the buffers
//     StopRendering();                   // before the context goes
//
// Without StartRendering everything else works and RenderFrame does nothing: tests that look at nothing need no
// context.

#include <filesystem>
#include <functional>

#include "engine/render/spritefile.h"

namespace engine {

class DrawList;

void OpenPictures(const std::filesystem::path& contentFolder);

void StartRendering();
void StopRendering();

// Draws what all cameras see, then what is in screen space, into the current frame buffer of Screen's size.
void RenderFrame();

// Pictures smaller than the screen are enlarged: for machines that cannot draw as fast. 1: as large as the screen.
void SetPictureScale(float scale);
bool DrawsInSoftware();  // without a graphics card

// Only this instead, in pixels from the lower left corner: for a view that covers the game while none of its frames
// run.
void RenderAlone(const Color& background, const std::function<void(DrawList&)>& draw);

struct RenderStatistics {
    int drawCalls = 0, triangles = 0, renderers = 0;
    int solids = 0;                 // areas that save drawing what lies behind them
    double fillMilliseconds = 0;    // of the processor: sorting, building all meshes
    double submitMilliseconds = 0;  // and inside the graphics library
    std::size_t textureBytes = 0;
};
const RenderStatistics& LastFrame();

// What stands in the frame buffer: after RenderFrame, before the buffers are swapped.
Pixels ReadScreen();
void WritePng(const std::filesystem::path& file, const Pixels& pixels);  // throws std::runtime_error

}  // namespace engine
