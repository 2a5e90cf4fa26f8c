#pragma once
// Where the player's ears are: on the camera, as a rule. The one enabled last counts.

#include "engine/core/component.h"

namespace engine {

class AudioListener : public Component {
public:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine
