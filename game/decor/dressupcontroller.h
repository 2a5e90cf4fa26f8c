#pragma once
// Dresses pets: puts what they wear onto their own look. Also the dress-up mode of a room.

#include <memory>
#include <string>
#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class SkeletonAnimation;
class Skin;
}

namespace game {

class DressupCharacter;
class SkeletonSlotAttachment;

class DressupController : public MonoSingleton<DressupController> {
public:
    using SkinRef = std::shared_ptr<const engine::Skin>;

    bool IsDressUpActive() const { return dressUpActive; }
    void RemoveFromAvailablePets(const DressupCharacter& pet);

    void SelectPet(DressupCharacter& pet);                        // whom the next two dress
    void SetAttachmentPreview(const SkeletonSlotAttachment& item, bool playSound);
    void RemoveAttachment(const SkeletonSlotAttachment& item);

    void LoadOriginAttachments(DressupCharacter& pet);            // selects it and dresses it in what it owns
    // The default look with the named items on top; for copies of a pet too.
    static void LoadAttachments(engine::SkeletonAnimation& skeleton, const SkinRef& defaultSkin,
                                const std::vector<std::string>& items);

private:
    void ShowSelectedPet(const std::vector<std::string>& items);

    bool dressUpActive = false;
    engine::Ref<DressupCharacter> selectedPet;
};

}  // namespace game
