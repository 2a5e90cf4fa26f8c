#pragma once
// Connects everything that reports to the analytics services, before the first scene.

namespace services {

void ConnectAnalytics();

}  // namespace services
