#pragma once
// Shows the pet that the player brought along, on every skeleton of a small game that stands for it.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine {
class SkeletonAnimation;
class SkeletonGraphic;
}  // namespace engine

namespace game {

class BasePetsSkinController : public engine::Component {
public:
    bool SkinExists(const std::string& skin, engine::SkeletonAnimation* skeleton) const;
    void SetPetSkins(const std::string& skin);

    void Created() override;  // overrides call it first
    void Fields(engine::FieldList& f) override;

protected:
    std::vector<engine::Ref<engine::SkeletonAnimation>> skeletonAnimationList;
    std::vector<engine::Ref<engine::SkeletonGraphic>> skeletonGraphicList;
    std::string defaultPetSkin;  // of the game's own pet
    std::string petSkin;         // the one that was chosen
};

}  // namespace game
