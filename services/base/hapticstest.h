#pragma once

namespace services {

// Tells the testers' console what the device's motor can do, and lets them feel it.
void RegisterHapticsTest();

}  // namespace services
