#pragma once
// Is filled with juice.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game::findmissingobjects {

class Glass : public engine::Component {
public:
    void Fill(engine::Color color);
    void SetColor(engine::Color color);  // of the juice

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> fill;
};

}  // namespace game::findmissingobjects
