#pragma once
// Stops the game for as long as its object is shown: time, movement and sounds. Panels and buttons go on.

#include "engine/core/component.h"

namespace game {

class GamePause : public engine::Component {
public:
    void Enabled() override { SetPaused(true); }
    void Disabled() override { SetPaused(false); }

private:
    void SetPaused(bool paused);
};

}  // namespace game
