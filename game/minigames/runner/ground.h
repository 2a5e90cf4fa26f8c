#pragma once
// A tile of the way, in the look of the place that it lies in. The first one of a place shows the way into it.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace game::runner {

class Ground : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<std::string> sprites;  // names in the theme's folder
    std::string transitionSprite;
};

}  // namespace game::runner
