#pragma once
// Switches the outline of one activity's object on, in the colour for "may" or "may not".

#include <vector>

#include "engine/core/component.h"

namespace engine {
class SkeletonRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

class ObjectHighlightController : public engine::Component {
public:
    void EnableOutlines(bool canPerform);
    void DisableOutlines();

    void Disabled() override { DisableOutlines(); }
    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::Ref<engine::SpriteRenderer>> highlights;  // of objects drawn by pictures
    engine::Ref<engine::SkeletonRenderer> meshRend;               // of an object with a skeleton
    bool outlinesEnabled = false;
    bool canPerform = false;  // the colour shown
};

}  // namespace game
