#include "services/base/appconfigloader.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/data/record.h"
#include "services/analytics/vantellistener.h"
#include "services/base/appconfig.h"
#include "services/base/buildsettings.h"
#include "services/base/filewrapper.h"
#include "services/base/systemutils.h"
#include "services/base/webquery.h"

namespace services {

using engine::Web;

namespace {

constexpr double CONFIG_LOAD_TIMEOUT = 30;  // seconds
constexpr double RETRY_TIMEOUT = 30;        // seconds
constexpr const char* CONFIG_FILE_NAME_JSON = "app_config.json";
constexpr const char* CONFIG_FILE_NAME_XML = "app_config.xml";
constexpr const char* CONFIG_FILE_NAME_ANDROID = "app_config.android";
constexpr int PLATFORM_ID_ANDROID = 2;
constexpr std::size_t kLongestDocument = 1 << 20;  // characters of a document; a longer one would hold up the game

engine::AppStatic<AppConfigLoader::Strategy> strategyOverride;

std::string IdFor(const std::string& productionAppId) {
    return productionAppId == "0" ? "" : productionAppId;
}

std::string LegacyUrl(const std::string& host, const std::string& productionAppId) {
    return WebQuery()
        .Add("lang", SystemUtils::GetSystemLanguageISOCode())
        .Add("cl", SystemUtils::GetSystemLanguageBCPCode())
        .Add("production_app_id", IdFor(productionAppId))
        .AppendTo(host + SystemUtils::GetBundleID() + "." + SystemUtils::GetCurrentPlatformName() + ".json");
}

std::string NewBackendUrl(const std::string& host, const std::string& productionAppId) {
    return WebQuery()
        .Add("bundle_id", SystemUtils::GetBundleID())
        .Add("platform_id", PLATFORM_ID_ANDROID)
        .Add("lang", SystemUtils::GetSystemLanguageISOCode())
        .Add("cl", SystemUtils::GetSystemLanguageBCPCode())
        .Add("version_id", IdFor(productionAppId))
        .AppendTo(host + "api/app-config");
}

// For the maker's native libraries, which read no more than the id.
std::string XmlMirror(const engine::Json& document) {
    std::string id;
    for (const char c : document["info"]["production_app_id"].Text())
        id += c == '<' ? "&lt;" : c == '&' ? "&amp;" : std::string(1, c);
    return "<?xml version=\"1.0\" encoding=\"utf-8\"?><data><settings><production_app_id>" + id +
           "</production_app_id></settings></data>";
}

template <class Record>
bool HasMemberOf(const engine::Json& group) {
    const engine::Json known = engine::Json::Parse(engine::ToJson(Record()));
    const auto isMember = [&known](const auto& member) { return known.Find(member.first) != nullptr; };
    return std::ranges::any_of(group.Members(), isMember);
}

// Whoever stands between the player and the server answers in its place: with a request to log in, or that it is
// closed.
bool IsConfiguration(const engine::Json& document) {
    const engine::Json &info = document["info"], &settings = document["settings"];
    const engine::Json &ads = document["ads"], &networks = document["ad_networks"];
    for (const engine::Json* group : {&info, &settings})
        if (!group->IsNull() && !group->IsObject()) return false;
    for (const engine::Json* list : {&ads, &networks})
        if (!list->IsNull() && !list->IsList()) return false;
    return HasMemberOf<AppConfigInfo>(info) || HasMemberOf<AppConfigSettings>(settings) || ads.IsList() ||
           networks.IsList();
}

void WriteCache(const std::string& text) {
    const std::filesystem::path& folder = engine::PrivateFolder();
    FileWrapper::WriteFileAsync(folder / CONFIG_FILE_NAME_JSON, text);
    FileWrapper::WriteFileAsync(folder / CONFIG_FILE_NAME_XML, XmlMirror(engine::Json::Parse(text)));
}

}  // namespace

void AppConfigLoader::SetStrategyOverride(Strategy buildConfigUrls) {
    *strategyOverride = std::move(buildConfigUrls);
}

std::vector<std::string> AppConfigLoader::BuildConfigUrls(const std::string& productionAppId) {
    if (*strategyOverride) {
        engine::LogInfo("AppConfig: using overridden load strategy");
        return (*strategyOverride)(productionAppId);
    }
    const std::string generator = BuildSettings::Get("generator_version");
    if (generator == "dev" || generator == "prod") {
        engine::LogInfo("AppConfig: using new backend load strategy (" + generator + ")");
        const std::string host = BuildSettings::Host("config_" + generator + "_host");
        return host.empty() ? std::vector<std::string>() : std::vector{NewBackendUrl(host, productionAppId)};
    }
    if (generator.empty() || generator == "old")
        engine::LogInfo("AppConfig: using legacy load strategy");
    else
        engine::LogWarning("AppConfig: unknown generator version `" + generator + "`, using legacy load strategy");
    std::vector<std::string> urls;
    for (const char* name : {"config_primary_host", "config_secondary_host"})
        if (const std::string host = BuildSettings::Host(name); !host.empty())
            urls.push_back(LegacyUrl(host, productionAppId));
    return urls;
}

void AppConfigLoader::Init(std::vector<std::string> addresses, Apply newApply, Progress newProgress) {
    configUrls = std::move(addresses);
    apply = std::move(newApply);
    progress = std::move(newProgress);
    loadConfigStartTime = engine::Time::Device();
    StartRequest();
}

void AppConfigLoader::StartRequest() {
    progress(false);
    phase = Phase::Request;
    loadTime = 0;
    answered = false;
    if (urlIndex == configUrls.size()) return;  // none at all: fails in the next frame
    engine::LogInfo("Loading config: " + configUrls[urlIndex]);
    request = Web::Send({.address = configUrls[urlIndex]}, [this](const auto& received) { TakeResponse(received); });
}

void AppConfigLoader::TakeResponse(const engine::WebResponse& received) {
    answered = true;
    response = received;
}

void AppConfigLoader::Update(double seconds) {
    if (phase == Phase::RetryWait) {
        retryTimeout -= seconds;
        if (retryTimeout <= 0) StartRequest();
        return;
    }
    if (phase == Phase::Idle) return;
    loadTime += seconds;
    const bool hasAddress = urlIndex < configUrls.size();
    if (!answered && hasAddress && loadTime < CONFIG_LOAD_TIMEOUT) return;
    if (!answered) {
        Web::Cancel(request);
        return LoadFailed();
    }
    if (!response.success || !TryApply(response.body, Source::Web, configUrls[urlIndex])) return LoadFailed();
    WriteCache(response.body);  // only what could be used: it must not replace a good copy
}

void AppConfigLoader::LoadFailed() {
    if (!configUrls.empty()) engine::LogInfo("Config failed to load");
    if (++urlIndex < configUrls.size()) return StartRequest();
    const auto cached = engine::ReadFile(engine::PrivateFolder() / CONFIG_FILE_NAME_JSON);
    if (cached && TryApply(*cached, Source::Cached, "cached")) return;
    const auto embedded = engine::Assets::Load<AppConfigObject>(CONFIG_FILE_NAME_ANDROID);
    if (embedded && TryApply(engine::ToJson(embedded->data), Source::Embedded, "embedded")) return;
    phase = Phase::RetryWait;
    retryTimeout = RETRY_TIMEOUT;
    urlIndex = 0;
    progress(true);
}

bool AppConfigLoader::TryApply(const std::string& text, Source source, const std::string& name) {
    if (text.size() > kLongestDocument) {
        engine::LogWarning(engine::Format("AppConfig: {} bytes are too many, and not used: {}", text.size(), name));
        return false;
    }
    if (const engine::Json document = engine::Json::Parse(text); document.IsObject() && !IsConfiguration(document)) {
        engine::LogWarning("AppConfig: this is no configuration, and not used: " + name);
        return false;
    }
    if (!apply(text, source)) return false;
    engine::LogInfo("Config loaded from: " + name);
    const int milliseconds = static_cast<int>((engine::Time::Device() - loadConfigStartTime) * 1000);
    VantelListener::Tell(&IVantelBaseListener::TrackConfigLoaded, name, milliseconds);
    phase = Phase::Idle;
    return true;
}

}  // namespace services
