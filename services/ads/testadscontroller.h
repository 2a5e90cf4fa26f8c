#pragma once
// Shows the card of a simulated ad, above everything, until the tester closes it as seen or as not seen.

#include <functional>
#include <string>

#include "engine/core/component.h"

namespace engine {
class Label;
class Prefab;
}  // namespace engine

namespace services {

class TestAdsController : public engine::Component {
public:
    static engine::Ref<TestAdsController> Instance() { return instance; }

    void ShowAd(const std::string& adType, const std::string& adLocation);
    void CloseAd(bool completed);
    void ShowPanelAd() { showPanel = true; }
    void HidePanelAd() { showPanel = false; }
    void SetCloseCallback(std::function<void(bool completed)> callback) { closeCallback = std::move(callback); }

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    static inline engine::Ref<TestAdsController> instance;

    engine::Ref<engine::Prefab> test_ad_prefab;
    engine::Ref<engine::GameObject> panel;  // the small ad's place in the corner; seen while the console is open
    engine::Ref<engine::GameObject> card;
    std::function<void(bool completed)> closeCallback;
    bool showPanel = false;
};

// The texts of the card.
class TestAdsReferences : public engine::Component {
public:
    engine::Ref<engine::Label> textAdLocationName, textAdTypeName;
    void Fields(engine::FieldList& f) override;
};

// For its buttons.
class TestAdsEvents : public engine::Component {
public:
    void CloseCompleted();
    void CloseNotCompleted();
    static void Operations(engine::OperationList& o);
};

}  // namespace services
