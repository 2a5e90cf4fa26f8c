#pragma once
// One place in the row of pets that a house asks for: empty, or filled with a pet or its egg.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Image;
}

namespace game {

class AnimationsControllerUI;

class RoomLockGridElement : public engine::Component {
public:
    void EnablePetSkeleton(const std::string& skinName, float ageAlpha);
    void EnableCradleSkeleton(const std::string& skinName);
    void AnimateLockedPet();  // "this one is missing"

    static constexpr float ANIM_DURATION = 0.55f;  // seconds

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    void Fill();

    engine::Ref<engine::Image> lockedPetVisual;
    engine::Ref<engine::GameObject> checkMarkVisual;
    engine::Color lockedElementAnimationColor;
    std::vector<engine::Ref<AnimationsControllerUI>> petsAnimControllers, cradlesAnimControllers;  // one for each kind
    engine::Vec3 lockedPetInitialScale{1};
    engine::Color lockedPetColor;
};

}  // namespace game
