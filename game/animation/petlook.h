#pragma once
// How the player's pet looks, for skeletons of other scenes that stand for it.
//
//   PetLook("retrieverChild").Wear(skeleton);

#include <string>

namespace engine {
class SkeletonAnimation;
}

namespace game {

class PetLook {
public:
    explicit PetLook(std::string skinName);  // the breed, and its stage

    const std::string& SkinName() const { return skin; }
    const std::string& BreedName() const { return breed; }
    bool IsChild() const { return child; }
    std::string RigName() const;  // of its species

    // Rig, skin, growth and clothes. A rig that knows the pet is kept. Its first animation becomes that of its stage.
    void Wear(engine::SkeletonAnimation& skeleton) const;
    // Its clothes on top of that skin of the skeleton's rig.
    void Dress(engine::SkeletonAnimation& skeleton, const std::string& skinName) const;

private:
    std::string skin, breed;
    bool child = false;
};

}  // namespace game
