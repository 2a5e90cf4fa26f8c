#pragma once
// Anything that the dress-up screen can dress.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/shell/companionbreed.h"
#include "game/shell/identities.h"

namespace engine {
class Skin;
}

namespace game {

class AnimationsController;
class PetCompanionController;
class SpecialPowerController;

class DressupCharacter : public engine::Component {
public:
    virtual bool IsAvailableForDressup() = 0;
    virtual void PrepareForDressUp(engine::Vec3 startPosition, Facing rotation) = 0;
    virtual void ReturnFromDressUp() = 0;
    virtual void SetRotation(Facing rotation) = 0;
    virtual Facing GetRotationEnum() const = 0;
    virtual void ResetPreviewAttachments() = 0;
    virtual std::vector<std::string>* GetOriginAttachments() = 0;
    virtual std::vector<std::string>* GetPreviewAttachments() = 0;  // null where there is no preview
    virtual engine::GameObject& GetTransform() = 0;
    virtual Breed GetBreed() const = 0;
    virtual SpecialPowerController* GetSpecialPowerController() = 0;
    virtual std::shared_ptr<const engine::Skin> GetDefaultSkin() = 0;  // undressed
    virtual engine::Ref<AnimationsController> GetAnimControl() = 0;
    virtual PetCompanionController* GetAttachedCompanion() = 0;
    virtual void SetAttachedCompanion(CompanionBreed breed) = 0;
    virtual void RemoveAttachedCompanion() = 0;
};

}  // namespace game
