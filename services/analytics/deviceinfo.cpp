/*
 * Sorts the running device into phone, tablet or desktop by its model name, its screen's diagonal
 * and whether it is handheld. Classify holds the rules and depends on its arguments alone, while
 * GetDeviceType applies them to this device.
 */
#include "services/analytics/deviceinfo.h"

#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/format.h"
#include "engine/core/input.h"
#include "platform/device/device.h"

namespace services {

namespace {

constexpr float kSmallestTablet = 6.5f;  // inches

DeviceType TypeOfThisDevice() {
    const float dpi = platform::Device::ScreenDpi();
    // With 2048 by 1536 pixels at 264 dpi, the diagonal is 2560 / 264, about 9.7 inches. A dpi of
    // 0 gives 0 inches, which is too small for a tablet.
    const float pixels =
        std::hypot(static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height()));
    return DeviceInfo::Classify(platform::Device::Model(), dpi > 0 ? pixels / dpi : 0, platform::Device::IsHandheld());
}
engine::AppStatic<DeviceType> type(TypeOfThisDevice);

}  // namespace

DeviceType DeviceInfo::GetDeviceType() {
    return *type;
}

DeviceType DeviceInfo::Classify(std::string model, float diagonalInches, bool handheld) {
    model = engine::LowerCase(model);
    for (const char* emulator : {"sdk", "emulator", "genymotion"})
        if (model.find(emulator) != model.npos) return DeviceType::desktop;
    return handheld && diagonalInches > kSmallestTablet ? DeviceType::tablet : DeviceType::phone;
}

}  // namespace services
