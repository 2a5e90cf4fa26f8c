/*
 * Feeds two indicators on every update with the current frame rate and memory use, as text and as
 * a value for their graphs. The texts live in fixed character arrays in which only the digits are
 * replaced. Started must lay out the memory text and set the total before Update can fill in the
 * used amount and its share.
 */
#include "services/performance/performancepopup.h"

#include <algorithm>

#include "engine/core/asset.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "platform/device/device.h"
#include "services/analytics/numbertext.h"
#include "services/base/timeutils.h"

namespace services {

namespace {

// Exactly as long as memoryData. The positions 8, 19, 29, 30 and 32 used below point at the gaps
// in this text, so a change of wording means changing them too.
constexpr std::string_view kMemoryText = "Memory: _____ MB / _____ MB (__._ %)";

char GetPlace(int value, int place, bool showZero) {
    const int digit = value / place % 10;
    return digit == 0 && !showZero ? ' ' : static_cast<char>('0' + digit);
}

// Right-aligned; of a number that is too large the last digits.
void WriteNumber(char* to, int digits, int value) {
    int place = 1;
    for (int i = 1; i < digits; ++i) place *= 10;
    bool showZero = false;
    // Leading zeros become blanks, but once a digit is written later zeros stay, and the last
    // place is always shown: 1536 in five places is one blank and 1536, and 0 is four blanks and
    // 0.
    for (int i = 0; i < digits; ++i, place /= 10) {
        to[i] = GetPlace(value, place, showZero || place == 1);
        showZero = to[i] != ' ';
    }
}

}  // namespace

engine::GameObject& PerformancePopUp::Create(engine::GameObject& parent) {
    return engine::Assets::Load<engine::Prefab>("ui/PerformancePopUp")->Instantiate(&parent);
}

void PerformancePopUp::Fields(engine::FieldList& f) {
    PexoDragableUI::Fields(f);
    f("frameIndicator", frameIndicator);
    f("memoryIndicator", memoryIndicator);
}

void PerformancePopUp::Started() {
    UpdateMaxMemory(platform::Device::TotalMemory());
}

void PerformancePopUp::Update() {
    UpdateFPS(engine::Time::UnscaledDelta());
    UpdateCurrentMemory(platform::Device::UsedMemory());
    frameIndicator->SetValue(FrameText(), static_cast<float>(fps));
    memoryIndicator->SetValue(MemoryText(), percent * 100);
}

void PerformancePopUp::UpdateFPS(float frameSeconds) {
    fps = TimeUtils::FramesPerSecond(frameSeconds);
    frameData[5] = GetPlace(fps, 100, false);
    frameData[6] = GetPlace(fps, 10, true);
    frameData[7] = GetPlace(fps, 1, true);
}

void PerformancePopUp::UpdateMaxMemory(int megabytes) {
    std::ranges::copy(kMemoryText, memoryData.begin());
    totalMemory = megabytes;
    WriteNumber(&memoryData[19], 5, megabytes);
}

void PerformancePopUp::UpdateCurrentMemory(int megabytes) {
    WriteNumber(&memoryData[8], 5, megabytes);
    percent = totalMemory > 0 ? static_cast<float>(megabytes) / static_cast<float>(totalMemory) : 0;
    // The share is counted in tenths of a percent, so that whole-number digits suffice: 1536 of
    // 4096 MB is 0.375, thus 375, shown as 37.5.
    const int share = WholeNumber(percent * 1000);
    memoryData[29] = GetPlace(share, 100, false);
    memoryData[30] = GetPlace(share, 10, true);
    memoryData[32] = GetPlace(share, 1, true);
}

void PerformancePopUp::OnExpand() {
    frameIndicator->Expand();
    memoryIndicator->Expand();
}
void PerformancePopUp::OnCollapse() {
    frameIndicator->Collapse();
    memoryIndicator->Collapse();
}

}  // namespace services
