#pragma once
// Keeps its place free of things with certain tags: around a lesson nothing else stands in the way.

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
