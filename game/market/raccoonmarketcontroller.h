#pragma once
// The raccoon behind the counter. It turns its head with the list that is scrolled, changes its outfit with the tabs,
// and hands over what is sold in a small present that looks like the one that will be delivered.
//
// Track 0 is its body, track 7 its outfit. A sale lasts until its animation ends or another tab is opened; the counter
// of presents on the way out grows once for each thing sold, whatever happens to the animation.

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/tween/tween.h"

namespace engine {
class ScrollRect;
class Scrollbar;
}  // namespace engine

namespace game {

class AnimationsController;
class GiftBoxVisual;
class GiftPurchasedTracker;

ENGINE_ENUM(MarketPurchasableCategory, Items, Consumables)

class RaccoonMarketController : public engine::Component {
public:
    void PlayAppearAnimation(MarketPurchasableCategory category);
    void SetOutfitAnimation(MarketPurchasableCategory category);
    void PlayItemPurchaseAnimation(const GiftBoxVisual* delivered);  // null: any present
    void PlayConsumablesPurchaseAnimation();
    void Greet();  // tapped
    bool IsPurchaseAnimationPlaying() const { return sale != Sale::None; }

    void SetMarketScrollRect(const engine::Ref<engine::ScrollRect>& list) { currentMarketScrollRect = list; }

    void Started() override;
    void Update() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    enum class Sale { None, Present, Confetti };

    // --- turning with the list ---------------------------------------------------------------------------------------
    void FollowList();
    void FollowScrollBar();
    void Turn(const char* animation);
    float GetAnimationSpeed(float velocity) const;
    void SetIdleAnimationIfNeeded();

    void SetIdleAnimation();
    engine::Routine Appear();
    engine::Routine ChangeOutfit();
    void WearOutfit();
    engine::Routine Sell(const char* animation);
    void EndSale();
    void PrepareGiftBox(const GiftBoxVisual* delivered);
    void ShowGiftBoxInFront(bool inFront);
    void PutGiftBoxAway();
    void CountSale();
    float ContentHeight() const;  // where the list's content stands, in the world

    engine::Ref<engine::ScrollRect> currentMarketScrollRect;
    engine::Ref<engine::Scrollbar> scrollBar;
    engine::Ref<AnimationsController> raccoonAnimationsController;
    float rotationSpeed = 0.001f;                      // speed of the animation for one unit of the list's speed
    float rotationAnimationScrollThreshold = 40;       // of the list, canvas units per second
    float rotationAnimationScrollBarThreshold = 0.2f;  // of the content, world units per second
    int animationFullSpeedDuration = 20;               // percent of a turn before it follows the list's speed
    engine::Ref<GiftBoxVisual> giftBoxVisual;          // in its hand
    std::string giftBoxBone = "item";
    engine::Ref<GiftPurchasedTracker> giftPurchasedTracker;

    MarketPurchasableCategory currentCategory = MarketPurchasableCategory::Items;
    engine::RoutineSlot act;  // it appears, changes or sells, and doesn't look at the list
    Sale sale = Sale::None;
    bool isTurned = false;  // with the list
    bool giftBoxFollowsHand = false;
    float previousScrollbarValue = 0;
    float transitionToIdleAnimationTimer = 0, scrollBarStationaryTimer = 0;  // seconds
    engine::Tween giftBoxTween;
};

}  // namespace game
