/*
 * Draws a random id on first use, keeps it in the preferences and announces it through an event.
 */
#include "services/base/deviceid.h"

#include <random>

#include "engine/core/log.h"
#include "engine/data/preferences.h"
#include "engine/net/tasks.h"

namespace services {

namespace {

constexpr const char* kDeviceIdKey = "pexotools_device_id";

std::string NewDeviceId() {
    std::random_device chance;
    std::string id;
    while (id.size() < 32) id += "0123456789abcdef"[chance() % 16];
    return id;
}

std::string DeviceId() {
    // Stored before it is read back, so later requests give the same id.
    if (!engine::Preferences::Has(kDeviceIdKey)) engine::Preferences::SetText(kDeviceIdKey, NewDeviceId());
    return engine::Preferences::GetText(kDeviceIdKey);
}

}  // namespace

void DeviceIdWrapper::Request() {
    // Put off, so that a listener added right after Request still hears the answer.
    engine::Tasks::PostForNext([] {
        const std::string id = DeviceId();
        engine::LogInfo("Device ID: " + id);
        OnDeviceIDReceived()(id);
    });
}

}  // namespace services
