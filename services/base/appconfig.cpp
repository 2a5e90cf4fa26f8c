#include "services/base/appconfig.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/record.h"
#include "services/base/abtesting.h"
#include "services/base/appconfigloader.h"
#include "services/base/buildsettings.h"
#include "services/base/privacysettings.h"
#include "services/base/systemutils.h"
#include "services/base/timeutils.h"

namespace services {

namespace {

std::string IdOf(const char* name) {
    const std::string id = BuildSettings::Get(name);
    return id.empty() ? "0" : id;
}

struct Config {
    AppConfig::State state = AppConfig::State::Loading;
    std::optional<AppConfigData> data;
    bool usingEmbeddedConfig = false;
    std::string productionAppId = IdOf("production_app_id"), appId = IdOf("app_id");
    AppConfig::Account account = AppConfig::Account::Pexoverse;
    AppConfigLoader loader;
};
engine::AppStatic<Config> config;

void SetState(AppConfig::State state) {
    if (std::exchange(config->state, state) != state) AppConfig::OnStateChanged().Raise(state);
}

bool InitData(const std::string& text, AppConfigLoader::Source source) {
    AppConfigData data;
    std::string problem;
    if (!engine::FromJson(text, data, &problem)) {
        engine::LogWarning("AppConfig: Failed to initialize AppConfig with error: " + problem);
        return false;
    }
    config->data = std::move(data);
    const AppConfigInfo& info = config->data->info;
    config->productionAppId = info.production_app_id;
    ABTesting::AssignTest();
    PrivacySettings::Init();
    AppConfig::OnConfigInitialized().Raise();
    const AppConfigSettings& settings = config->data->settings;
    engine::LogInfo(engine::Format("Config loaded: {}, rewarded_ads_enabled: {}, interstitial_ads_enabled: {}",
                                   info.bundle_id, settings.rewarded_ads_enabled, settings.interstitial_ads_enabled));
    SetState(AppConfig::State::Loaded);
    if (source == AppConfigLoader::Source::Embedded) {  // until here all saw the document's own country
        config->data->info.country = "XX";
        config->usingEmbeddedConfig = true;
    }
    return true;
}

}  // namespace

AppConfig::State AppConfig::GetState() {
    return config->state;
}
const AppConfigData* AppConfig::Data() {
    return config->data ? &*config->data : nullptr;
}
bool AppConfig::UsingEmbeddedConfig() {
    return config->usingEmbeddedConfig;
}
const std::string& AppConfig::ProductionAppId() {
    return config->productionAppId;
}
const std::string& AppConfig::AppId() {
    return config->appId;
}
AppConfig::Account AppConfig::GetAccount() {
    return config->account;
}

void AppConfig::Init() {
    config->account = GetCurrentAppAcount(SystemUtils::GetBundleID());
    config->loader.Init(AppConfigLoader::BuildConfigUrls(config->productionAppId), InitData,
                        [](bool failed) { SetState(failed ? State::Failed : State::Loading); });
}

void AppConfig::Update() {
    config->loader.Update(TimeUtils::CappedUnscaledDeltaTime());
}

AppConfig::Account AppConfig::GetCurrentAppAcount(std::string_view bundleId) {
    constexpr std::array<std::string_view, 3> kSaltmoss{
        "com.pexoverse.app.critterchamp", "com.pexoverse.app.blooplings", "com.pexoverse.app.wumbletsmeadow"};
    if (std::ranges::count(kSaltmoss, bundleId)) return Account::Saltmoss;
    if (bundleId.starts_with("com.brindlecovebabygames")) return Account::Brindlecove;
    if (bundleId.starts_with("com.quorrel")) return Account::Quorrel;
    if (bundleId.starts_with("games.saltmoss")) return Account::Saltmoss;
    return Account::Pexoverse;
}

void AppConfigObject::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    data.Fields(f);
}

}  // namespace services
