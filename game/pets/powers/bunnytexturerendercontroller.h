#pragma once
// Where a scene keeps a bunny that is drawn for others to show.

#include "game/shell/monosingleton.h"

namespace game {

class AnimationsController;

class BunnyTextureRenderController : public MonoSingleton<BunnyTextureRenderController> {
public:
    AnimationsController* GetAnimationsController() const;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<AnimationsController> animControl;
};

}  // namespace game
