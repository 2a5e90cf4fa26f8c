#pragma once
// The id by which the services know this device: drawn once, and tied to nothing about the machine or its owner.

#include <string>

#include "engine/core/event.h"

namespace services {

class DeviceIdWrapper {
public:
    static void Request();  // answered by the event, in a later frame
    static inline engine::AppEvent<const std::string&> OnDeviceIDReceived;
};

}  // namespace services
