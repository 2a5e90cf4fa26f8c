/*
 * Holds the settings as one JSON object in memory, filled from the file when `Store` is
 * constructed. Getters read that object, while changes also raise a flag, and `Save` writes the
 * whole object if the flag is up.
 */
#include "engine/data/preferences.h"

#include "engine/core/appstatic.h"
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace engine {

namespace {

std::filesystem::path File() {
    return PreferenceFolder() / "preferences.json";
}

struct Store {
    Json values{Json::Object()};
    bool changed = false;
    // Without a file the store starts empty. A text that is no JSON object is set aside, and the
    // store starts empty too.
    Store() {
        const std::optional<std::string> text = ReadOwnFile(File());
        if (!text) return;
        Json read = Json::Parse(*text);
        if (read.IsObject())
            values = std::move(read);
        else
            SetAside(File());
    }
};
AppStatic<Store> store;

// Raises the flag even when the value is the same as before.
void Set(std::string_view key, Json value) {
    store->values.Set(key, std::move(value));
    store->changed = true;
}

}  // namespace

bool Preferences::Has(std::string_view key) {
    return store->values.Find(key);
}
std::int64_t Preferences::GetInt(std::string_view key, std::int64_t otherwise) {
    return store->values[key].Int(otherwise);
}
float Preferences::GetFloat(std::string_view key, float otherwise) {
    return static_cast<float>(store->values[key].Number(otherwise));
}
std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    // A number under this key is not converted: the caller gets `otherwise`.
    const Json& value = store->values[key];
    return value.IsText() ? value.Text() : std::string(otherwise);
}
void Preferences::SetInt(std::string_view key, std::int64_t value) {
    Set(key, value);
}
void Preferences::SetFloat(std::string_view key, float value) {
    Set(key, value);
}
void Preferences::SetText(std::string_view key, std::string_view value) {
    Set(key, value);
}

// Copies all other members in their order. A key that is not there still raises the flag.
void Preferences::Remove(std::string_view key) {
    Json rest{Json::Object()};
    for (const auto& [name, value] : store->values.Members())
        if (name != key) rest.Append(name, value);
    store->values = std::move(rest);
    store->changed = true;
}

void Preferences::RemoveAll() {
    store->values = Json(Json::Object());
    store->changed = true;
}

void Preferences::Save() {
    // The exchange lowers the flag, so a second call without a change in between writes nothing.
    if (std::exchange(store->changed, false)) SaveFiles({{File(), store->values.Write(true)}});
}

}  // namespace engine
