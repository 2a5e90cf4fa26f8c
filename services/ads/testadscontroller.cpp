/*
 * Puts up a card made from a prefab, bearing the ad's type and place, and reports through the
 * close callback how the tester ended it. The card's buttons get here through TestAdsEvents and
 * the shared instance. A panel is only a flag, which Update combines with the state of the debug
 * console.
 */
#include "services/ads/testadscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "engine/ui/label.h"
#include "services/debug/debugconsole.h"

namespace services {

void TestAdsController::Created() {
    // The first controller stays; a later one destroys its own object.
    if (instance) return object().Destroy();
    instance = this;
}

void TestAdsController::Update() {
    panel->SetActive(showPanel && DebugConsole::IsOpen());
}

void TestAdsController::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("panel", panel);
    f("test_ad_prefab", test_ad_prefab);
}

void TestAdsController::ShowAd(const std::string& adType, const std::string& adLocation) {
    // Replacing a card does not run the close callback.
    if (card) card->Destroy();
    card = &test_ad_prefab->Instantiate(&object());
    const TestAdsReferences& texts = card->Need<TestAdsReferences>();
    texts.textAdLocationName->SetText(adLocation);
    texts.textAdTypeName->SetText(adType);
}

void TestAdsController::CloseAd(bool completed) {
    if (card) card->Destroy();
    // Cleared before the callback, so a ShowAd made from there keeps its new card.
    card = {};
    if (closeCallback) closeCallback(completed);
}

void TestAdsReferences::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("textAdLocationName", textAdLocationName);
    f("textAdTypeName", textAdTypeName);
}

void TestAdsEvents::CloseCompleted() {
    if (const auto controller = TestAdsController::Instance()) controller->CloseAd(true);
}
void TestAdsEvents::CloseNotCompleted() {
    if (const auto controller = TestAdsController::Instance()) controller->CloseAd(false);
}

void TestAdsEvents::Operations(engine::OperationList& o) {
    Component::Operations(o);
    o("CloseCompleted", &TestAdsEvents::CloseCompleted);
    o("CloseNotCompleted", &TestAdsEvents::CloseNotCompleted);
}

}  // namespace services
