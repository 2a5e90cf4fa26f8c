#pragma once
// The one entry for the game's analytics events.

#include <string>

namespace game {

class VantelEventsManager {
public:
    static constexpr int kNoValue = -1;

    static void SendCustomEvent(const std::string& eventName, const std::string& category,
                                const std::string& subCategory, const std::string& statName,
                                int value = TotalPlayTime());
    static int TotalPlayTime();  // whole seconds
};

}  // namespace game
