#pragma once
// Something in the way, in the look of the place that it stands in. A few can break: then a puppet stands there instead
// of a picture, and goes to pieces when the dog runs into it.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace game::runner {

class Obstacle : public engine::Component {
public:
    void Started() override;
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    struct Breakable {
        std::string folder;  // of the theme to which it belongs
        engine::Ref<engine::GameObject> puppet;
        void Fields(engine::FieldList& f);
    };

    std::vector<std::string> sprites;  // names in the theme's folder
    std::vector<Breakable> breakables;
    float timeToDestroy = 0.9f;                // seconds after it was touched
    engine::Ref<engine::GameObject> standing;  // the puppet, if it is one
};

}  // namespace game::runner
