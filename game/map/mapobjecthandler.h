#pragma once
// A house or ride of the map, from the empty plot to the finished building:
//
//   for sale   the plot with its sign; a tap offers it
//   building   bought; the timer runs, also while the game is closed. A tap offers to shorten it for a film
//   ready      the time is up; a tap on the sign (or the plot) finishes it
//   built
//
// Time left and state stand in the player's record, which is asked at the start.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/decor/decoritem.h"
#include "game/records/buildings.h"

namespace engine {
class Image;
class ParticleSystem;
}  // namespace engine

namespace game {

class AnimationsController;
class AnimationsControllerUI;
class DecoratableSkin;
class MapObjectPurchasableInfoSO;
class RoomPurchasable;
class SkipTimePopup;
class TimerDisplay;

class MapObjectHandler : public engine::Component, public ThemedThing {
public:
    MapObjectEnum GetMapObject() const { return mapObject; }
    bool IsMapObjectBuilt() const;
    bool IsBuiltByDefault() const { return builtByDefault; }
    bool IsWaiting() const;  // for the player who comes to the map, to be bought or opened
    int GetPetsNeededToUnlock() const;
    void SetTheme(Theme theme) override { activeTheme = theme; }

    void ReduceBuildTime(float seconds);  // while it is being built
    void DebugBuildMapObject();           // buys it for nothing

    // --- what the player taps ----------------------------------------------------------------------------------------
    void LockedMapObjectButtonClicked();  // the plot
    void TryToPurchaseMapObject();        // "buy", in the pop-up
    void OnSuccessfulBuy();               // also at every start of the map, for what was bought before
    void OnBuildMapObjectButtonClicked();

    void Created() override;
    void Started() override;  // overrides set the build time first
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    using Infos = std::vector<engine::Ref<MapObjectPurchasableInfoSO>>;
    void SetBuildTime(const Infos& infos);
    virtual void TrySettingTimer();                  // it is not built yet
    virtual void ShowMapObject(bool useTransition);  // it is built, with a transition just now

    engine::Ref<AnimationsController> objectAnimController;
    engine::Ref<engine::GameObject> sparkleParticles;

private:
    bool CanBeBought() const;  // now, and with the player's coins
    bool IsBought() const;
    bool IsBuilding() const;
    float SavedTimeLeft() const;  // when the map starts
    void PassTime(float seconds);
    void CheckIfFinishedBuilding();
    void EnableBuildingButton();
    void UpdateTimers();
    void ShowHintHand();
    void Finish();
    template <class Site>
    void StartConstruction(const std::vector<engine::Ref<Site>>& sites);
    void OfferToSkipTime();
    void ReduceBuildTimeForAd();

    engine::Ref<RoomPurchasable> mapObjectPurchasable;  // none if it is built by default
    engine::Ref<engine::GameObject> unlockHintHand;     // may be missing; shown while it can be bought
    bool builtByDefault = false;
    std::vector<engine::Ref<AnimationsController>> constructionAnimControllers;
    std::vector<engine::Ref<AnimationsControllerUI>> panelConstructionAnimControllers;  // in the skip pop-up
    engine::Ref<engine::GameObject> constructionGO;  // all that stands there until it is built
    engine::Ref<engine::GameObject> buyPopup, timerCanvas, mapObjectBuildingButton;
    engine::Ref<engine::ParticleSystem> transitionParticles;
    engine::Ref<TimerDisplay> timer;  // at the site
    engine::Ref<SkipTimePopup> skipTimePopup;
    engine::Ref<engine::GameObject> skipSiteAfter;  // there, if the film does not finish it
    engine::Ref<engine::Image> skipPictureAfter;    // there, if it does
    engine::Ref<engine::Image> picture;             // of the finished building
    float timeReduceForAd = 28800;                  // seconds
    MapObjectEnum mapObject = MapObjectEnum::DogsRoom;
    engine::Ref<DecoratableSkin> decoratableSkin;  // may be missing

    float buildTime = 0, buildTimeLeft = 0;  // seconds; the latter may fall below 0
    Theme activeTheme = Theme::Default;
    engine::Vec3 buildingButtonScale{1};
};

}  // namespace game
