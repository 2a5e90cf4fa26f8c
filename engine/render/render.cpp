/*
 * Forwards the app's calls to the one RenderLoop and writes pictures to PNG files. The loop holds
 * the Gpu only between StartRendering and StopRendering, so the functions here that reach for it
 * check for null first. ReadScreen hands its Pixels to the caller, who can pass them on to
 * WritePng.
 */
#include "engine/render/render.h"

#include <SDL_image.h>

#include <stdexcept>

#include "engine/core/asset.h"
#include "engine/core/input.h"
#include "engine/render/glyphsheet.h"
#include "engine/render/gpu.h"
#include "engine/render/pages.h"
#include "engine/render/renderloop.h"
#include "engine/render/sprite.h"
#include "engine/render/text.h"

namespace engine {

void OpenPictures(const std::filesystem::path& contentFolder) {
    Pages::Open(contentFolder);
    Assets::AddLoader(Sprite::kKind, Pages::LoadSprite);
    Assets::AddLoader(Font::kKind, GlyphSheet::LoadFont);
}

void StartRendering() {
    RenderLoop::Get().Start();
}
void StopRendering() {
    RenderLoop::Get().Stop();
}
void SetPictureScale(float scale) {
    RenderLoop::Get().scale = scale;
}
bool DrawsInSoftware() {
    const Gpu* gpu = RenderLoop::Get().gpu.get();
    // Answers false as long as rendering has not started.
    return gpu && gpu->DrawsInSoftware();
}
void RenderFrame() {
    RenderLoop::Get().RenderFrame();
}
void RenderAlone(const Color& background, const std::function<void(DrawList&)>& draw) {
    RenderLoop::Get().RenderAlone(background, draw);
}
const RenderStatistics& LastFrame() {
    return RenderLoop::Get().statistics;
}

Pixels ReadScreen() {
    const RenderLoop& loop = RenderLoop::Get();
    // Without a Gpu the result is empty Pixels, which WritePng refuses.
    return loop.gpu ? loop.gpu->ReadScreen(Screen::Width(), Screen::Height()) : Pixels{};
}

void WritePng(const std::filesystem::path& file, const Pixels& pixels) {
    if (pixels.rgba.empty()) throw std::runtime_error("there is no picture for " + file.string());
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    auto* data = const_cast<std::uint8_t*>(pixels.rgba.data());  // only read
    // The surface borrows the pixels instead of copying them, so they must outlive it. A row takes
    // width * 4 bytes: 100 pixels are 400 bytes.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(data, pixels.width, pixels.height, 32, pixels.width * 4,
                                                              SDL_PIXELFORMAT_RGBA32);
    const bool written = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    // Freed before the throw below, so that a failure leaks nothing; SDL accepts null here.
    SDL_FreeSurface(surface);
    if (!written) throw std::runtime_error("cannot write " + file.string() + ": " + SDL_GetError());
}

}  // namespace engine
