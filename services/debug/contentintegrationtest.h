#pragma once
// The page with the results of the packages' checks of themselves.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "services/debug/integrationtest.h"
#include "services/debug/pagelayout.h"

namespace engine {
class Button;
class Label;
class ScrollRect;
}  // namespace engine

namespace services {

class Console;

class ContentIntegrationTest final : public engine::Component {
public:
    void Init(Console& owner);
    void UpdateTestResult(const IntegrationTest::Results& results);
    void UpdateTimer(double seconds);  // -1: all have passed
    bool takesResults = true;          // otherwise the tests wait too

    void Enabled() override;
    void Update() override;
    void LateUpdate() override;

private:
    struct Entry {
        std::string testName, fullText;
        bool showFull = false;
        engine::Ref<engine::Label> label;
    };
    void ShowEntry(std::size_t index);
    std::size_t AddEntry();

    engine::Ref<Console> console;
    engine::Ref<engine::Label> status;
    engine::Ref<engine::Button> pause;
    engine::Ref<engine::ScrollRect> scrollRect;
    std::vector<Entry> entries;
    layout::ListEnd end;
};

}  // namespace services
