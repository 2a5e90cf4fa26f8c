// A full room must be sorted, built and handed to the graphics library in less than 1 ms with fewer than 60 draw calls:
// 600 pictures, 12 puppets of 60 triangles, an interface of 40 pictures and 40 texts. Compile the content first and
// start it from the project's folder.

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/asset.h"
#include "engine/core/input.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderloop.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/render/text.h"

namespace engine {
namespace {

constexpr const char* kPictures[] = {"objects/coin", "objects/gift", "rooms/dog/rug", "rooms/dog/window",
                                     "ui/btn-home"};

// Adds one picture 30 times at the same place; at two triangles each these are the 60 of a puppet.
class Puppet : public Renderer {
public:
    void Draw(DrawList& list) override {
        const Sprite& sprite = *Assets::Load<Sprite>("objects/coin");
        for (int i = 0; i < 30; ++i) list.Add({}, object().LocalToWorld(), sprite);
    }
};

class Overlay : public Renderer {
public:
    // Kept from frame to frame, one for each plate, so that Set meets the same text and style
    // again each time.
    std::vector<Text> labels = std::vector<Text>(40);
    void Draw(DrawList& list) override {
        const Sprite& plate = *Assets::Load<Sprite>("ui/button-normal");
        for (int i = 0; i < 40; ++i) {
            // Eight columns 150 apart and five rows 120 apart. The whole division comes first:
            // plate 17 stands in column 1 of row 2, at 150, 240. Plates of 140 by 100 leave gaps
            // between them.
            const Mat4 place = glm::translate(Mat4(1), Vec3(i % 8 * 150, i / 8 * 120, 0));
            list.Add({}, place, plate, {0, 0, 140, 100}, 100);
            Text& label = labels[static_cast<std::size_t>(i)];
            label.Set("Level " + std::to_string(i), {.size = 24, .outlineWidth = 0.1f}, {140, 100});
            label.Draw(list, {}, place);
        }
    }
};

void FillRoom() {
    Camera& camera = GameObject::Create("Camera").Add<Camera>();
    camera.object().SetPosition({0, 4.17f, -9.86f});
    camera.object().SetEuler({25, 0, 0});
    for (int i = 0; i < 600; ++i) {
        GameObject& thing = GameObject::Create("Thing");
        // Every tenth thing sorts as a group, which makes 60 groups among the 600.
        if (i % 10 == 0) thing.Add<SortingGroup>();
        GameObject& picture = GameObject::Create("Picture", &thing);
        // Twenty to a row, 30 rows, each 0.1 behind the one before: thing 45 is at x = 5 * 0.5 - 5
        // = -2.5 and z = -4 + 2 * 0.1 = -3.8.
        thing.SetPosition({i % 20 * 0.5f - 5, 0, -4 + i / 20 * 0.1f});
        // Neighbours get different pictures, so things next to each other do not simply repeat one
        // sprite.
        picture.Add<SpriteRenderer>().sprite = Assets::Load<Sprite>(kPictures[i % 5]);
    }
    for (int i = 0; i < 12; ++i) {
        GameObject& pet = GameObject::Create("Pet");
        pet.SetPosition({i - 6, 1, -3});
        pet.Add<Puppet>();
    }
    GameObject::Create("Interface").Add<Overlay>().screenSpace = true;
}

void FullRoom(benchmark::State& state) {
    Screen::Set(1280, 720, {0, 0, 1280, 720});
    // Must precede the start of the video system, which chooses its driver then. The attributes
    // below must likewise be set before the window and its context are made.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
    SDL_GLContext context = SDL_GL_CreateContext(window);
    OpenPictures("build/content");
    // Needs the context made above to be current, as SDL_GL_CreateContext leaves it.
    StartRendering();
    FillRoom();
    std::vector<double> fill, submit;
    for (auto _ : state) {
        RenderFrame();
        fill.push_back(LastFrame().fillMilliseconds);
        submit.push_back(LastFrame().submitMilliseconds);
        SDL_GL_SwapWindow(window);
    }
    // The quickest frame: what else runs on the machine, a software renderer's own threads too, does not count.
    state.counters["fill ms"] = *std::min_element(fill.begin(), fill.end());
    // Reading the smallest value needs at least one frame in the list; the fixed 200 iterations
    // see to that.
    state.counters["submit ms"] = *std::min_element(submit.begin(), submit.end());
    // Draw calls and triangles are those of the last frame alone; the room does not change between
    // frames.
    state.counters["draw calls"] = LastFrame().drawCalls;
    state.counters["triangles"] = LastFrame().triangles;
    World::Clear();
    Assets::Clear();
    // Objects and assets go first, then the renderer, and the context last of all, because
    // graphics resources can be given back only while it exists.
    StopRendering();
    AppStaticBase::ResetAll();
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
}
BENCHMARK(FullRoom)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace
}  // namespace engine
