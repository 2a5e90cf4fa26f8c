#pragma once
// A jack-in-the-box: a bunny waits while the crank turns, and is surprised all the same.

#include "game/activities/toys/toy.h"

namespace engine {
class AudioSource;
}

namespace game {

class JackInTheBoxController : public Toy {
public:
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    engine::Routine Play(engine::Ref<PetBehaviour> pet);
    void StayClosed();
    void StopCrankSound() const;

    engine::Vec2 jumpOutDelayBounds{2, 5};  // seconds, from and to
    engine::Ref<engine::AudioSource> jackInTheBoxAudioSource;
};

}  // namespace game
