#pragma once
// The drawings below content/art, one sprite each, a group of pages for each folder, with the stills beside them
// (stills.h).
//
// sprites.json in a folder gives what differs, by name, "*" standing for any letters; later entries win:
//     {"*": {"pivot": [0.5, 0]}, "button-*": {"border": [40, 20, 40, 30]}}
//   pivot   in the picture, 0..1 from its lower left corner; [0.5, 0.5]
//   border  left, bottom, right, top: kept when the picture is stretched, in pixels of the drawing
//   scale   pixels on the page for one of the drawing; 2
//   parts   groups of the drawing that are also sprites of their own, NAME/PART, at the same place in a picture of the
//           same size; NAME/rest is what remains. Each may have a "border": {"icon": {}, "rest": {"border": [...]}}

#include <filesystem>
#include <string>

namespace content {

void CompilePictures(const std::filesystem::path& source, const std::filesystem::path& folder, const std::string& group,
                     const std::filesystem::path& out);

}  // namespace content
