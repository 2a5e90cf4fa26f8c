#pragma once
// What kind of device the player holds, as the analytics service distinguishes them.

#include <string>

#include "engine/core/enum.h"

namespace services {

ENGINE_ENUM(DeviceType, phone, tablet, desktop)

class DeviceInfo {
public:
    static DeviceType GetDeviceType();  // decided at the first call
    static DeviceType Classify(std::string model, float diagonalInches, bool handheld);
};

}  // namespace services
