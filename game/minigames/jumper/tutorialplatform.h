#pragma once
// Comes in from the left for the first jump of all, and waits above the bunny.

#include "game/minigames/jumper/platformbase.h"

namespace game::jumper {

class TutorialPlatform : public PlatformBase {
public:
    float GetWidth() const override { return kPlatformWidth; }
    void Fields(engine::FieldList& f) override;

protected:
    void SetFirstMoveTarget() override;
    void Move() override;

private:
    static constexpr float kPlatformWidth = 2.5f;

    float speed = 3;  // units per second
    bool reachedCenter = false;
};

}  // namespace game::jumper
