#pragma once
// A pet in the wardrobe's list, as old as it is and in its clothes. A tap calls it onto the podium. Only pets that can
// come are shown, and only the one that is there moves.

#include "game/records/identities.h"
#include "game/wallet/prepareablecontentelement.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class DressupCharacter;

class DressupPetSelectionButton : public PrepareableContentElement {
public:
    void PrepareContent() override;
    void ChoosePet();
    void ShowInList() const;  // scrolls there
    Breed GetBreed() const { return petBreed; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void SetSkin(DressupCharacter& pet);

    Breed petBreed = Breed::retriever;
    engine::Ref<engine::GameObject> chosenFrame;  // round the pet on the podium
    engine::Ref<engine::SkeletonAnimation> figure;
};

}  // namespace game
