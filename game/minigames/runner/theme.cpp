/*
 * Finds a theme's pictures by joining its folder and a name: "runner/snow" and "hill" give
 * "runner/snow/hill". HasPicture asks about the same path that Picture loads.
 */
#include "game/minigames/runner/theme.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"

namespace game::runner {

bool Theme::HasPicture(const std::string& name) const {
    return engine::Assets::Exists<engine::Sprite>(folder + "/" + name);
}

engine::Ref<engine::Sprite> Theme::Picture(const std::string& name) const {
    return engine::Assets::Load<engine::Sprite>(folder + "/" + name);
}

void Theme::Fields(engine::FieldList& f) {
    f("folder", folder);
    f("distance", distance);
    f("playSplash", playSplash);
}

}  // namespace game::runner
