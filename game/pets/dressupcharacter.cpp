/*
 * Edits the two lists of item names and redraws the character from one of them. PutOnForAMoment
 * and TakeOff redraw at once from the preview list. The companion is kept apart from the clothes,
 * as a reference that is empty when there is none.
 */
#include "game/pets/dressupcharacter.h"

#include <algorithm>
#include <utility>

#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {

void Show(DressupCharacter& character, const std::vector<std::string>& items) {
    SkeletonSlotAttachment::Dress(character.GetAnimControl()->GetSkeletonAnimation(), character.GetDefaultSkin(),
                                  items);
}

}  // namespace

void DressupCharacter::SetAttachments(std::vector<std::string> names) {
    // Changes the lists only; the look follows at the next call that shows one of them.
    originAttachments = std::move(names);
    ResetPreviewAttachments();
}

void DressupCharacter::PutOnForAMoment(const SkeletonSlotAttachment& item) {
    // Read before RemoveSameKind changes the list. An item already on is removed and not added
    // again, so a second call with the same hat takes it off.
    const bool wasShown = std::ranges::find(previewAttachments, item.name) != previewAttachments.end();
    SkeletonSlotAttachment::RemoveSameKind(previewAttachments, item.name);
    if (!wasShown) previewAttachments.push_back(item.name);
    ShowPreviewAttachments();
}

// What it has on for a moment is in the preview list alone: the saved one is left as it is.
void DressupCharacter::TakeOff(const SkeletonSlotAttachment& item) {
    PlaySound("SN-dressup-item-off");
    // It has to leave both lists, or the next ResetPreviewAttachments would bring it back. Erasing
    // a name that isn't there does nothing.
    std::erase(originAttachments, item.name);
    std::erase(previewAttachments, item.name);
    ShowPreviewAttachments();
}

void DressupCharacter::ShowOriginAttachments() {
    Show(*this, originAttachments);
}
void DressupCharacter::ShowPreviewAttachments() {
    Show(*this, previewAttachments);
}

// --- the companion ---------------------------------------------------------------------------------------------------

PetCompanionController* DressupCharacter::GetAttachedCompanion() const {
    return companion.Get();
}

void DressupCharacter::RemoveAttachedCompanion() {
    if (!companion) return;
    companion->RemoveAudioSource();
    companion->object().Destroy();
    // Cleared at once, so that GetAttachedCompanion no longer returns the destroyed companion.
    companion = nullptr;
}

}  // namespace game
