/*
 * Reads the services' settings from a JSON file in the shipped folder into one app-wide object,
 * from which Get hands out values as text and Host only those addresses that pass the privacy
 * check. Set changes the object in memory and leaves the file as it is.
 */
#include "services/base/buildsettings.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/net/web.h"

namespace services {

namespace {

engine::Json ReadSettings() {
    const std::filesystem::path path = engine::ShippedFolder() / "services.json";
    // A missing file gives no settings and no log line, unlike one that does not parse to an
    // object.
    if (!std::filesystem::exists(path)) return {};
    std::string error;
    engine::Json settings = engine::Json::Parse(engine::ReadFile(path).value_or(""), &error);
    if (settings.IsObject()) return settings;
    engine::LogError(engine::Format("{}: {}: all services stay silent", path.string(), error));
    return {};
}
engine::AppStatic<engine::Json> settings(ReadSettings);

}  // namespace

std::string BuildSettings::Get(std::string_view name) {
    const engine::Json& value = (*settings)[name];
    return value.IsNumber() ? value.Write() : value.Text();  // ids are written either way
}
std::string BuildSettings::Host(std::string_view name) {
    const std::string host = Get(name);
    if (host.empty()) return host;
    // The slash lets callers append a path directly; one already there is not doubled.
    if (engine::Web::IsPrivate(host)) return host.ends_with('/') ? host : host + '/';
    engine::LogOnce(engine::LogLevel::Error,
                    engine::Format("{}: this host is not asked, as it is no https address: {}", name, host));
    return {};
}
void BuildSettings::Set(std::string_view name, std::string_view value) {
    settings->Set(name, value);
}

}  // namespace services
