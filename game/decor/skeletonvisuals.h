#pragma once
// Small helpers for skeletons that are part of a room's picture.

#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/render/sortinglayer.h"

namespace engine {
class SkeletonAnimation;
class SkeletonPart;
}  // namespace engine

namespace game {

class DecorDataContainerSO;
class DecoratableSkin;

// Dresses a background in the theme that the player chose for it.
class BackgroundSkeletonSkinController : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<DecorDataContainerSO> itemData;
    engine::Ref<DecoratableSkin> skinChanger;  // on the object or below it where none is named
};

// Puts the separate parts of a skeleton into one sorting layer.
class SkeletonPartsSortingLayerSetter : public engine::Component {
public:
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::Ref<engine::SkeletonPart>> skeletonParts;
    engine::SortingLayer sortingLayerName;
    int sortingOrder = 0;
};

// Shows a skeleton in one tint, as things are shown that the player does not own.
class SkeletonRenderTextureColorChange : public engine::Component {
public:
    void RenderToTexture(engine::Color color);
    void DisableRenderQuad();  // its own colours again

    void Disabled() override { DisableRenderQuad(); }

private:
    std::optional<engine::Color> ownColor;  // while it is tinted
};

}  // namespace game
