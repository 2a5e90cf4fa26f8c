#pragma once
// Anything that wears clothes. Its look is always made anew from its own skin and a list of names, of which it has two:
// the origin list, which is saved, and the preview list, which it shows: the same, and what it has on for a moment (a
// party hat, a ball in its mouth).

#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "game/records/companionbreed.h"
#include "game/records/identities.h"

namespace engine {
class Skin;
}

namespace game {

class AnimationsController;
class PetCompanionController;
class SkeletonSlotAttachment;
class SpecialPowerController;

class DressupCharacter : public engine::Component {
public:
    void PutOnForAMoment(const SkeletonSlotAttachment& item);  // in the preview list alone; off, if it has it on
    void TakeOff(const SkeletonSlotAttachment& item);
    void ShowOriginAttachments();
    void ShowPreviewAttachments();
    void ResetPreviewAttachments() { previewAttachments = originAttachments; }
    std::vector<std::string>& GetOriginAttachments() { return originAttachments; }
    std::vector<std::string>& GetPreviewAttachments() { return previewAttachments; }
    const std::shared_ptr<const engine::Skin>& GetDefaultSkin() const { return defaultSkin; }

    PetCompanionController* GetAttachedCompanion() const;
    virtual void SetAttachedCompanion(CompanionBreed breed) = 0;
    void RemoveAttachedCompanion();

    engine::Event<> onDisabled;  // it can be dressed no longer

    virtual bool IsAvailableForDressup() = 0;
    virtual void PrepareForDressUp(engine::Vec3 startPosition, Facing rotation) = 0;
    virtual void ReturnFromDressUp() = 0;
    virtual void SetRotation(Facing rotation) = 0;
    virtual Facing GetRotationEnum() const = 0;
    virtual Breed GetBreed() const = 0;
    virtual SpecialPowerController* GetSpecialPowerController() = 0;
    virtual engine::Ref<AnimationsController> GetAnimControl() = 0;

protected:
    void SetAttachments(std::vector<std::string> names);  // of both lists

    std::shared_ptr<const engine::Skin> defaultSkin;  // undressed
    std::vector<std::string> originAttachments, previewAttachments;
    engine::Ref<PetCompanionController> companion;
};

}  // namespace game
