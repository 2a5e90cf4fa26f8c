#pragma once

namespace services {

// Tells the testers' console what the device's motor can do.
void RegisterHapticsTest();

}  // namespace services
