#pragma once
// A thing to wear. Its name is also the name of the skin that the pets' rigs have for it ("Hat-1").

#include <memory>

#include "engine/data/dataasset.h"

namespace engine {
class Rig;
class Skin;
class Sprite;
}

namespace game {

class SkeletonSlotAttachment : public engine::DataAsset {
public:
    engine::Ref<engine::Sprite> thumbnail;

    // The item alone, to be put on top of another skin; empty for a rig that cannot wear it.
    std::shared_ptr<const engine::Skin> GetAttachedSkin(const engine::Rig& rig) const;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
