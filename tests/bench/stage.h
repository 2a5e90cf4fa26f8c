/*
 * Lets a test write a scene as JSON into a temporary folder named after the process, load it and
 * step a headless app through it at 60 frames a second. The constructor registers the component
 * types, which has to happen before Load reads a scene that names them. The destructor fails the
 * test if errors were logged since then and deletes the folder.
 */
#pragma once
// Runs the game's frames without a screen, with a scene that the test writes as scene files are written.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/navigation/types.h"
#include "engine/physics/types.h"
#include "engine/render/types.h"
#include "engine/skeleton/types.h"
#include "engine/ui/types.h"
#include "game/types.h"

namespace game {

class TestStage : public testing::Test {
protected:
    TestStage() {
        engine::AddRenderTypes();
        engine::AddPhysicsTypes();
        engine::AddNavigationTypes();
        engine::AddSkeletonTypes();
        engine::AddUiTypes();
        AddAnimationTypes();
        game::AddUiTypes();
        AddHudTypes();
        AddRoomTypes();
        AddShellTypes();
        AddTouchTypes();
        engine::TakeLoggedErrors();  // there are no pictures here
    }
    ~TestStage() override {
        EXPECT_EQ(engine::TakeLoggedErrors(), std::vector<std::string>{});
        std::filesystem::remove_all(folder);
    }

    // `objects`: the list of a scene part.
    void Load(const std::string& objects, const std::string& scene = "Stage") {
        std::filesystem::create_directories(folder / "scenes" / scene);
        std::ofstream(folder / "scenes" / scene / "part.json") << "{\"objects\": [" << objects << "]}";
        // A failed ASSERT leaves only Load; the test that called it goes on.
        ASSERT_TRUE(engine::World::LoadScene(scene));
        Frames(2);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) app.Frame(1.0 / 60);
    }
    // Adding 0.5 rounds to the nearest frame, so 0.1 s is 6 frames even if the product falls just
    // short.
    void Seconds(double seconds) { Frames(static_cast<int>(seconds * 60 + 0.5)); }

    template <class T>
    static T& Find(const std::string& path) {
        return *engine::World::Find(path)->Get<T>();
    }

    // Has to stay above app, whose initializer uses it: members are built in the order of their
    // declaration.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("stage-" + std::to_string(::getpid()));
    engine::App app{{.headless = true, .graphics = false, .dataDir = folder / "data", .content = folder}};
};

}  // namespace game
