#include "game/pets/dressupcharacter.h"

#include <algorithm>

#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {

void Show(DressupCharacter& character, const std::vector<std::string>& items) {
    SkeletonSlotAttachment::Dress(character.GetAnimControl()->GetSkeletonAnimation(), character.GetDefaultSkin(),
                                  items);
}

}  // namespace

void DressupCharacter::PutOnForAMoment(const SkeletonSlotAttachment& item) {
    std::vector<std::string>* shown = GetPreviewAttachments();
    if (!shown) return;
    const bool wasShown = std::ranges::find(*shown, item.name) != shown->end();
    SkeletonSlotAttachment::RemoveSameKind(*shown, item.name);
    if (!wasShown) shown->push_back(item.name);
    ShowPreviewAttachments();
}

// What it has on for a moment is in the preview list alone: the saved one is left as it is.
void DressupCharacter::TakeOff(const SkeletonSlotAttachment& item) {
    PlaySound("SN-dressup-item-off");
    std::vector<std::string>* owned = GetOriginAttachments();
    std::vector<std::string>* shown = GetPreviewAttachments();
    for (std::vector<std::string>* worn : {owned, shown})
        if (worn) std::erase(*worn, item.name);
    if (shown || owned) Show(*this, shown ? *shown : *owned);
}

void DressupCharacter::ShowOriginAttachments() {
    if (const std::vector<std::string>* owned = GetOriginAttachments()) Show(*this, *owned);
}

void DressupCharacter::ShowPreviewAttachments() {
    if (const std::vector<std::string>* shown = GetPreviewAttachments()) Show(*this, *shown);
}

}  // namespace game
