#pragma once
// An arch of brushes that massages cats, standing or on their backs.

#include "game/activities/toys/toy.h"

namespace game {

class MassagerController : public Toy {
public:
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;  // drawn anew each time
    void ExecuteActionSequence(PetBehaviour& pet) override;
    void Fields(engine::FieldList& f) override;

protected:
    void ResetObject() override;

private:
    void SwitchSound() const;
    void StopSound() const;

    std::vector<engine::Ref<engine::GameObject>> enterPositions;  // one for each massage
    engine::Vec3 childOffset{0, 0.9864f, 0.8268f};  // of children at the first position, as it lies in its parent
    int indexUsed = 0;
};

}  // namespace game
