#include "services/debug/customtabsandcommands.h"

#include <algorithm>

#include "engine/core/log.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace services {

void AddCustomTabsAndCommands() {
    if (engine::GameObject* page = DebugConsole::AddTab("TAB_NAME")) {
        engine::GameObject& column = layout::Column(layout::Area(*page, "Content", {8, 8}, {8, 8}), "Column");
        layout::Button(layout::Row(column), "Test", 170, [] { engine::LogInfo("Test"); });
    }
    DebugConsole::AddCommand("cmd_name", {"Changes some variable", [](const std::string& line) {
                                              if (std::ranges::count(line, ' ') != 1)
                                                  engine::LogInfo("This command uses 1 argument");
                                          }});
}

}  // namespace services
