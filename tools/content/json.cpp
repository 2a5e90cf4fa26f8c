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
    static const Json nothing = Json::object();
    auto found = object.find(name);
    return found == object.end() ? nothing : *found;
}

}  // namespace content
