#pragma once
// Still pictures of puppets, for cards and buttons: nobody draws a thing twice.
//
// stills.json in a folder below content/art says which, later entries win:
//     {"tub-*": {"rig": "toys/tub", "skin": "preset*"}}      tub-default in presetDefault, tub-cash1 in presetCash1 ...
//     {"Hat-1": {"rig": "pets/clothes", "skin": "Hat-1"}}    a piece of clothing by itself
//   pose    one of the puppet's
//   bone    only what hangs on it, by itself: a pet's "head"
//   without a colour of clothes that is left out: the "strap" of a bow tie
//   size    of the picture, which it fills but for the margin; [128, 128]
//   margin  4
//   box     in place of both: [x, y, width, height] of the puppet as they are, or in another "scale"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace content {

// Name -> drawing (SVG).
std::map<std::string, std::string> DrawStills(const std::filesystem::path& rigs, const std::filesystem::path& folder);

// The folders of what they show.
std::vector<std::filesystem::path> RigsOfStills(const std::filesystem::path& rigs, const std::filesystem::path& folder);

}  // namespace content
