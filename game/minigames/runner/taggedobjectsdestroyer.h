#pragma once
// Clears its place: what touches it and bears one of the tags is gone.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace game::runner {

class TaggedObjectsDestroyer : public engine::Component {
public:
    void TriggerEnter2D(engine::Collider2D& other) override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<std::string> tags;
};

}  // namespace game::runner
