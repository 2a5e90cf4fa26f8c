#include "services/base/urlopener.h"

#include <array>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"
#include "engine/net/web.h"
#include "services/base/appconfig.h"
#include "services/base/buildsettings.h"
#include "services/base/uiwebview.h"

namespace services {

namespace {

engine::AppStatic<engine::Ref<engine::GameObject>> browser;
engine::AppStatic<bool> isOpen;
engine::AppStatic<std::function<void()>> customPrivacyPolicyHandler;

bool AllowsNavigation() {
    return AppConfig::Data() && AppConfig::Data()->settings.allow_webview_navigation;
}

// Leads to the wanted page. Whoever asks for another one meanwhile gets it.
void ShowOfflinePage(UIWebView& view, const std::string& url) {
    constexpr std::string_view kPlace = "{redirectUrl}";
    std::string page =
        engine::ReadFile(engine::ShippedFolder() / "text/PrivacyPolicy/PrivacyPolicyNoWifi.html").value();
    std::string escaped;
    for (const char c : url) {
        const std::string_view letter(&c, 1);
        escaped += c == '&' ? "&amp;" : letter.find_first_of("\"<>") == 0 ? engine::Web::Escape(letter) : letter;
    }
    page.replace(page.find(kPlace), kPlace.size(), escaped);
    view.OnBrowserClosed.Remove(&view);
    *isOpen = false;
    view.SetNavigationEnabled(true);
    view.SetHtml(page);
}

// From now on the page and the browser are left to themselves.
void PageLoaded(UIWebView& view) {
    view.OnFinishedLoadingWithError.Remove(&view);
    view.OnFinishedLoading.Remove(&view);
    view.SetNavigationEnabled(AllowsNavigation());
}

}  // namespace

void UrlOpener::Show(const std::string& url) {
    if (*isOpen || !engine::Web::IsAddress(url)) return;
    if (*browser) (*browser)->Destroy();
    engine::GameObject& object = engine::Assets::Load<engine::Prefab>("ui/Browser")->Instantiate();
    *browser = &object;
    *isOpen = true;
    UIWebView& view = object.Need<UIWebView>();
    view.OnBrowserClosed.Add(&view, [] { *isOpen = false; });
    view.OnFinishedLoading.Add(&view, [&view](const std::string& address) {
        if (!address.empty()) PageLoaded(view);
    });
    view.OnFinishedLoadingWithError.Add(&view,
                                        [&view](const std::string& address, const engine::WebResponse& response) {
                                            if (!response.connected) ShowOfflinePage(view, address);
                                        });
    object.SetActive(true);
    view.SetLink(url);
}

bool UrlOpener::IsOpen() {
    return *isOpen;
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
    if (*customPrivacyPolicyHandler) return (*customPrivacyPolicyHandler)();
    UrlOpener::Show(GetPrivacyPolicyURL());
}

void PrivacyPolicyController::SetCustomPrivacyPolicyHandler(std::function<void()> show) {
    *customPrivacyPolicyHandler = std::move(show);
}

void TermsController::OpenTermsOfServicePage() {
    const AppConfigData* config = AppConfig::Data();
    const std::string link = config ? config->settings.terms_of_use_link : "";
    UrlOpener::Show(link.empty() ? BuildSettings::Get("terms_of_use") : link);
}

}  // namespace services
