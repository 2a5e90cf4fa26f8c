#pragma once
// Put parts of a picture in order by themselves, so that scene files need not say it for each of them.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class SkeletonAnimation;
}

namespace game::findbunnies {

// All that is below it lies one before the other, as they follow each other in the tree.
class ChildPositionSetter : public engine::Component {
public:
    void Created() override { Arrange(object()); }

private:
    int Arrange(engine::GameObject& parent, int before = 0);  // answers how many it has put in order
};

// Every sprite below it becomes a thing that answers a tap, named as its picture; those of a higher order first.
class SpritePositionSetter : public engine::Component {
public:
    void Created() override;
};

// Keeps the skeleton of its object in one colour, whatever is done to the skeleton.
class SkeletonColorSetter : public engine::Component {
public:
    void Enabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Color color;
    engine::Ref<engine::SkeletonAnimation> skeletonAnim;
};

}  // namespace game::findbunnies
