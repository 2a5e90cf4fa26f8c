/*
 * Turns the text of a link into a call of the operation registered for it. Created registers the
 * configured controllers, whose routes gather in one list, then handles the link that launched the
 * app; Update passes on those that arrive later. Each text is parsed, checked against the
 * configuration for the current platform and then compared with the routes, of which the first
 * match is called. A link therefore needs both an enabled entry in the configuration and a route
 * whose owner still exists.
 */
#include "services/base/deeplinkingmanager.h"

#include <algorithm>
#include <cctype>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "platform/device/links.h"
#include "services/base/systemutils.h"
#include "services/debug/sdkdebug.h"

namespace services {

namespace {

constexpr std::size_t kLongestInLog = 200;  // anybody can send a link

void Report(const std::string& problem) {
    engine::LogError(problem);
    SDKDebug::Log(ServiceName::DeepLinking, problem);
}

// Inner slashes stay: "//a/b/" has its first other character at 2 and its last at 4, so 3
// characters are taken, "a/b". Slashes alone give an empty string.
std::string TrimSlashes(std::string_view path) {
    const std::size_t first = path.find_first_not_of('/');
    if (first == std::string_view::npos) return {};
    return std::string(path.substr(first, path.find_last_not_of('/') - first + 1));
}

bool IsKey(std::string_view key) {
    // The test for empty must come first, as key[0] is read next. The lambda takes unsigned char
    // because std::isalnum is undefined for negative values.
    return !key.empty() && key[0] != '.' &&
           std::ranges::all_of(key, [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '.'; });
}

}  // namespace

std::optional<Link> Link::Parse(std::string_view text) {
    const std::size_t schemeEnd = text.find("://");
    if (schemeEnd == std::string_view::npos || schemeEnd == 0) return std::nullopt;
    Link link;
    link.scheme = engine::LowerCase(text.substr(0, schemeEnd));
    text.remove_prefix(schemeEnd + 3);
    const std::string_view address = text.substr(0, text.find_first_of("?#"));
    // Without a slash find gives npos; the minimum makes that the end, so the path is empty.
    const std::size_t slash = std::min(address.find('/'), address.size());
    link.authority = engine::LowerCase(address.substr(0, slash));
    link.path = TrimSlashes(address.substr(slash));

    // Keeps the query with its leading '?' and drops the fragment. Without a '#' the count is
    // still larger than the rest, and substr stops at the end.
    text = text.substr(address.size(), text.find('#') - address.size());
    while (!text.empty()) {
        text.remove_prefix(1);  // the ? or & before the pair
        const std::string_view pair = text.substr(0, text.find_first_of("?&"));
        const std::size_t equals = pair.find('=');
        // Pairs without '=', without a value or with an unfit key are skipped, but a key that
        // comes twice rejects the whole link. Only the first '=' divides, so "a=b=c" gives a the
        // value "b=c".
        if (equals != std::string_view::npos && equals + 1 < pair.size() && IsKey(pair.substr(0, equals)))
            if (!link.query.emplace(pair.substr(0, equals), pair.substr(equals + 1)).second) return std::nullopt;
        text.remove_prefix(pair.size());
    }
    return link;
}

// --- routes ----------------------------------------------------------------------------------------------------------

void DeepLinkRouteList::Address(std::string newScheme, std::string newAuthority) {
    // Holds for the routes added from here on. Give both in lower case: a parsed link has them so,
    // and routes are compared exactly.
    scheme = std::move(newScheme);
    authority = std::move(newAuthority);
}

void DeepLinkRouteList::Add(std::string route, engine::Ref<engine::Object> owner,
                            std::function<void(const Link&)> call) {
    // Scheme and authority are copied into the route, so a later Address leaves it unchanged.
    routes.push_back({scheme, authority, TrimSlashes(route), owner, std::move(call)});
}

// One of the names, several of them joined by commas, or a number that has a name.
bool DeepLinkRouteList::ConvertEnum(std::string_view text, const engine::EnumTable& names, std::int64_t& value) {
    // A number without a name is refused here and is not tried as a list of names.
    if (Convert(text, value)) return !names.NameOf(value).empty();
    value = 0;
    for (const std::string_view name : engine::Split(text, ",")) {
        const std::optional<std::int64_t> part = names.ValueOf(name);
        if (!part) return false;
        // Names are joined bit by bit: values 1 and 2 give 3, which NameOf must then know as well.
        value |= *part;
    }
    return !names.NameOf(value).empty();
}

void DeepLinkRouteList::ReportUnreadable(const char* name, const char* type, std::string_view text) {
    Report(engine::Format("[DeepLinking] Error! Provided parameter {} cannot be converted to {}. Full message: '{}'",
                          name, engine::detail::TypeName(type), text.substr(0, kLongestInLog)));
}

// --- the configuration -----------------------------------------------------------------------------------------------

void DeepLinkConfigObject::DeepLinkData::Fields(engine::FieldList& f) {
    f("enabled", enabled);
    f("scheme", scheme);
    f("authority", authority);
    f("route", route);
}

void DeepLinkConfigObject::PlatformDeepLinkData::Fields(engine::FieldList& f) {
    f("enabled", enabled);
    f("platform", platform);
    f("deepLinks", deepLinks);
}

void DeepLinkConfigObject::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("platformDeepLinkData", platformDeepLinkData);
}

// --- the manager -----------------------------------------------------------------------------------------------------

void DeepLinkingManager::Created() {
    // A second manager destroys its own object and registers nothing; the first stays in charge.
    if (instance) return object().Destroy();
    instance = this;
    object().Persist();
    SDKDebug::InitDebugService(ServiceName::DeepLinking);
    // Must precede the launch link, which is matched at once against the routes listed so far. A
    // controller registered later does not get that link.
    for (const auto& controller : controllers) RegisterController(controller.Get());
    if (const std::string& link = platform::OutsideLinks::LaunchLink(); !link.empty()) OnDeepLinkActivated(link);
}

void DeepLinkingManager::Update() {
    platform::OutsideLinks::Deliver([this](const std::string& link) {
        if (!link.empty()) OnDeepLinkActivated(link);
    });
}

void DeepLinkingManager::RegisterController(engine::Component* controller) {
    // Has to come before typeid, which throws on a dereferenced null pointer.
    if (!controller) return Report("[DeepLinking] Error! Cannot register a null controller");
    const std::string type = engine::detail::TypeName(typeid(*controller).name());
    auto* routes = dynamic_cast<DeepLinkRoutes*>(controller);
    if (!routes)
        return Report(engine::Format(
            "[DeepLinking] Error! Cannot register controller. Class '{}' is missing DeepLinkRoutes", type));
    // A controller counts as registered once a route has it as owner, so ListRoutes should pass
    // the controller itself.
    if (std::ranges::count(routeList.routes, engine::Ref<engine::Object>(controller), &DeepLinkRouteList::Route::owner))
        return Report(
            engine::Format("[DeepLinking] Warning! Deep link controller of type '{}' already registered", type));
    routes->ListRoutes(routeList);
}

bool DeepLinkingManager::IsActive(const Link& link) const {
    if (!deepLinkConfig) return false;
    for (const auto& platform : deepLinkConfig->platformDeepLinkData) {
        // Several entries may name the same platform; the enabled ones are all searched.
        if (!platform.enabled || platform.platform != SystemUtils::GetCurrentPlatformName()) continue;
        for (const auto& entry : platform.deepLinks)
            if (entry.enabled && engine::LowerCase(entry.scheme) == link.scheme &&
                engine::LowerCase(entry.authority) == link.authority && TrimSlashes(entry.route) == link.path)
                return true;
    }
    return false;
}

void DeepLinkingManager::OnDeepLinkActivated(const std::string& text) {
    const std::optional<Link> link = Link::Parse(text);
    if (!link) return Report("[DeepLinking] This is no link: " + text.substr(0, kLongestInLog));
    if (!IsActive(*link)) return;
    // The owner is tested before the call because the stored function holds only a plain pointer
    // to it.
    for (const DeepLinkRouteList::Route& route : routeList.routes)
        if (route.owner && route.scheme == link->scheme && route.authority == link->authority &&
            route.route == link->path)
            return route.call(*link);
}

void DeepLinkingManager::Fields(engine::FieldList& f) {
    f("deepLinkConfig", deepLinkConfig);
    f("controllers", controllers);
}

}  // namespace services
