#pragma once
// Addresses, ids, keys and salts of the maker's services. They stand in services.json beside the compiled content,
// never in the sources, and none has a default: a service that lacks its setting stays silent.

#include <string>
#include <string_view>

namespace services {

class BuildSettings {
public:
    static std::string Get(std::string_view name);  // empty without a setting
    // The address of a service, up to its last slash. Players' data and logins travel there: one that others on the way
    // could read is logged, and the service stays silent.
    static std::string Host(std::string_view name);
    static void Set(std::string_view name, std::string_view value);  // for tests, until the app ends

    static constexpr const char* BUNDLE_ID = "com.pexoverse.app.snuffanest";
    static constexpr const char* APP_VERSION = "1.0.0";
    static constexpr const char* ANDROID_SDK_VERSION = "36";
    static constexpr const char* GENERATOR_NAME = "production";
    static constexpr const char* BRANCH_NAME = "main";
};

}  // namespace services
