#pragma once
// A part of the world that the way leads through. Its pictures have the same names in every folder.

#include <string>

#include "engine/core/object.h"

namespace engine {
class FieldList;
class Sprite;
}  // namespace engine

namespace game::runner {

struct Theme {
    std::string folder;      // "runner/snow"
    float distance = 0;      // it begins here
    bool playSplash = true;  // what lies between the tiles is water
    bool HasPicture(const std::string& name) const;
    engine::Ref<engine::Sprite> Picture(const std::string& name) const;
    void Fields(engine::FieldList& f);
};

}  // namespace game::runner
