#include "engine/core/log.h"
#include "engine/data/authored.h"
#include "engine/data/files.h"

namespace engine {

namespace {

// With the word for each "{}" in its texts. A text that is nothing else becomes the word itself, which may be a number.
Json Filled(const Json& json, const Json& word) {
    if (json.IsText()) {
        if (json.Text() == "{}") return word;
        std::string text = json.Text();
        const std::string filling = word.IsText() ? word.Text() : word.Write();
        for (std::size_t at = text.find("{}"); at != text.npos; at = text.find("{}", at + filling.size()))
            text.replace(at, 2, filling);
        return text;
    }
    if (json.IsList()) {
        Json::List items;
        for (const Json& item : json.Items()) items.push_back(Filled(item, word));
        return items;
    }
    if (!json.IsObject()) return json;
    Json::Object members;
    for (const auto& [name, member] : json.Members()) members.emplace_back(name, Filled(member, word));
    return members;
}

// Objects of a list that have "each" stand there once for each of its words.
Json Unfolded(const Json& json) {
    if (json.IsObject()) {
        Json::Object members;
        for (const auto& [name, member] : json.Members())
            if (name != "each") members.emplace_back(name, Unfolded(member));
        return members;
    }
    if (!json.IsList()) return json;
    Json::List all;
    for (const Json& item : json.Items()) {
        const Json* words = item.IsObject() ? item.Find("each") : nullptr;
        if (!words)
            all.push_back(Unfolded(item));
        else
            for (const Json& word : words->Items()) all.push_back(Unfolded(Filled(item, word)));
    }
    return all;
}

// The second one would be ignored without a word.
void ReportTwins(const Json& json, const std::string& file) {
    for (const Json& item : json.Items()) ReportTwins(item, file);
    const Json::Object& members = json.Members();
    for (const auto& [name, member] : members) {
        if (json.Find(name) != &member) LogError(Format("{}: \"{}\" stands twice in one object", file, name));
        ReportTwins(member, file);
    }
}

}  // namespace

Json ReadAuthored(const std::string& file) {
    const std::optional<std::string> text = ReadFile(ShippedFolder() / file);
    if (!text) throw std::runtime_error(file + " does not exist");
    std::string error;
    Json json = Json::Parse(*text, &error);
    if (!json.IsObject()) throw std::runtime_error(file + ": " + (error.empty() ? "no JSON object" : error));
    ReportTwins(json, file);
    return text->find("\"each\"") == text->npos ? std::move(json) : Unfolded(json);
}

}  // namespace engine
