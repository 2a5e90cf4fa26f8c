#pragma once
// An example of how a package adds a page and a command of its own to the testers' console.

namespace services {

void AddCustomTabsAndCommands();

}  // namespace services
