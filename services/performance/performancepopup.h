#pragma once
// A small panel for testers: frame rate and memory, each with a graph of the last minute.

#include <array>
#include <string_view>

#include "services/performance/indicator.h"
#include "services/performance/pexodragableui.h"

namespace services {

class PerformancePopUp : public PexoDragableUI {
public:
    static engine::GameObject& Create(engine::GameObject& parent);  // on a canvas that lies directly on the screen

    engine::Ref<Indicator> frameIndicator, memoryIndicator;

    void Fields(engine::FieldList& f) override;
    void Started() override;
    void Update() override;

    // The texts are written in place, digit by digit, so that looking costs nothing that is measured.
    void UpdateFPS(float frameSeconds);
    void UpdateMaxMemory(int megabytes);
    void UpdateCurrentMemory(int megabytes);
    std::string_view FrameText() const { return {frameData.data(), frameData.size()}; }
    std::string_view MemoryText() const { return {memoryData.data(), memoryData.size()}; }

protected:
    void OnExpand() override;
    void OnCollapse() override;

private:
    std::array<char, 8> frameData = std::to_array({'F', 'P', 'S', ':', ' ', '_', '_', '_'});
    std::array<char, 36> memoryData{};
    int totalMemory = 0;  // megabytes
    int fps = 0;
    float percent = 0;  // of 1
};

}  // namespace services
