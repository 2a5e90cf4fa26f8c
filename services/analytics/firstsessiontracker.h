#pragma once
// Tells all reporters when the first session of an installation has lasted for half an hour.

#include "engine/core/component.h"

namespace services {

class FirstSessionTracker {
public:
    static void Init(engine::Component& owner);

private:
    static engine::Routine Wait();
};

}  // namespace services
