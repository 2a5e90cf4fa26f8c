/*
 * Keeps one request for the start panel ad alive. Show moves to Waiting, each Update repeats it
 * until AdServices can show an ad, and Hide leads back to Disabled from any state.
 */
#include "services/ads/paneladcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "services/ads/adservices.h"
#include "services/debug/sdkdebug.h"

namespace services {

void PanelAdController::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("animationOnClose", animationOnClose);
    f("autoShow", autoShow);
    f("autoClose", autoClose);
}

void PanelAdController::Operations(engine::OperationList& o) {
    Component::Operations(o);
    o("Show", &PanelAdController::Show);
    o("Hide", &PanelAdController::Hide);
}

void PanelAdController::Started() {
    if (autoShow && state == State::Disabled) Show();
    printLogs = SDKDebug::IsServiceInTestMode(ServiceName::PexoAds);
}

void PanelAdController::Update() {
    if (state == State::Waiting) Show();
}

void PanelAdController::Destroyed() {
    // With autoClose off, the panel is not taken down when this component goes.
    if (autoClose) Hide();
}

void PanelAdController::Show() {
    if (printLogs) engine::LogInfo("PanelAdController.Show");
    if (state == State::Showing) return;
    // Waiting is set before the check, so a refusal leaves the request open and the next Update
    // calls Show again.
    state = State::Waiting;
    if (!AdServices::CanShowAd(AdLocation::KEYWORD_START_PANEL)) return;
    AdServices::ShowAd(AdLocation::KEYWORD_START_PANEL);
    state = State::Showing;
}

void PanelAdController::Hide() {
    if (printLogs) engine::LogInfo("PanelAdController.Hide");
    AdServices::HidePanelAd(animationOnClose);
    state = State::Disabled;
}

}  // namespace services
