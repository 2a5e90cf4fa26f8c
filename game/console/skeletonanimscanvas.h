#pragma once
// Shows what each track of a chosen skeleton of the scene plays just now.

#include <array>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class Dropdown;
class Label;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class SkeletonAnimsCanvas : public engine::Component {
public:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    static constexpr int kRows = 8;

    void LoadSkeletons();
    void SelectSkeletonObject(int index);
    void ChangeDepth(int by);
    void Clear();
    std::string PathOf(const engine::GameObject& object) const;  // from the object upwards

    std::vector<engine::Ref<engine::SkeletonAnimation>> skeletons;
    engine::Ref<engine::SkeletonAnimation> selected;
    engine::Ref<engine::Dropdown> dropdownList;
    engine::Ref<engine::Label> currentDepth;
    std::array<engine::Ref<engine::Label>, kRows> rows;
    int maxDepth = 2;  // names of a path
};

}  // namespace game
