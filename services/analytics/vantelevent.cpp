/*
 * Turns an analytics event into JSON by appending to a text. StaticJsonBuilder sets the commas and
 * leaves out empty values. VantelEvent uses it twice: to write the parameters into a string of
 * their own, and later to put that string, as it is, among the event's other fields.
 */
#include "services/analytics/vantelevent.h"

#include "engine/data/json.h"

namespace services {

// The first key clears isFirst and gets no comma; later ones get it in front. The key is not
// escaped, so it must hold no quotes or backslashes.
void StaticJsonBuilder::AddKey(std::string_view key) {
    if (!std::exchange(isFirst, false)) text += ',';
    ((text += '"') += key) += "\":";
}

void StaticJsonBuilder::AddKeyValuePair(std::string_view key, std::string_view value) {
    // Returns before AddKey, since a key without a value would break the JSON.
    if (value.empty()) return;
    AddKey(key);
    text += engine::Json(value).Write();
}
void StaticJsonBuilder::AddKeyValuePair(std::string_view key, std::int64_t value) {
    // Numbers take the same way as text. A 0 is still written, as its text is not empty.
    AddKeyValuePair(key, std::to_string(value));
}
void StaticJsonBuilder::AddKeyValuePair(std::string_view key, std::optional<int> value) {
    if (value) AddKeyValuePair(key, std::int64_t{*value});
}
// The text goes in unchanged, so it must already be valid JSON.
void StaticJsonBuilder::AddJsonString(std::string_view key, std::string_view json) {
    if (json.empty()) return;
    AddKey(key);
    text += json;
}

void VantelEvent::SetEventParameters(const EventParameters& parameters) {
    eventParametersJson.clear();
    // Counts the parameters given, including those whose empty value the builder leaves out.
    eventParametersCount = static_cast<int>(parameters.size());
    if (parameters.empty()) return;
    StaticJsonBuilder json(eventParametersJson);
    for (const auto& [key, value] : parameters) json.AddKeyValuePair(key, value);
}

void VantelEvent::Dispose() {
    static const VantelEvent kEmpty;
    *this = kEmpty;
    resultAction.RemoveAll();
}

void VantelEvent::AppendJson(std::string& text) const {
    StaticJsonBuilder json(text);
    json.AddKeyValuePair("ev", eventName);
    json.AddKeyValuePair("t", timeStamp);
    json.AddKeyValuePair("it", installTimeStamp);
    json.AddKeyValuePair("uid", userID);
    json.AddKeyValuePair("sn", sessionNumber);
    json.AddKeyValuePair("aid", appID);
    json.AddKeyValuePair("av", appVersionCode);
    json.AddKeyValuePair("c", country);
    json.AddKeyValuePair("p", platform);
    json.AddKeyValuePair("did", deviceID);
    json.AddKeyValuePair("tpmaj", majorVersion);
    json.AddKeyValuePair("tpmin", minorVersion);
    json.AddKeyValuePair("istn", installSourceName);
    json.AddKeyValuePair("istm", installSourceMedium);
    json.AddKeyValuePair("ists", installSourceSource);
    json.AddKeyValuePair("abid", abTestId);
    json.AddKeyValuePair("abv", abTestVariantId);
    json.AddKeyValuePair("dt", deviceType);
    json.AddJsonString("ep", eventParametersJson);
    json.AddJsonString("up", userParameters);
}

}  // namespace services
