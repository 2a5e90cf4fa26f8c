/*
 * Keeps a picture's pixels in main memory, multiplied by their alpha, and notes the range of rows
 * that changed. Writing widens that range; TextureMemory sends it when the texture is next drawn
 * and then empties it.
 */
#include "engine/render/texture.h"

#include <algorithm>

#include "engine/render/renderloop.h"

namespace engine {

namespace {
std::uint8_t Times(int a, int b) {
    // Adding 127 rounds to the nearest: 100 * 99 / 255 is 38.8 and gives 39.
    return static_cast<std::uint8_t>((a * b + 127) / 255);
}
Rgba8 Premultiplied(Rgba8 c) {
    return {Times(c.r, c.a), Times(c.g, c.a), Times(c.b, c.a), c.a};
}
}  // namespace

Texture::Texture(int width, int height, bool smooth) : width(width), height(height), smooth(smooth) {}

Texture::Texture(int width, int height, int page, InSharedMemory)
    : width(width), height(height), shared(true), page(page) {}

Texture::~Texture() {
    if (place >= 0) RenderLoop::Forget(*this);
}

void Texture::Write(int x, int y, Rgba8 premultiplied) {
    // Pixels outside are ignored, so SetColumn may be given more than the height.
    if (x < 0 || y < 0 || x >= width || y >= height) return;
    if (pixels.empty())
        pixels.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), Rgba8{0, 0, 0, 0});
    pixels[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) + static_cast<std::size_t>(x)] = premultiplied;
    // Equal bounds mean that nothing is waiting. Without this start, row 0 would always be in the
    // range.
    if (dirtyTop == dirtyBottom) dirtyTop = y, dirtyBottom = y + 1;
    dirtyTop = std::min(dirtyTop, y);
    dirtyBottom = std::max(dirtyBottom, y + 1);
}

void Texture::SetPixel(int x, int y, Rgba8 color) {
    Write(x, y, Premultiplied(color));
}

void Texture::SetColumn(int x, std::span<const Rgba8> topToBottom) {
    for (std::size_t y = 0; y < topToBottom.size(); ++y) SetPixel(x, static_cast<int>(y), topToBottom[y]);
}

void Texture::Fill(Rgba8 color) {
    pixels.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), Premultiplied(color));
    dirtyTop = 0, dirtyBottom = height;
}

Color Texture::AverageColor() const {
    double red = 0, green = 0, blue = 0, alpha = 0;
    for (Rgba8 pixel : pixels) red += pixel.r, green += pixel.g, blue += pixel.b, alpha += pixel.a;
    // Dividing by the alpha sum undoes the premultiplying and weights the pixels at once. Nothing
    // written, or all transparent, gives black.
    if (alpha == 0) return {0, 0, 0, 1};
    return {static_cast<float>(red / alpha), static_cast<float>(green / alpha), static_cast<float>(blue / alpha), 1};
}

}  // namespace engine
