#pragma once
// Shows the pet that the player brought along, on every skeleton of a small game that stands for it: its breed, age and
// clothes. Pets of other rooms than the game's own stay at home; then the game's own pet plays.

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
    // In the rig of that skeleton, or, without one, of the pet's species.
    bool SkinExists(const std::string& skin, engine::SkeletonAnimation* skeleton) const;
    void SetPetSkins(const std::string& skin);
    const std::string& GetPetSkin() const { return petSkin; }

    void Created() override;  // overrides call it first
    void Fields(engine::FieldList& f) override;

protected:
    std::vector<engine::Ref<engine::SkeletonAnimation>> skeletonAnimationList;
    std::vector<engine::Ref<engine::SkeletonGraphic>> skeletonGraphicList;
    std::string defaultPetSkin;  // of the game's own pet
    std::string petSkin;         // the one that was chosen
};

// The skin of the pet that came along; "" when it did not come from the game's own room.
std::string SkinOfPlayersPet();

// A motion that children and adults have of their own: "child00minigameAim" for the skin of a child.
std::string AnimationOfAge(const std::string& skin, const std::string& motion);

}  // namespace game
