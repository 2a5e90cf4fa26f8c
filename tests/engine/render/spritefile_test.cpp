/*
 * Writes page files and reads them back at full and half size, then cuts them short. Read
 * directly, a cut page has to throw; drawn on a screen, it has to leave the background visible.
 */
#include "engine/render/spritefile.h"

#include <cstdlib>

#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderloop.h"
#include "tests/engine/render/picturebook.h"

using namespace engine;

namespace {

TEST_F(PictureBook, LargePagesAreReadPieceByPiece) {
    const PageEntry page{.name = "large", .width = 900, .height = 500, .solidAreas = {}, .usedSquares = {}};
    Pixels drawn{page.width, page.height, std::vector<std::uint8_t>(4u * page.width * page.height, 255)};
    // The offset from the start tells the channel: every fourth byte is alpha and stays opaque.
    // The noise in the others reveals a piece that lands in the wrong place.
    for (std::uint8_t& value : drawn.rgba) value = (&value - drawn.rgba.data()) % 4 == 3 ? 255 : std::rand() % 256;
    const std::filesystem::path file = folder / "pages/large.page";
    WritePage(file, drawn.width, drawn.height, drawn.rgba);
    EXPECT_EQ(ReadPage(folder, page).rgba, drawn.rgba);
    EXPECT_EQ(ReadPage(folder, page, 1).rgba, Halve(drawn).rgba);

    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    EXPECT_THROW(ReadPage(folder, page), std::runtime_error);
}

// Not what stood there before in the memory that pages share.
TEST_F(PictureBook, PicturesOfADamagedPageStayInvisible) {
    OpenScreen();
    GameObject& camera = GameObject::Create("Camera");
    camera.tag = "MainCamera";
    camera.SetPosition({0, 0, -10});
    camera.Add<Camera>().background = {0, 0, 1, 1};
    Show("disc", {0, 0, 0});
    Frame();
    // Proves that the disc covers this point, or the last check would also pass if nothing were
    // ever drawn.
    EXPECT_NE(PixelAt({0, 0, 0}), Rgba8(0, 0, 255, 255));

    std::filesystem::resize_file(folder / "pages/shapes.page", 100);
    RenderLoop::Get().gpu->textures.ForgetPages();  // they are read again
    Frame();
    EXPECT_EQ(PixelAt({0, 0, 0}), Rgba8(0, 0, 255, 255));
}

}  // namespace
