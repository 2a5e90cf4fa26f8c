/*
 * Collects analytics events, checks which of them the service wants and posts them in batches.
 * Created asks for the config; its answer leads through ConfigAnswered and OnConfigLoaded to
 * Initialize, which waits for the A/B test and for the install source and device ID requested in
 * Started before it sets the stage to Ready. Until then TryTrackEvent queues in cachedEvents.
 * Later an event passes CanSendEvent and Complete, joins the queue and leaves through
 * SendMultipleEvents and Post, while postedEvents holds what is under way. Arrived or Refused ends
 * a request, after which the next may start.
 */
#include "services/analytics/vantelwrapper.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <random>
#include <ranges>

#include "engine/core/appstatic.h"
#include "engine/core/format.h"
#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/json.h"
#include "engine/data/record.h"
#include "engine/net/web.h"
#include "services/analytics/defaultevents.h"
#include "services/analytics/deviceinfo.h"
#include "services/analytics/packageversions.h"
#include "services/analytics/vanteltabcontroller.h"
#include "services/base/abtesting.h"
#include "services/base/appconfig.h"
#include "services/base/buildsettings.h"
#include "services/base/deviceid.h"
#include "services/base/objectpool.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"
#include "services/base/webrequest.h"
#include "services/debug/debugconsole.h"
#include "services/debug/sdkdebug.h"

namespace services {

namespace {

constexpr std::size_t CACHE_ELEMENTS_LIMIT = 100;  // events in one request
constexpr std::size_t OBJECT_POOL_MAX_SIZE = 100;
constexpr int kLongestRequest = 60;         // seconds: others wait for it
constexpr std::size_t kLongestLine = 4000;  // of a request in the log
constexpr float kPollSeconds = 0.1f;
constexpr const char* kUserId = "vantel_pseudo_id_long";
constexpr const char* kPercentage = "vantel_percentage";
constexpr const char* kInstallTime = "vantel_install_timestamp";
constexpr const char* kInstallTimeWaits = "vantel_install_timestamp_init";
// The name of the event is appended: "first_open" is kept under "vantel_cached_event_first_open".
constexpr const char* kMandatoryEvent = "vantel_cached_event_";

using Record = std::unique_ptr<VantelEvent>;
using Records = std::vector<Record>;
using EventPool = ObjectPool<Record>;

struct Client {
    enum class Stage { Waiting, Ready, Silent };
    enum class InstallTimestampState { Device, WaitingForConfig, Cached };

    // Waiting queues events, Ready sends them, and Silent makes TryTrackEvent drop them at its
    // start.
    Stage stage = Stage::Waiting;
    VantelConfig config;
    // In seconds. realtimeOffset is 0 until the config arrives and then the time that this took:
    // with a start at 10 and an answer at 12.5 it is 2.5, so that at 15 RealtimeSinceStartup gives
    // 2.5.
    double startTime = engine::Time::Device(), realtimeOffset = 0;
    std::int64_t userID = 0;
    double userEventsPercentage = 0;
    std::string installTimestamp;
    InstallTimestampState installTimestampState = InstallTimestampState::Device;
    int appVersion = 0;
    std::optional<int> abTestId, abTestVariantId;
    InstallRefererData installSource;
    std::string deviceId;
    // Flags of their own, since an answer may bring an empty value: Initialize waits for the
    // answers, not for texts.
    bool installSourceLoaded = false, deviceIdLoaded = false;
    EventPool eventObjectsPool{[] { return std::make_unique<VantelEvent>(); },
                               {},
                               [](Record& event) { event->Dispose(); },
                               0,
                               OBJECT_POOL_MAX_SIZE};
    Records cachedEvents;  // the oldest first
    Records postedEvents;  // under way: the service gets one request after another, so that the order stays
    // Set by SendMultipleEvents when it finds a request under way; the answer to that request
    // reads and clears it.
    bool moreToPost = false;
};
engine::AppStatic<Client> client;

// --- log -------------------------------------------------------------------------------------------------------------

void Log(const char* color, const std::string& message) {
    // The lambda copies the message but only the pointer to the color, so the color has to be a
    // literal or live as long as the lambda.
    SDKDebug::LogFormattedString(ServiceName::Vantel,
                                 [color, message] { return engine::Format("<color=#{}>{}</color>", color, message); });
}
void LogInfo(const std::string& message) {
    if (DebugConsole::IsOpen()) Log("808080", message);
}
void LogRequest(const std::string& message) {
    Log("00FF00", message);
}
void LogError(const std::string& message) {
    Log("FF0000", message);
}

// --- the device ------------------------------------------------------------------------------------------------------

// No running number of the game's own source of chance: devices must not resemble each other.
std::int64_t RandomLong() {
    std::random_device chance;
    const std::uint64_t high = chance();
    // high has 64 bits, so that the shift by 32 keeps all of the first number: 1 and then 2 give
    // 4294967298. The cast makes an ID negative when the highest bit is set.
    return static_cast<std::int64_t>(high << 32 | chance());
}

void DecideInstallTimeSource() {
    using State = Client::InstallTimestampState;
    // The mark is set at the first run and deleted only when InstallTimestamp has a config. If the
    // first launch gets no answer, the next one finds the mark and still takes the service's time.
    // With neither mark nor saved time the state stays Device.
    if (SavedData::FirstRun() || SavedData::GetString(kInstallTimeWaits) == "1") {
        client->installTimestampState = State::WaitingForConfig;
        SavedData::SetString(kInstallTimeWaits, "1");
    } else if (SavedData::HasKey(kInstallTime)) {
        client->installTimestampState = State::Cached;
    }
}

std::string InstallTimestamp() {
    using State = Client::InstallTimestampState;
    if (client->installTimestampState == State::WaitingForConfig) {
        // The time that came with the config becomes the install time. Once it is saved and the
        // mark deleted, DecideInstallTimeSource chooses Cached at the next launch.
        const std::string time = std::to_string(client->config.timestamp);
        SavedData::SetString(kInstallTime, time);
        SavedData::DeleteKey(kInstallTimeWaits);
        return time;
    }
    if (client->installTimestampState == State::Cached)
        if (const auto time = engine::ReadNumber<std::int64_t>(SavedData::GetString(kInstallTime)))
            return std::to_string(*time);
    // Also reached when the cached text is no number. The factor brings seconds to the
    // milliseconds of an event's times: 1700000000 becomes 1700000000000.
    return std::to_string(static_cast<std::int64_t>(SavedData::FirstLaunchTimestamp()) * 1000);
}

// --- may it be sent? -------------------------------------------------------------------------------------------------

bool Refuse(const VantelEvent& event, SendResult result, const std::string& text) {
    LogError("VantelWrapper::CanSendEvent(VantelEvent) - " + event.eventName + ", " + text);
    // The result has to be told here: after the refusal the callers give the event back to the
    // pool.
    event.resultAction(result);
    return false;
}

// Counts the event if so.
bool CanSendEvent(const VantelEvent& event) {
    if (client->stage != Client::Stage::Ready) return false;
    // The checks go from the session over the type of event to its own config, and the first that
    // fails decides the result. UpdateStats comes after all of them, so that it does not count a
    // refused event.
    if (client->config.maxSessionLength < VantelWrapper::RealtimeSinceStartup())
        return Refuse(event, SendResult::FailedSessionTooLong, "Session is too long!");
    if (event.eventType == EventType::defaultEvent && !client->config.defaultEventsEnabled)
        return Refuse(event, SendResult::FailedEventTypeDisabled, "Default events disabled!");
    if (event.eventType == EventType::customEvent && !client->config.customEventsEnabled)
        return Refuse(event, SendResult::FailedEventTypeDisabled, "Custom events disabled!");
    EventConfig* config = client->config.Find(event.eventName);
    if (!config)
        return Refuse(event, SendResult::FailedEventConfigDoesNotExist, "Cannot send event!\nEvent config is null");
    const SendResult result = config->CanSend(client->userEventsPercentage);
    if (result != SendResult::Success) return Refuse(event, result, "Cannot send event!\n" + engine::ToString(result));
    // A negative mp means no limit and 0 allows no parameters. With an mp of 3, an event with
    // three passes and one with four is refused.
    if (config->mp >= 0 && config->mp < event.eventParametersCount)
        return Refuse(event, SendResult::FailedParameterCountExceeded,
                      "Cannot send event! Optional parameters count is higher than allowed!");
    config->UpdateStats();
    // This event has passed already and goes out even when UpdateThrottling reports a ban.
    if (config->eventThrottlingEnabled &&
        config->UpdateThrottling(event.realtimeSinceStartup, VantelWrapper::RealtimeSinceStartup()))
        SDKDebug::Log(ServiceName::Vantel, "EventConfig::UpdateThrottling(VantelEvent) - " + event.eventName +
                                               " is banned for this session!");
    return true;
}

void Complete(VantelEvent& event) {
    event.installSourceName = client->installSource.name;
    event.installSourceMedium = client->installSource.medium;
    event.installSourceSource = client->installSource.source;
    event.installTimeStamp = client->installTimestamp;
    event.appID = AppConfig::AppId();
    event.appVersionCode = client->appVersion;
    // A first_open belongs to session 1, even if it is completed in a later one.
    event.sessionNumber = event.eventName == "first_open" ? 1 : SavedData::SessionNum();
    event.country = client->config.country;
    event.platform = client->config.platformId;
    event.majorVersion = VantelPackageVersions::GetMajorVersion();
    event.minorVersion = VantelPackageVersions::GetMinorVersion();
    event.userID = client->userID;
    event.abTestId = client->abTestId;
    event.abTestVariantId = client->abTestVariantId;
    event.deviceID = client->deviceId;
    // Milliseconds plus seconds times 1000: 1700000000000 and 2.5 give 1700000002500.
    event.timeStamp = client->config.timestamp + static_cast<std::int64_t>(event.realtimeSinceStartup * 1000);
    event.deviceType = engine::ToString(DeviceInfo::GetDeviceType());
    event.userParameters = R"({"m":"n"})";
}

// --- sending ---------------------------------------------------------------------------------------------------------

// A mandatory event goes out with what it said at first, whenever it is tracked again.
void AppendRecord(const VantelEvent& event, std::string& body) {
    if (!event.mandatoryEvent) return event.AppendJson(body);
    // The first posting saves the JSON under the event's name. Later ones, also after a restart,
    // append the saved text and leave the fields of the event at hand unused, until Arrived
    // deletes the copy.
    const std::string key = kMandatoryEvent + event.eventName;
    std::string json = SavedData::GetJSON(key);
    if (json.empty()) {
        event.AppendJson(json);
        SavedData::SetJSON(key, json);
    }
    body += json;
}

std::string Body(const Records& events) {
    // Two events give {"records": [{"value":{...}},{"value":{...}}]}; value_schema comes before
    // the records if the config has one.
    std::string body = "{";
    if (const std::string& schema = client->config.value_schema; !schema.empty())
        body += "\"value_schema\": " + engine::Json(schema).Write() + ",";
    body += "\"records\": [";
    for (const Record& event : events) {
        // Compares pointers, not contents, so that only the first record goes without a comma.
        body += event == events.front() ? "{\"value\":" : ",{\"value\":";
        AppendRecord(*event, body);
        body += '}';
    }
    return body + "]}";
}

void Release(Records& events) {
    // The events are moved out, which leaves entries without an event; clear removes them. For
    // postedEvents it matters twice, as SendMultipleEvents takes a list that is not empty for a
    // request under way.
    for (Record& event : events) client->eventObjectsPool.Release(std::move(event));
    events.clear();
}

void SendMultipleEvents();

void Arrived() {
    // The actions run while postedEvents is still filled. An event tracked by one of them can
    // therefore only join the queue and set moreToPost; it neither starts a second request nor
    // changes the list under this loop.
    for (const Record& event : client->postedEvents) {
        event->resultAction(event->isTrimmed ? SendResult::SuccessTrimmed : SendResult::Success);
        // After a trimmed event the saved JSON stays, for the next time the event is tracked.
        if (event->mandatoryEvent && !event->isTrimmed) SavedData::DeleteKey(kMandatoryEvent + event->eventName);
    }
    Release(client->postedEvents);
}

void Refused() {
    for (const Record& event : client->postedEvents) {
        event->resultAction(SendResult::FailedServerError);
        // Whoever tracked a mandatory event must learn that it arrived after all, or he tracks it once more.
        if (!event->mandatoryEvent) event->resultAction.RemoveAll();
    }
    // Without caching the failed events are given up. With it they go in front of those queued
    // meanwhile, so that the queue stays oldest first: posted A, B and queued C give A, B, C. They
    // then wait for the next call of SendMultipleEvents; no timer repeats them.
    if (!client->config.sessionEventCachingEnabled) return Release(client->postedEvents);
    Records events = std::exchange(client->postedEvents, {});
    std::ranges::move(client->cachedEvents, std::back_inserter(events));
    client->cachedEvents = std::move(events);
}

void Post() {
    std::string body = Body(client->postedEvents);
    // Logged before the next statement moves the body into the request.
    LogRequest("VantelWrapper::RequestAsync(String)\n" + body.substr(0, kLongestLine));
    engine::WebRequest request = WebRequest::Post(client->config.trackingEndpoint, std::move(body), {},
                                                  WebRequestOptions().WithTimeout(kLongestRequest));
    engine::Web::Send(std::move(request), [](const engine::WebResponse& response) {
        LogInfo("VantelWrapper::RequestAsync(String) Response:\n" + response.body);
        response.success ? Arrived() : Refused();
        // Has to come after Arrived or Refused, which empty postedEvents. Before that,
        // SendMultipleEvents would see a request under way and only set the flag again.
        if (std::exchange(client->moreToPost, false)) SendMultipleEvents();
    });
}

void SendMultipleEvents() {
    Records& events = client->cachedEvents;
    // Keeps the newest: of 130 events the first 30 are erased. This comes before the check for a
    // request under way, so that the queue is cut while it waits, too.
    if (events.size() > CACHE_ELEMENTS_LIMIT) events.erase(events.begin(), events.end() - CACHE_ELEMENTS_LIMIT);
    client->moreToPost = !client->postedEvents.empty();
    if (client->moreToPost || events.empty()) return;
    // Leaves an empty queue for what is tracked while the request runs.
    client->postedEvents = std::exchange(events, {});
    Post();
}

void SendEvent(Record event) {
    if (!CanSendEvent(*event)) return client->eventObjectsPool.Release(std::move(event));
    Complete(*event);
    LogInfo("VantelWrapper::SendEvent(VantelEvent) - " + event->eventName +
            (client->cachedEvents.empty() ? ", event sent." : ", sending event with cached events."));
    client->cachedEvents.push_back(std::move(event));
    SendMultipleEvents();
}

void BeSilent() {
    client->stage = Client::Stage::Silent;
    client->cachedEvents.clear();
}

}  // namespace

void VantelWrapper::TryTrackEvent(const std::string& eventName, const EventParameters& parameters, EventType type,
                                  Options options) {
    if (client->stage == Client::Stage::Silent) return;
    Record event = client->eventObjectsPool.Get();
    event->eventName = eventName;
    event->eventType = type;
    event->realtimeSinceStartup = RealtimeSinceStartup();
    event->isTrimmed = options.isTrimmed;
    event->mandatoryEvent = options.mandatory;
    if (options.sent) event->resultAction.Add(std::move(options.sent));
    event->SetEventParameters(parameters);
    if (IsInitialized() && !options.addToCacheOnly)
        SendEvent(std::move(event));
    else
        client->cachedEvents.push_back(std::move(event));
}

// The newest come first, so that they use up what is left of a limited event.
void VantelWrapper::TrySendCachedEvents() {
    if (!IsInitialized()) return;
    // The queue is taken out first, because a result action called from CanSendEvent may track
    // events and so change it.
    Records waiting = std::exchange(client->cachedEvents, {}), refused;
    // Accepted events keep their place; a refused one is moved out and leaves a null for the erase
    // below. Only the checks run backwards, the list stays oldest first. If a limit has one event
    // left and A, B and C of that name wait, C passes while A and B are refused.
    for (Record& event : waiting | std::views::reverse)
        CanSendEvent(*event) ? Complete(*event) : refused.push_back(std::move(event));
    std::erase(waiting, nullptr);
    Release(refused);
    // What was queued during the checks goes behind the events that waited before.
    std::ranges::move(client->cachedEvents, std::back_inserter(waiting));
    client->cachedEvents = std::move(waiting);
    LogInfo(engine::Format("VantelWrapper::TrySendCachedEvents() - sending {} events", client->cachedEvents.size()));
    SendMultipleEvents();
}

bool VantelWrapper::IsInitialized() {
    return client->stage == Client::Stage::Ready;
}
const VantelConfig& VantelWrapper::Config() {
    return client->config;
}
const EventConfig* VantelWrapper::GetConfigForEvent(std::string_view eventName) {
    return client->config.Find(eventName);
}
std::optional<VantelEvent> VantelWrapper::GetEmptyEvent() {
    if (!IsInitialized()) return std::nullopt;
    VantelEvent event;
    // The event has no name and a realtime of 0, so it gets the current session number, and its
    // time stamp is exactly config.timestamp.
    Complete(event);
    return event;
}
double VantelWrapper::RealtimeSinceStartup() {
    return engine::Time::Device() - client->startTime - client->realtimeOffset;
}

std::int64_t VantelWrapper::UserID() {
    // A text that is missing or no number leads to a new ID. It is saved at once, so that later
    // calls and launches find the same one.
    if (const auto id = engine::ReadNumber<std::int64_t>(SavedData::GetString(kUserId))) return *id;
    const std::int64_t id = RandomLong();
    SavedData::SetString(kUserId, std::to_string(id));
    return id;
}

double VantelWrapper::UserPercentage() {
    // Drawn once, from 0 up to but not including 1, and then saved: the device keeps its place
    // over launches instead of falling in and out of the share.
    if (!SavedData::HasKey(kPercentage)) {
        std::random_device chance;
        SavedData::SetDouble(kPercentage, std::uniform_real_distribution<double>(0, 1)(chance));
    }
    return SavedData::GetDouble(kPercentage);
}
void VantelWrapper::SetUserEventsPercentage(double percentage) {
    // 1.7 becomes 1 and -0.2 becomes 0. CanSendEvent reads the value in client, so a change counts
    // from the next event on; the saved one is read again when a config arrives.
    client->userEventsPercentage = std::clamp(static_cast<float>(percentage), 0.0f, 1.0f);
    SavedData::SetDouble(kPercentage, client->userEventsPercentage);
}

// --- start -----------------------------------------------------------------------------------------------------------

void VantelWrapper::Created() {
    // A second component removes itself before it touches the state that all share or asks for the
    // config again.
    if (instance) return object().Remove(*this);
    instance = this;
    DecideInstallTimeSource();
    if (!SystemUtils::IsBundleIdValid()) {
        LogError("Bundle id is wrong\n" + SystemUtils::GetBundleID() + "\n" + BuildSettings::BUNDLE_ID);
        return BeSilent();
    }
    const std::string host = BuildSettings::Host("vantel_host");
    if (host.empty()) return BeSilent();
    LoadConfig(host);
}

void VantelWrapper::Started() {
    SDKDebug::InitDebugService(ServiceName::Vantel);
    // Subscribed before the request, so that an answer raised at once is not missed. The same goes
    // for the device ID below.
    InstallRefererData::OnReceived().Add(this, &VantelWrapper::InstallReferrerReceived);
    InstallRefererData::Request();
    DeviceIdWrapper::OnDeviceIDReceived().Add(this, &VantelWrapper::DeviceIdReceived);
    DeviceIdWrapper::Request();
    if (engine::GameObject* tab = DebugConsole::AddTab("Vantel")) tab->Add<VantelTabController>().Init();
}

void VantelWrapper::InstallReferrerReceived(const InstallRefererData& data) {
    InstallRefererData::OnReceived().Remove(this);
    if (!data.source.empty()) client->installSource = data;
    // Set even when the source is empty, or Initialize would wait without end.
    client->installSourceLoaded = true;
}
void VantelWrapper::DeviceIdReceived(const std::string& id) {
    DeviceIdWrapper::OnDeviceIDReceived().Remove(this);
    client->deviceId = id;
    client->deviceIdLoaded = true;
}

void VantelWrapper::LoadConfig(const std::string& host) {
    const std::string address = WebQuery()
                                    .Add("bundle_id", SystemUtils::GetBundleID())
                                    .Add("app_id", AppConfig::AppId(), WebQuery::Empty::Include)
                                    .Add("platform", SystemUtils::GetCurrentPlatformName())
                                    .Add("cl", SystemUtils::GetSystemLanguageBCPCode())
                                    .AppendTo(host + "api/v1/config");
    LogInfo("VantelWrapper::LoadConfig(string) - Config Link\n" + address);
    engine::Web::Send({.address = address, .timeoutSeconds = kLongestRequest}, [](const engine::WebResponse& response) {
        // The component may be gone when the answer comes, so the lambda captures nothing and
        // looks for the instance then.
        if (instance) instance->ConfigAnswered(response);
    });
}

void VantelWrapper::ConfigAnswered(const engine::WebResponse& response) {
    if (!response.success) {
        LogError("VantelWrapper::LoadConfig(string) - Could not download config\n" + response.body);
        return BeSilent();
    }
    std::string problem;
    VantelConfig config;
    const engine::Json json = engine::Json::Parse(response.body, &problem);
    if (json.IsObject())
        engine::ReadRecord(
            json, [&](engine::FieldList& f) { config.Fields(f); }, &problem);
    if (!problem.empty()) LogError("VantelWrapper::LoadConfig(string) - " + problem);
    // A problem in reading is logged above but does not stop the start by itself. A missing list
    // of default events or an empty endpoint does; a list without entries is enough.
    if (!json["defaultEvents"].IsList() || config.trackingEndpoint.empty()) {
        LogError("VantelWrapper::OnConfigLoaded(VantelConfig) - Config is null");
        return BeSilent();
    }
    if (!engine::Web::IsPrivate(config.trackingEndpoint)) {
        engine::LogError("The analytics service wants events at " + config.trackingEndpoint +
                         ", which is no https address: none is sent");
        return BeSilent();
    }
    OnConfigLoaded(std::move(config));
    // Comes after OnConfigLoaded, which sets realtimeOffset: an answer after 1.5 seconds is
    // reported as 1500.
    DefaultEvents::TrackVantelConfigLoaded(response.address, static_cast<std::int64_t>(client->realtimeOffset * 1000));
}

void VantelWrapper::OnConfigLoaded(VantelConfig config) {
    client->config = std::move(config);
    // From here on RealtimeSinceStartup counts from 0 again.
    client->realtimeOffset = engine::Time::Device() - client->startTime;
    client->config.UpdateEventThrottling();
    client->userID = UserID();
    client->userEventsPercentage = UserPercentage();
    Start(Initialize());
}

engine::Routine VantelWrapper::Initialize() {
    while (ABTesting::GetState() == ABTesting::State::Initializing) co_await engine::RealSeconds(kPollSeconds);
    // Without a test both IDs stay empty, which is not the same as an ID of 0.
    if (ABTesting::GetState() == ABTesting::State::Enabled && ABTesting::TestId() != 0) {
        client->abTestId = ABTesting::TestId();
        client->abTestVariantId = ABTesting::VariantId();
    }
    client->appVersion = SystemUtils::GetVersionCode();
    client->installTimestamp = InstallTimestamp();
    while (!client->installSourceLoaded || !client->deviceIdLoaded) co_await engine::RealSeconds(kPollSeconds);
    LogInfo("VantelWrapper::OnConfigLoaded(VantelConfig) - Package initialized");
    // TrySendCachedEvents returns at once unless the stage is Ready, and Complete copies the
    // fields filled above into the events, so the stage changes between the two.
    client->stage = Client::Stage::Ready;
    TrySendCachedEvents();  // first: a listener may track more
    OnInitialized().Raise();
}

}  // namespace services
