#include "game/animation/skeletonslotattachment.h"

#include "engine/core/log.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"

namespace game {

using namespace engine;

std::shared_ptr<const Skin> SkeletonSlotAttachment::TemplateSkin(const Rig& rig) const {
    return rig.FindSkin(skeletonSkinTemplateName.empty() ? name : skeletonSkinTemplateName);
}

std::shared_ptr<const Skin> SkeletonSlotAttachment::GetAttachedSkin(const Rig& rig) const {
    const SkinRef templateSkin = TemplateSkin(rig);
    if (!templateSkin || attachments.empty()) return templateSkin;

    const auto attached = std::make_shared<Skin>(*templateSkin);
    attached->name = "AttachedSkin";
    for (const SkeletonAttachmentInfo& info : attachments) {
        const Skin::Entry* place = attached->FindByName(info.skinSlotName);
        if (!place) {
            LogError(Format("{}: the skin {} has no picture \"{}\"", name, templateSkin->name, info.skinSlotName));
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
    for (const SkeletonAttachmentInfo& info : attachments)
        if (const Skin::Entry* place = templateSkin->FindByName(info.skinSlotName))
            bare->Remove(place->slot, info.skinSlotName);
    return bare;
}

Sprite* SkeletonSlotAttachment::GetThumbnail() const {
    if (thumbnail || attachments.empty()) return thumbnail.Get();
    return attachments.front().sprite.Get();
}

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
