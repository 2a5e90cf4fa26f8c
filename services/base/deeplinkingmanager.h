#pragma once
// Hands links from outside, scheme://authority/route?name=value&..., to the operation registered for them.
//
// A component that answers links derives from DeepLinkRoutes and lists its routes with the names of their parameters:
//
//   void ListRoutes(DeepLinkRouteList& routes) override {
//       routes.Address("snuffanest", "deeplink");
//       routes.Add("print", {"text"}, this, &DeepLinkingController::PrintText);
//   }
//
// Parameters are matched by exact name: texts, numbers, enumerations by name or number, and lists of these ("1;2;3").
// One that is missing or cannot be read arrives as its type's empty value. A link is ignored unless the configuration
// enables it for this platform. Lives for the whole process.

#include <array>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/format.h"
#include "engine/data/dataasset.h"
#include "engine/net/web.h"

namespace services {

// A link taken apart. Scheme and authority are in lower case, the path has no slash at its ends.
struct Link {
    std::string scheme, authority, path;
    std::map<std::string, std::string, std::less<>> query;  // still escaped
    static std::optional<Link> Parse(std::string_view text);
};

class DeepLinkRouteList {
public:
    void Address(std::string scheme, std::string authority);

    template <class T, class... Parameters>
    void Add(std::string route, std::array<const char*, sizeof...(Parameters)> names, T* owner,
             void (T::*operation)(Parameters...)) {
        Add(std::move(route), engine::Ref<T>(owner), [owner, names, operation](const Link& link) {
            [&]<std::size_t... i>(std::index_sequence<i...>) {
                (owner->*operation)(Read<std::remove_cvref_t<Parameters>>(link, names[i])...);
            }
            (std::index_sequence_for<Parameters...>());
        });
    }

private:
    friend class DeepLinkingManager;
    struct Route {
        std::string scheme, authority, route;
        engine::Ref<engine::Object> owner;  // once it is gone the route counts no more
        std::function<void(const Link&)> call;
    };
    void Add(std::string route, engine::Ref<engine::Object> owner, std::function<void(const Link&)> call);

    template <class T>
    static T Read(const Link& link, const char* name);
    // False if the text has another form; the value is of no use then.
    template <class T>
    static bool Convert(std::string_view text, T& value);
    template <class T>
    static bool Convert(std::string_view text, std::vector<T>& values);
    static bool ConvertEnum(std::string_view text, const engine::EnumTable& names, std::int64_t& value);
    static void ReportUnreadable(const char* name, const char* type, std::string_view text);

    std::string scheme, authority;
    std::vector<Route> routes;
};

class DeepLinkRoutes {
public:
    virtual ~DeepLinkRoutes() = default;
    virtual void ListRoutes(DeepLinkRouteList& routes) = 0;
};

// Which links are answered on which platform.
class DeepLinkConfigObject : public engine::DataAsset {
public:
    struct DeepLinkData {
        bool enabled = false;
        std::string scheme, authority, route;
        void Fields(engine::FieldList& f);
    };
    struct PlatformDeepLinkData {
        bool enabled = false;
        std::string platform;  // "android"
        std::vector<DeepLinkData> deepLinks;
        void Fields(engine::FieldList& f);
    };
    std::vector<PlatformDeepLinkData> platformDeepLinkData;
    void Fields(engine::FieldList& f) override;
};

class DeepLinkingManager : public engine::Component {
public:
    static DeepLinkingManager* Instance() { return instance.Get(); }

    void RegisterController(engine::Component* controller);
    void OnDeepLinkActivated(const std::string& link);

    void Created() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    bool IsActive(const Link& link) const;

    static inline engine::Ref<DeepLinkingManager> instance;
    engine::Ref<DeepLinkConfigObject> deepLinkConfig;
    std::vector<engine::Ref<engine::Component>> controllers;
    DeepLinkRouteList routeList;
};

template <class T>
T DeepLinkRouteList::Read(const Link& link, const char* name) {
    const auto found = link.query.find(name);
    if (found == link.query.end()) return T{};
    const std::string text = engine::Web::Unescape(found->second);
    T value{};
    if (Convert(text, value)) return value;
    ReportUnreadable(name, typeid(T).name(), text);
    return T{};
}

template <class T>
bool DeepLinkRouteList::Convert(std::string_view text, T& value) {
    if constexpr (std::is_same_v<T, std::string>) {
        value = text;
        return true;
    } else if constexpr (std::is_same_v<T, bool>) {
        value = engine::EqualIgnoringCase(text, "true");
        return value || engine::EqualIgnoringCase(text, "false");
    } else if constexpr (engine::NamedEnum<T>) {
        std::int64_t number = 0;
        const bool known = ConvertEnum(text, EnumNames(T{}), number);
        value = static_cast<T>(number);
        return known;
    } else {
        const std::optional<T> number = engine::ReadNumber<T>(text);
        value = number.value_or(T{});
        return number.has_value();
    }
}

template <class T>
bool DeepLinkRouteList::Convert(std::string_view text, std::vector<T>& values) {
    for (const std::string_view piece : engine::Split(text, ";")) {
        T value{};
        if (!Convert(piece, value)) return false;
        values.push_back(std::move(value));
    }
    return true;
}

}  // namespace services
