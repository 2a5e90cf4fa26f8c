/*
 * Leads the player through the first jump. Input is locked by PrepareForTutorialLevel, and
 * EnableHints darkens the scene and gives input back with the hand once the fade is done.
 * DisableHints clears it all away.
 */
#include "game/minigames/jumper/tutorialmanager.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/jumper/levelmanager.h"

namespace game::jumper {

namespace {
constexpr float kShadeTime = 0.15f;  // seconds
}

void TutorialManager::Created() {
    MonoSingleton::Created();
    // The hand and the shade stay hidden until EnableHints.
    HideHints();
}

void TutorialManager::PrepareForTutorialLevel() {
    LevelManager::The().SetInputAllowed(false);
}

void TutorialManager::EnableHints() {
    spawnedParticles = &hintParticlePrefab->Instantiate(bunnyTransform.Get());
    fadeSr->object().SetActive(true);
    // Starts from clear, so that the fade runs its whole way up to fadeAlpha.
    fadeSr->color.a = 0;
    engine::tween::Fade(*fadeSr, fadeAlpha, kShadeTime).OnComplete([this] {
        LevelManager::The().SetInputAllowed(true);
        hintHand->SetActive(true);
    });
}

void TutorialManager::HideHints() {
    hintHand->SetActive(false);
    fadeSr->object().SetActive(false);
}

void TutorialManager::DisableHints() {
    HideHints();
    // There are no particles if the hints were never shown.
    if (spawnedParticles) spawnedParticles->Destroy();
}

void TutorialManager::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("hintHand", hintHand);
    f("hintParticlePrefab", hintParticlePrefab);
    f("fadeSr", fadeSr);
    f("bunnyTransform", bunnyTransform);
    f("fadeAlpha", fadeAlpha);
}

}  // namespace game::jumper
