#pragma once
// Reports how many ads a new player has seen when he has played for 30, 60, 120 and 300 minutes; each mark once.
// Whoever played before this was counted is never reported.

#include <optional>
#include <string>

namespace services {

// Kept as "1|30|4|2|0".
struct AdsPerMinuteTrackerData {
    bool enabled = true;
    int lastMinuteTracked = 0;
    int totalInterstitials = 0, totalRewarded = 0, totalPlayable = 0;  // of earlier launches

    static std::optional<AdsPerMinuteTrackerData> Read(const std::string& text);  // none: the text has another form
    std::string ToSavedDataString() const;                                        // with what this launch has shown
};

class AdsPerMinuteTracker {
public:
    static void Init();    // after SavedData
    static void Update();  // every frame
    static void SaveData();
};

}  // namespace services
