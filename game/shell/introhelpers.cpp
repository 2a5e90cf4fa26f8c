/*
 * Picks the scene for the loader, shrinks a figure on upright screens and starts the intro's clip.
 * The three components do not touch one another. The choice of scene is only written into the
 * Loader, which reads it a frame after its own Created.
 */
#include "game/shell/introhelpers.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/records/scenes.h"
#include "game/shell/loader.h"

namespace game {

namespace {
// A saved name must be a value of Scenes, be among kHomeScenes and have a scene in the world.
bool CanStartIn(const std::string& name) {
    const auto scene = engine::FromString<Scenes>(name);
    return scene && std::ranges::find(kHomeScenes, *scene) != kHomeScenes.end() && engine::World::HasScene(name);
}
}  // namespace

void SceneSelector::Created() {
    // A scene from the options skips these checks and leaves the saved one as it is.
    if (const std::string& wanted = engine::App::Get().Options().scene; !wanted.empty()) {
        loader->sceneToLoad = wanted;
        loader->skipsIntro = true;
        return;
    }
    const std::string home = engine::ToString(Scenes::DogRoom);
    std::string last = SavedStats::GetStringStat(saved::kLastScene, home);
    if (!CanStartIn(last)) {
        engine::LogError(
            engine::Format("The game cannot start in '{}', where it was left: it starts in {}", last, home));
        // Replacing the saved name keeps the same error from coming back at the next launch.
        SavedStats::SetStringStat(saved::kLastScene, home);
        last = home;
    }
    loader->sceneToLoad = last;
}

void SceneSelector::Fields(engine::FieldList& f) {
    f("loader", loader);
}

void OrientationFix::Started() {
    if (!figure || engine::Screen::Height() <= engine::Screen::Width()) return;
    figure->SetLocalScale({0.3f, 0.3f, figure->LocalScale().z});
}

void OrientationFix::Fields(engine::FieldList& f) {
    f("figure", figure);
}

void IntroSoundController::Started() {
    audioPlayer->clip = intro;
    audioPlayer->Play();
}

void IntroSoundController::Fields(engine::FieldList& f) {
    f("audioPlayer", audioPlayer);
    f("intro", intro);
}

}  // namespace game
