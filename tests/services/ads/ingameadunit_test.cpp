// Ads on things of the scene, while the game goes on.

#include "services/ads/ingameadunit.h"

#include "engine/core/gameobject.h"
#include "engine/physics/collider.h"
#include "services/ads/ingameadunitclickhandler.h"
#include "services/types.h"
#include "tests/services/ads/services.h"

using namespace services;
using engine::GameObject;

namespace {

// Draws on every surface that asks.
struct Painter final : AdService {
    Painter() : AdService(42) {}
    void Init() override { state = State::Enabled; }
    bool LoadAd(AdData& ad, const AdPreferences&) override {
        // Ready within the call, so Start leaves an ad waiting for the first board.
        ad.SetLoaded();
        return true;
    }
    bool ShowInGameAd(AdData&, InGameAdUnit& unit) override {
        // Tells the unit who draws on it; returning true alone would not give it a service.
        unit.SetShowing(*this);
        return true;
    }
};

TEST_F(Services, ABoardInTheSceneShowsAnAdAndPassesOnTaps) {
    // The network must be registered before Start reads the configuration that names number 42.
    AdServices::Register(std::make_unique<Painter>());
    Start(R"({"settings": {"ads_enabled": true}, "ad_networks": [{"ad_network_id": 42, "settings": {"enabled": true}}],
      "ads": [{"keyword": "in_game", "ad": [{"ad_network_id": 42, "enabled": true, "key": "a", "type": "in_game"}]}]})");
    AddServiceTypes();
    GameObject& object = GameObject::Create("Board");
    auto& board = object.Add<InGameAdUnit>();
    // No frame has run since the board was added, so it must have asked for its ad while being
    // added.
    EXPECT_EQ(board.CurrentState(), InGameAdUnit::State::ShowingAd);
    EXPECT_FALSE(AdServices::IsShowing()) << "the game goes on";

    // Added after the board, yet SetHandleClick(false) below must still find and disable it: a
    // surface that takes no taps should not catch them.
    auto& surface = object.Add<engine::BoxCollider>();
    auto& taps = object.Add<InGameAdUnitClickHandler>();
    int count = 0;
    board.onInteract.Add([&](InGameAdUnit&) { ++count; });
    engine::PointerEvent tap;
    // Called directly, so the path from the tap to onInteract is tested without a camera or a
    // pointer.
    taps.OnPointerClick(tap);
    EXPECT_EQ(count, 1);
    board.SetHandleClick(false);
    EXPECT_FALSE(surface.IsEnabled());

    // The board must take itself off the list while being destroyed, with no frame in between to
    // tidy up.
    object.DestroyNow();
    EXPECT_TRUE(AdServices::GetInGameAdUnits().empty());
}

}  // namespace
