/*
 * Reads JSON files and looks up or checks their members, with errors that name the file or object
 * concerned.
 */
#include "tools/content/json.h"

#include "tools/content/files.h"

namespace content {

Json ReadJson(const std::filesystem::path& file) {
    try {
        return Json::parse(ReadText(file));
    } catch (const Json::exception& fault) {
        throw std::runtime_error(file.string() + ": " + fault.what());
    }
}

const Json& Member(const Json& object, const std::string& name) {
    // Static, so that the reference returned stays valid; a found member lives only as long as
    // `object`.
    static const Json nothing = Json::object();
    auto found = object.find(name);
    return found == object.end() ? nothing : *found;
}

void CheckMembers(const std::string& what, const Json& object, const std::set<std::string>& known) {
    for (const auto& [name, value] : object.items()) {
        if (!known.contains(name)) throw std::runtime_error(what + " has no member " + name);
    }
}

}  // namespace content
