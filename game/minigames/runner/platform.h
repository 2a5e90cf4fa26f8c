#pragma once
// A platform to jump onto. Who runs into its side does so once.

#include "engine/core/component.h"

namespace game::runner {

class Platform : public engine::Component {
public:
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Collider2D> col;  // its side
};

}  // namespace game::runner
