/*
 * Waits frame by frame until a track entry ends, completes a cycle or is interrupted, then reports
 * whether it got through.
 */
#include "game/animation/played.h"

#include <memory>
#include <string>

#include "game/animation/animationscontroller.h"

namespace game {

engine::RoutineOf<bool> Played(engine::Ref<AnimationsController> animations) {
    if (!animations) co_return false;
    const engine::EntryRef entry = animations->GetCurrentTrackEntry();
    if (!entry) co_return false;
    // Shared with the handler, which may outlive this routine on the entry; a captured reference
    // to a local would dangle.
    const auto interrupted = std::make_shared<bool>(false);
    entry->onInterrupt.Add([interrupted](engine::TrackEntry&) { *interrupted = true; });
    while (animations && !*interrupted && !entry->HasEnded() && !entry->IsComplete()) co_await engine::NextFrame();
    // Checked again because the controller may have gone during the wait.
    co_return animations && !*interrupted && !entry->HasEnded();
}

engine::RoutineOf<bool> Played(engine::Ref<AnimationsController> animations, std::string_view animation, int track) {
    if (animations) animations->SetAnimation(std::string(animation), track);
    return Played(animations);
}

}  // namespace game
