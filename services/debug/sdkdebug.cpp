/*
 * Keeps two lists for the whole app: the services that have entered themselves, and the lines they
 * left, newest first. The console reads both, and hears of new services through an event. Whether
 * a service is in test mode comes from saved data, under a key of its own.
 */
#include "services/debug/sdkdebug.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "services/base/saveddata.h"

namespace services {

namespace {
constexpr std::size_t kSdkLinesKept = 1000;  // the console shows far fewer
engine::AppStatic<std::vector<ServiceName>> activatedServices;
engine::AppStatic<std::deque<SDKLog>> logQueue;

void Add(SDKLog line) {
    logQueue->push_front(std::move(line));
    if (logQueue->size() > kSdkLinesKept) logQueue->pop_back();
}
}  // namespace

void SDKDebug::InitDebugService(ServiceName service) {
    activatedServices->push_back(service);
    // Raised after the entry, so that listeners already find the service in the list.
    OnServiceActivated().Raise(service);
}
const std::vector<ServiceName>& SDKDebug::ActivatedServices() {
    return *activatedServices;
}
std::deque<SDKLog>& SDKDebug::LogQueue() {
    return *logQueue;
}

void SDKDebug::Log(ServiceName service, std::string message) {
    Add({service, std::move(message), {}, engine::Time::Local()});
}
void SDKDebug::LogFormattedString(ServiceName service, std::function<std::string()> message) {
    // The function is kept and runs on each call of Message(), so whatever it refers to must live
    // as long as the line. The date is that of the logging.
    Add({service, {}, std::move(message), engine::Time::Local()});
}

std::string SDKDebug::SwitchKey(ServiceName service) {
    // A change in a service's text would leave its saved switch unread.
    return "SDKDebugging_" + engine::ToString(service) + "_enabled";
}
bool SDKDebug::IsServiceInTestMode(ServiceName service) {
    // Any value but 1 counts as off.
    return SavedData::GetInt(SwitchKey(service)) == 1;
}

bool SDKDebug::ShowsLinesOf(ServiceName service) {
    return IsServiceInTestMode(service) && std::ranges::count(*activatedServices, service) > 0;
}

}  // namespace services
