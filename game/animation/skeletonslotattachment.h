#pragma once
// A thing to wear. Its name is its identity everywhere: in the lists of what pets wear, in records and in the shop.
//
// The pets' rigs have a template skin for each kind of thing, with pictures where it is worn. The item takes that skin
// and puts its own pictures in the place of the named ones; without pictures of its own the skin is worn as it is.

#include <memory>
#include <string>
#include <vector>

#include "engine/data/dataasset.h"

namespace engine {
class Rig;
class Skin;
class Sprite;
}  // namespace engine

namespace game {

struct SkeletonAttachmentInfo {
    engine::Ref<engine::Sprite> sprite;
    std::string skinSlotName;  // of the picture that it replaces, in the template skin
    void Fields(engine::FieldList& f);
};

class SkeletonSlotAttachment : public engine::DataAsset {
public:
    // The item alone, to be put on top of another skin; null for a rig that cannot wear it.
    std::shared_ptr<const engine::Skin> GetAttachedSkin(const engine::Rig& rig) const;
    std::shared_ptr<const engine::Skin> RemoveAllAttachments(const engine::Rig& rig) const;  // what it doesn't cover
    engine::Sprite* GetThumbnail() const;                                                    // for lists

    void Fields(engine::FieldList& f) override;

private:
    std::shared_ptr<const engine::Skin> TemplateSkin(const engine::Rig& rig) const;

    std::string skeletonSkinTemplateName;  // empty: the item's own name
    engine::Ref<engine::Sprite> thumbnail;
    std::vector<SkeletonAttachmentInfo> attachments;
};

}  // namespace game
