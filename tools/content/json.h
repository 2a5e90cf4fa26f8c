#pragma once
// Reading the sources of the content. Members are kept in the order of the file.

#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>
#include <string>

namespace content {

using Json = nlohmann::ordered_json;

Json ReadJson(const std::filesystem::path& file);  // throws with the file's name and place of the fault

// The member, or an empty object if there is none.
const Json& Member(const Json& object, const std::string& name);

// Throws at a member that is none of the known ones: written wrongly it would silently do nothing.
void CheckMembers(const std::string& what, const Json& object, const std::set<std::string>& known);

}  // namespace content
