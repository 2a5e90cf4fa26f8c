#include "game/dressup/skeletonslotattachment.h"

#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"

namespace game {

std::shared_ptr<const engine::Skin> SkeletonSlotAttachment::GetAttachedSkin(const engine::Rig& rig) const {
    const engine::SkinRef item = rig.FindSkin(name);
    return item ? item : std::make_shared<engine::Skin>();
}

void SkeletonSlotAttachment::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("thumbnail", thumbnail);
}

}  // namespace game
