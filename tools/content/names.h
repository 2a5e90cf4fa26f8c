#pragma once
// Names that are written wrongly and would silently do nothing: a colour in a drawing that no table of colours has, and
// the other way round; a bone or slot that no puppet of the family has (families share poses and motions, so a name
// need not be known to each of them).

#include <filesystem>

namespace content {

void CheckNames(const std::filesystem::path& rigs);  // throws with all that it found

}  // namespace content
