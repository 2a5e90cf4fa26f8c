#include "services/base/buildsettings.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace services {

namespace {

engine::Json ReadSettings() {
    const std::filesystem::path path = engine::ShippedFolder() / "services.json";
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
    return (*settings)[name].Text();
}
void BuildSettings::Set(std::string_view name, std::string_view value) {
    settings->Set(name, value);
}

}  // namespace services
