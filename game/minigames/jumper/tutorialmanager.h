#pragma once
// The first jump of all: nothing can be tapped until a hand shows how.

#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
class SpriteRenderer;
}  // namespace engine

namespace game::jumper {

class TutorialManager : public MonoSingleton<TutorialManager> {
public:
    void PrepareForTutorialLevel();
    void EnableHints();   // the platform to jump on is there
    void DisableHints();  // the player has jumped

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void HideHints();

    engine::Ref<engine::GameObject> hintHand;
    engine::Ref<engine::Prefab> hintParticlePrefab;
    engine::Ref<engine::SpriteRenderer> fadeSr;  // darkens what lies behind
    engine::Ref<engine::GameObject> bunnyTransform;
    float fadeAlpha = 0.5f;
    engine::Ref<engine::GameObject> spawnedParticles;
};

}  // namespace game::jumper
