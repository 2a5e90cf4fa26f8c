#pragma once
// Echo for everything that is heard while the listener is inside and the zone is switched on.

#include "engine/core/component.h"

namespace engine {

class ReverbZone : public Component {
public:
    float radius = 1000;
    float decay = 1.5f;   // seconds
    float level = 0.32f;  // 0..1

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;
};

}  // namespace engine
