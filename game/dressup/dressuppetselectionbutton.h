#pragma once
// The portrait of a pet in the wardrobe. A tap calls it onto the podium. Only pets that can come are shown.

#include "game/economy/prepareablecontentelement.h"
#include "game/pets/identities.h"

namespace game {

class DressupPetSelectionButton : public PrepareableContentElement {
public:
    void PrepareContent() override;
    void ChoosePet();
    Breed GetBreed() const { return petBreed; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    Breed petBreed = Breed::retriever;
    engine::Ref<engine::GameObject> chosenFrame;  // round the pet on the podium
};

}  // namespace game
