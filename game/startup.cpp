/*
 * Brings the game up: registers the types of engine, services and game, connects ads, logging,
 * cheats and analytics, and then loads the first scene. The scene comes last, so that all of this
 * is in place before its objects are made.
 */
#include "game/startup.h"

#include "engine/audio/types.h"
#include "engine/core/layers.h"
#include "engine/core/world.h"
#include "engine/navigation/types.h"
#include "engine/physics/types.h"
#include "engine/render/types.h"
#include "engine/skeleton/types.h"
#include "engine/ui/types.h"
#include "game/console/cheatscontroller.h"
#include "game/layers.h"
#include "game/order.h"
#include "game/shell/logwrappermanager.h"
#include "game/types.h"
#include "services/ads/adstests.h"
#include "services/ads/ironsourcewrapper.h"
#include "services/ads/pexoadswrapper.h"
#include "services/analytics/analytics.h"
#include "services/types.h"

namespace game {

namespace {

constexpr const char* kFirstScene = "Pexoverse_Intro";

void AddTypes() {
    engine::AddRenderTypes();
    engine::AddPhysicsTypes();
    engine::AddNavigationTypes();
    engine::AddAudioTypes();
    engine::AddSkeletonTypes();
    engine::AddUiTypes();
    services::AddServiceTypes();
    AddActivityTypes();
    AddAnimationTypes();
    AddCalendarTypes();
    AddCareTypes();
    AddCompanionTypes();
    AddConsoleTypes();
    AddDecorTypes();
    AddDressupTypes();
    AddEconomyTypes();
    AddHudTypes();
    AddMapTypes();
    AddMarketTypes();
    AddPartyTypes();
    AddPetTypes();
    AddPowerTypes();
    AddPropsTypes();
    AddRoomTypes();
    AddSanctuaryTypes();
    AddShellTypes();
    AddStageTypes();
    AddTouchTypes();
    AddToyTypes();
    AddTutorialTypes();
    // The engine has a function of the same name, called above; the prefix shows that this is the
    // game's own.
    game::AddUiTypes();
    AddWalletTypes();
    AddFindBunniesTypes();
    AddJumperTypes();
    AddMatch2Types();
    AddFindMissingObjectsTypes();
    AddRunnerTypes();
    AddBubbleShooterTypes();
    // Comes after all the registrations, so that the order is applied to a complete set of types.
    // A group added later belongs above this line.
    engine::SetTypeOrder(kTypeOrder);
    engine::SetKnownNames(kLayers, kTags);
}

}  // namespace

// A new service or listener that the first scene relies on has to be connected before LoadScene.
void StartUp() {
    AddTypes();
    services::IronSourceWrapper::RegisterAdService();
    services::PexoAdsWrapper::RegisterAdService();
    services::RegisterAdsTests();
    LogWrapperManager::OnProjectLoad();
    CheatsController::Connect();
    services::ConnectAnalytics();
    engine::World::LoadScene(kFirstScene);
}

}  // namespace game
