#pragma once
// The cards of the pets in the shop: a cradle until the pet has hatched, then the pet as it is now. An owned pet
// answers a tap.

#include "engine/ui/pointerevent.h"
#include "game/records/identities.h"
#include "game/shell/monosingleton.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class PurchasedPetVisual : public engine::Component, public engine::PointerClickHandler {
public:
    void PrepareVisuals();

    void OnPointerClick(engine::PointerEvent&) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::SkeletonAnimation> pet;
    engine::Ref<engine::GameObject> cradle;
    Breed breed = Breed::retriever;
    bool hideIfNotBought = false;
};

class PurchasedPetsVisualsController : public MonoSingleton<PurchasedPetsVisualsController> {
public:
    void PrepareVisuals();  // of all cards in the scene; whenever the shop opens

    static void Operations(engine::OperationList& o);
};

}  // namespace game
