#pragma once
// A thing to wear. Its name is its identity everywhere: in the lists of what pets wear, in records and in the shop.
//
// The pets' rigs have a template skin for each kind of thing, with pictures where it is worn. The item takes that skin
// and puts its own pictures in the place of the named ones; without pictures of its own the skin is worn as it is.
//
// A thing replaces another one of its kind: "Hat-2 (Easter)" is a Hat. See KindOf.

#include <memory>
#include <string>
#include <vector>

#include "engine/data/dataasset.h"

namespace engine {
class Rig;
class SkeletonAnimation;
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

    // --- by name -----------------------------------------------------------------------------------------------------
    static engine::Ref<SkeletonSlotAttachment> Find(const std::string& name);  // null if there is no such thing
    // The word by which items replace each other: the name without '-', digits and the holiday that it belongs to.
    static std::string KindOf(const std::string& itemName);
    // Takes the item out of the list, or else the first one of its kind. What it took; "" if there was none.
    static std::string RemoveSameKind(std::vector<std::string>& worn, const std::string& itemName);
    // The default look with the named items on top.
    static void Dress(engine::SkeletonAnimation& skeleton, const std::shared_ptr<const engine::Skin>& defaultSkin,
                      const std::vector<std::string>& items);

    void Fields(engine::FieldList& f) override;

private:
    std::shared_ptr<const engine::Skin> TemplateSkin(const engine::Rig& rig) const;

    std::string skeletonSkinTemplateName;  // empty: the item's own name
    engine::Ref<engine::Sprite> thumbnail;
    std::vector<SkeletonAttachmentInfo> attachments;
};

}  // namespace game
