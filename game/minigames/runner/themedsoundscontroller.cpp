/*
 * Follows the dog's distance and crossfades the sounds when it reaches a theme with another
 * folder. Sources are not started or stopped here: only their volumes move, and the reverb zone is
 * switched at once.
 */
#include "game/minigames/runner/themedsoundscontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/audio/reverbzone.h"
#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

void ThemedSoundsController::Update() {
    const std::string& folder = LevelGenerator::The().GetTheme(MovementController::The().GetDistanceTravelled()).folder;
    const auto reached = std::ranges::find(sounds, folder, &ThemedSound::folder);
    // A folder without an entry leaves the old sounds on. As current points into sounds, that list
    // must not change its size during the run.
    if (reached == sounds.end() || current == &*reached) return;
    if (current) Fade(*current, 0, transitionDuration);
    current = &*reached;
    Fade(*current, 1, transitionDuration);
    reverbZone->SetEnabled(current->enableReverb);
}

void ThemedSoundsController::Fade(const ThemedSound& sound, float volume, float seconds) {
    for (const auto& source : sound.sources) {
        // Cancelling first keeps two fades from pulling at one source. The new one sets out from
        // the volume reached so far, so a change halfway makes no jump.
        engine::tween::Cancel(source);
        engine::tween::Value(source, source->volume, volume, seconds,
                             [source](float value) { source->volume = value; });
    }
}

void ThemedSoundsController::ThemedSound::Fields(engine::FieldList& f) {
    f("folder", folder);
    f("sources", sources);
    f("enableReverb", enableReverb);
}

void ThemedSoundsController::Fields(engine::FieldList& f) {
    f("sounds", sounds);
    f("reverbZone", reverbZone);
    f("transitionDuration", transitionDuration);
}

}  // namespace game::runner
