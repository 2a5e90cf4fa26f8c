#pragma once
// A few drawn shapes, compiled like the game's pictures, and a screen of 1280 x 720 to show them on.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <functional>

#include "engine/core/gameobject.h"
#include "engine/render/drawlist.h"
#include "engine/render/render.h"
#include "engine/render/spriterenderer.h"

struct SDL_Window;

// Pictures of 100 pixels (one unit): square, disc, star, ring, arrow (points right), panel (with borders), stripes.
class PictureBook : public testing::Test {
protected:
    PictureBook();
    ~PictureBook() override;

    // Opens a graphics context; the test fails on a machine that has none at all.
    void OpenScreen();

    engine::SpriteRenderer& Show(const char* picture, engine::Vec3 position, engine::GameObject* parent = nullptr);
    void Frame(double seconds = 1.0 / 60);
    engine::Rgba8 PixelAt(engine::Vec3 worldPoint);  // as the main camera shows it

    std::filesystem::path folder;

private:
    SDL_Window* window = nullptr;
    void* context = nullptr;
    engine::Pixels screen;
};
