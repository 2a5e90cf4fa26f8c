#include "services/base/urlopener.h"

#include <array>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/data/prefab.h"
#include "services/base/appconfig.h"
#include "services/base/buildsettings.h"
#include "services/base/uiwebview.h"
#include "services/base/webpage.h"

namespace services {

namespace {

engine::AppStatic<engine::Ref<engine::GameObject>> browser;

// The same address again, behind a link.
std::string OfflinePage(const std::string& url) {
    std::string escaped;
    for (const char c : url) escaped += c == '"' ? "%22" : c == '&' ? "&amp;" : std::string(1, c);
    return "<title>No connection</title><p>This page needs the internet. Please ask a grown-up to check the "
           "connection.</p><a href=\"" +
           escaped + "\">Try again</a>";
}

bool AllowsNavigation() {
    return AppConfig::Data() && AppConfig::Data()->settings.allow_webview_navigation;
}

}  // namespace

void UrlOpener::Show(const std::string& url) {
    if (IsOpen() || !IsWebAddress(url)) return;
    engine::GameObject& object = engine::Assets::Load<engine::Prefab>("ui/Browser")->Instantiate();
    *browser = &object;
    UIWebView& view = object.Need<UIWebView>();
    view.OnFinishedLoading.Add(&view, [&view](const std::string& address) {
        const bool isOffline = address.empty();
        view.SetNavigationEnabled(isOffline || AllowsNavigation());
    });
    view.OnFinishedLoadingWithError.Add(&view,
                                        [&view](const std::string& address, const engine::WebResponse& response) {
                                            view.SetHtml(response.connected ? response.body : OfflinePage(address));
                                        });
    object.SetActive(true);
    view.SetLink(url);
}

bool UrlOpener::IsOpen() {
    return *browser && !(*browser)->IsDestroyed();
}

// --- the maker's pages -----------------------------------------------------------------------------------------------

std::string PrivacyPolicyController::GetPrivacyPolicyURL() {
    constexpr std::array kSettings{"privacy_policy_pexoverse", "privacy_policy_brindlecove", "privacy_policy_quorrel",
                                   "privacy_policy_saltmoss"};
    const AppConfigData* config = AppConfig::Data();
    if (config && !config->settings.privacy_policy_link.empty()) return config->settings.privacy_policy_link;
    return BuildSettings::Get(kSettings.at(static_cast<std::size_t>(AppConfig::GetAccount())));
}

void PrivacyPolicyController::Show() {
    UrlOpener::Show(GetPrivacyPolicyURL());
}

void TermsController::OpenTermsOfServicePage() {
    const AppConfigData* config = AppConfig::Data();
    const std::string link = config ? config->settings.terms_of_use_link : "";
    UrlOpener::Show(link.empty() ? BuildSettings::Get("terms_of_use") : link);
}

}  // namespace services
