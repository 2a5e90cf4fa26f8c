#pragma once
// The tub. A pet that the player sent waits for the sponge; without it the bath goes on by itself after a while. A pet
// that came by itself is washed at once.

#include "game/pets/actionwithobject.h"

namespace engine {
class AudioSource;
class Collider;
class ParticleSystem;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class AnimationsController;
class BathSponge;
class RoomPetBehaviour;

class BathController : public ActionWithObject {
public:
    bool CanPetBeLifted() const override;  // not while the sponge is there
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Bathe(engine::Ref<RoomPetBehaviour> pet);
    void ReleasePet(PetBehaviour& pet);
    void ShowSponge(bool show);
    bool IsSpongeUsed() const;
    static void WashDirtOff(RoomPetBehaviour& pet);

    engine::Ref<engine::GameObject> parent;
    engine::Ref<AnimationsController> animationsController;
    engine::Ref<engine::Collider> clickCollider;
    engine::Ref<engine::SkeletonAnimation> bathRenderer;  // the pet hangs on its bone "placeholder"
    engine::Ref<BathSponge> bathSponge;
    engine::Ref<engine::AudioSource> audioSource;
    engine::Ref<engine::ParticleSystem> bubblesParticleSystem;

    engine::Ref<RoomPetBehaviour> petInWater;
    bool isFoamy = false;
};

}  // namespace game
