/*
 * Turns a clothing asset into a skin for a given rig and picks the picture that stands for it in
 * lists. Without attachments the rig's own template skin is used as it is. With them, a copy of
 * the template gets their sprites.
 */
#include "game/dressup/skeletonslotattachment.h"

#include "engine/core/log.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"

namespace game {

using namespace engine;

std::shared_ptr<const Skin> SkeletonSlotAttachment::GetAttachedSkin(const Rig& rig) const {
    const std::string& templateName = skeletonSkinTemplateName.empty() ? name : skeletonSkinTemplateName;
    const SkinRef templateSkin = rig.FindSkin(templateName);
    if (!templateSkin || attachments.empty()) return templateSkin;

    // Works on a copy, since the template belongs to the rig and must stay as it is.
    const auto attached = std::make_shared<Skin>(*templateSkin);
    attached->name = "AttachedSkin";
    for (const SkeletonAttachmentInfo& info : attachments) {
        const Skin::Entry* place = attached->FindByName(info.skinSlotName);
        // One missing picture gives up the whole item, so it is never worn in part.
        if (!place) {
            LogError(Format("{}: the skin {} has no picture \"{}\"", name, templateName, info.skinSlotName));
            return nullptr;
        }
        attached->Set(place->slot, info.skinSlotName, place->picture.With(info.sprite));
    }
    return attached;
}

Sprite* SkeletonSlotAttachment::GetThumbnail() const {
    // The first attachment's sprite stands in for a missing thumbnail. With neither, the answer is
    // null.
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
