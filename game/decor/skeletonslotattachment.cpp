/*
 * Looks up a skin by name in a rig and returns an empty skin, not null, when there is none.
 */
#include "game/decor/skeletonslotattachment.h"

#include "engine/skeleton/rig.h"

namespace game {

std::shared_ptr<const engine::Skin> SkeletonSlotAttachment::GetAttachedSkin(const engine::Rig& rig) const {
    const engine::SkinRef item = rig.FindSkin(name);
    return item ? item : std::make_shared<engine::Skin>();
}

}  // namespace game
