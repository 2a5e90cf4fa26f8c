/*
 * Builds the skins that dress a pet. An item finds its template skin in the rig and puts its
 * sprites into a copy; Dress looks items up by name and merges their skins over a copy of the
 * default one. Skins from the rig are copied before a change, because they are shared with
 * whatever else uses that rig. KindOf and RemoveSameKind work on names alone and need neither rig
 * nor asset.
 */
#include "game/animation/skeletonslotattachment.h"

#include <algorithm>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/shell/extensionmethods.h"

namespace game {

using namespace engine;

std::shared_ptr<const Skin> SkeletonSlotAttachment::TemplateSkin(const Rig& rig) const {
    return rig.FindSkin(skeletonSkinTemplateName.empty() ? name : skeletonSkinTemplateName);
}

std::shared_ptr<const Skin> SkeletonSlotAttachment::GetAttachedSkin(const Rig& rig) const {
    const SkinRef templateSkin = TemplateSkin(rig);
    // With nothing to replace, the rig's own skin is returned without a copy, which is why the
    // result is const.
    if (!templateSkin || attachments.empty()) return templateSkin;

    const auto attached = std::make_shared<Skin>(*templateSkin);
    attached->name = "AttachedSkin";
    for (const SkeletonAttachmentInfo& info : attachments) {
        const Skin::Entry* place = attached->FindByName(info.skinSlotName);
        if (!place) {
            LogError(Format("{}: the skin {} has no picture \"{}\"", name, templateSkin->name, info.skinSlotName));
            // One missing picture drops the whole item, so it is never worn half-finished.
            return nullptr;
        }
        attached->Set(place->slot, info.skinSlotName, place->picture.With(info.sprite));
    }
    return attached;
}

std::shared_ptr<const Skin> SkeletonSlotAttachment::RemoveAllAttachments(const Rig& rig) const {
    const SkinRef templateSkin = TemplateSkin(rig);
    if (!templateSkin) return nullptr;
    const auto bare = std::make_shared<Skin>(*templateSkin);
    // Looks in the untouched template while removing from the copy, so the entry pointer isn't
    // affected by the removal.
    for (const SkeletonAttachmentInfo& info : attachments)
        if (const Skin::Entry* place = templateSkin->FindByName(info.skinSlotName))
            bare->Remove(place->slot, info.skinSlotName);
    return bare;
}

Sprite* SkeletonSlotAttachment::GetThumbnail() const {
    // The item's own thumbnail goes first, then the sprite of its first attachment; with neither
    // the result is null.
    if (thumbnail || attachments.empty()) return thumbnail.Get();
    return attachments.front().sprite.Get();
}

// --- by name ---------------------------------------------------------------------------------------------------------

Ref<SkeletonSlotAttachment> SkeletonSlotAttachment::Find(const std::string& name) {
    if (!Assets::Exists<DataAsset>(name)) return nullptr;
    return dynamic_cast<SkeletonSlotAttachment*>(Assets::Load<DataAsset>(name).Get());
}

std::string SkeletonSlotAttachment::KindOf(const std::string& itemName) {
    std::string kind = itemName;
    // "Hat-2 (Easter)" becomes "Hat (Easter)" here; taking out the holiday then leaves "Hat " with
    // a space at the end, which the trimming removes.
    std::erase_if(kind, [](char c) { return c == '-' || (c >= '0' && c <= '9'); });
    for (const char* holiday : {"(Easter)", "(Christmas)"})
        if (kind.find(holiday) != kind.npos) return std::string(Trimmed(Without(kind, holiday)));
    return kind;
}

std::string SkeletonSlotAttachment::RemoveSameKind(std::vector<std::string>& worn, const std::string& itemName) {
    // An exact match goes before one of the same kind: with "Hat-1" and "Hat-2" worn, removing
    // "Hat-2" takes that one, while "Hat-3" takes "Hat-1", the first that contains "Hat".
    auto found = std::ranges::find(worn, itemName);
    if (found == worn.end())
        found = std::ranges::find_if(
            worn, [kind = KindOf(itemName)](const std::string& other) { return other.find(kind) != other.npos; });
    if (found == worn.end()) return "";
    // Moved out before the erase, which invalidates the iterator.
    std::string removed = std::move(*found);
    worn.erase(found);
    return removed;
}

void SkeletonSlotAttachment::Dress(SkeletonAnimation& skeleton, const SkinRef& defaultSkin,
                                   const std::vector<std::string>& items) {
    if (!defaultSkin) return;
    const auto dressed = std::make_shared<Skin>(*defaultSkin);
    for (const std::string& name : items) {
        const Ref<SkeletonSlotAttachment> item = Find(name);
        if (!item) {
            LogError("Attachment with name " + name + " was not found or selectedSkeleton is not set!");
            LogError("Such clothing option did not exist or no longer exists!");
            continue;
        }
        // Null for an item that this rig can't wear; it is passed over and the rest still goes on.
        if (const SkinRef skin = item->GetAttachedSkin(*skeleton.rig)) dressed->Add(*skin);
    }
    // Set once, after the loop, so the skeleton never shows a partly dressed skin.
    skeleton.GetSkeleton().SetSkin(dressed);
}

// --- authored values -------------------------------------------------------------------------------------------------

void SkeletonAttachmentInfo::Fields(FieldList& f) {
    f("sprite", sprite);
    f("skinSlotName", skinSlotName);
}

void SkeletonSlotAttachment::Fields(FieldList& f) {
    DataAsset::Fields(f);
    f("skeletonSkinTemplateName", skeletonSkinTemplateName);
    f("thumbnail", thumbnail);
    f("attachments", attachments);
}

}  // namespace game
