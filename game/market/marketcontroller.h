#pragma once
// The raccoon's market in a room. While it is open the room and its camera belong to it: the pets wait out of sight,
// and the market's screen covers everything. What is bought there is delivered into the room as a present; on the way
// out the camera goes to it.
//
// It is also an activity: a pet that is dropped on the stall opens it.

#include <vector>

#include "engine/core/event.h"
#include "game/pets/actionwithobject.h"
#include "game/ui/hiddenobjects.h"

namespace engine {
class AudioSource;
}

namespace game {

class AnimationsController;
class DecorItemPurchasable;
class GiftItem;
class GiftPurchasedTracker;
class RaccoonMarketController;
class TweenAnimator;

class MarketController : public ActionWithObject {
public:
    static MarketController* Instance();  // the newest one of the scene; null without one
    static MarketController& The() { return Existing(Instance()); }
    static inline engine::AppEvent<> OnEnterAction;  // things that hide while it is open listen
    static inline engine::AppEvent<> OnExitAction;

    void PrepareMarket();  // opens it, unless another mode has the room
    void CloseMarket();

    const engine::Ref<GiftItem>& GetLastPurchasedItem() const { return lastPurchasedItem; }  // of this visit

    // For the tutorial.
    int GetMarketItemsCount() const { return static_cast<int>(allPurchasableItems.size()); }
    DecorItemPurchasable* GetCheapestAvailableItem() const;
    void DisableAllItems();
    void EnableAllItems();

    bool CanPetBeAssigned() override { return false; }
    void OnSnapPetToAction(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void ResetObjectMidAction(PetBehaviour&) override {}
    void ResetObject() override {}

private:
    // --- opening and closing, step by step ---------------------------------------------------------------------------
    void SetupMarket();
    void HandOver(DecorItemPurchasable& item);
    void MovePetsFromScene();
    void MovePetsToScene();
    void LetAssignedPetGo();
    engine::Routine Close();
    void LeaveMarket();
    engine::Routine ReturnCamera();

    void HideRaccoonIdleAnimation();  // it is at a window of the room
    void UnhideRaccoon();
    void PlayIdleAnimation();
    void PlayAnimation(const char* animation);

    engine::Vec3 zoomPos{0};     // of the camera, before the stall
    engine::Vec3 roomCamPos{0};  // and after the visit
    engine::Ref<engine::GameObject> marketUi;
    engine::Ref<AnimationsController> marketHatchAnimationsController;   // the stall
    std::vector<engine::Ref<engine::GameObject>> disableDuringMarket;    // buttons of the room
    std::vector<engine::Ref<DecorItemPurchasable>> allPurchasableItems;  // the cards, from top to bottom
    engine::Ref<TweenAnimator> marketFade;                               // step 0 covers the screen, 1 uncovers it
    engine::Ref<GiftItem> correspondingGiftBox;                          // in which the stall came; may be missing
    engine::Ref<RaccoonMarketController> raccoonMarketController;
    engine::Ref<GiftPurchasedTracker> giftPurchasedTracker;
    engine::Ref<engine::GameObject> petsHidePos;
    engine::Ref<engine::AudioSource> mainSoundtrackSource, marketSoundtrackSource;

    engine::Ref<GiftItem> lastPurchasedItem;
    HiddenObjects hiddenInterface;
    engine::RoutineSlot closing;
    bool canPlayRaccoonAnimation = true;
};

}  // namespace game
