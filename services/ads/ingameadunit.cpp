/*
 * Makes a surface available for ads while it is enabled. Enabling registers it and asks for an ad
 * at once; a network that draws on it answers through SetShowing, which bars further requests
 * until the unit has been disabled and enabled again. Interaction and changes of the click setting
 * go out as events.
 */
#include "services/ads/ingameadunit.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/renderer.h"
#include "engine/ui/graphic.h"
#include "services/ads/adservices.h"

namespace services {

void InGameAdUnitConfig::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("renderType", renderType);
    f("aspectRatio", aspectRatio);
}

void InGameAdUnit::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("config", config);
    f("placeholder", placeholder);
    f("interactableUnit", interactableUnit);
    f("deactivatePlaceholderRendererOnAwake", deactivatePlaceholderRendererOnAwake);
    f("handleClick", handleClick);
}

void InGameAdUnit::Operations(engine::OperationList& o) {
    Component::Operations(o);
    o("Show", &InGameAdUnit::Show);
    o("Interact", &InGameAdUnit::Interact);
    o("SetHandleClick", &InGameAdUnit::SetHandleClick);
}

void InGameAdUnit::Created() {
    if (deactivatePlaceholderRendererOnAwake) DeactivatePlaceholderRenderer();
}

void InGameAdUnit::DeactivatePlaceholderRenderer() {
    // Only what draws is switched off; the placeholder object itself stays active.
    if (!placeholder) return;
    if (auto* renderer = placeholder->Get<engine::Renderer>()) renderer->SetEnabled(false);
    if (auto* graphic = placeholder->Get<engine::Graphic>()) graphic->SetEnabled(false);
}

void InGameAdUnit::Enabled() {
    AdServices::AddInGameAdUnit(*this);
    // The state has to be set before Show, because SetShowing ignores a unit that is not Enabled.
    state = State::Enabled;
    Show();
}

void InGameAdUnit::Disabled() {
    AdServices::RemoveInGameAdUnit(*this);
    activeService = nullptr;
    state = State::Disabled;
}

bool InGameAdUnit::Show() {
    return state != State::ShowingAd && AdServices::ShowAd(AdLocation::KEYWORD_IN_GAME, {}, {.in_game_ad_unit = this});
}

void InGameAdUnit::SetShowing(AdService& service) {
    // A network that answers after the unit was disabled, or while another ad is showing, changes
    // nothing.
    if (state != State::Enabled) return;
    activeService = &service;
    state = State::ShowingAd;
}

void InGameAdUnit::Interact() {
    if (interactableUnit) onInteract(*this);
}

void InGameAdUnit::SetHandleClick(bool value) {
    // Listeners hear of real changes only: true to false is told, false to false is not.
    if (std::exchange(handleClick, value) != value) onHandleClickStateChanged(*this, value);
}

}  // namespace services
