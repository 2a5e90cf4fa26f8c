/*
 * Adds up the ads of earlier launches and of this one and sends the sums when the play time
 * reaches a mark. Init fills data on the first run or from the saved text; while it is empty,
 * Update and SaveData do nothing. The stored totals stay unchanged during a launch, and the
 * current counts are added only when an event or the saved text is made.
 */
#include "services/ads/adsperminutetracker.h"

#include <array>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "services/ads/adservices.h"
#include "services/analytics/firebaseanalytics.h"
#include "services/base/saveddata.h"

namespace services {

namespace {

constexpr const char* ADS_OVER_TIME_SAVEDATA_KEY = "AdsPerMinute";
// Has to ascend: lastMinuteTracked is a single number, so a mark placed after a larger one would
// be skipped for good.
constexpr std::array minutesToTrack{30, 60, 120, 300};

engine::AppStatic<std::optional<AdsPerMinuteTrackerData>> data;

struct Counts {
    int interstitials, rewarded, playables;
};

// Videos count as interstitials too: 4 from earlier, 1 interstitial and 2 videos now make 7. The
// sum must not be written back, or the next call would add this launch again.
Counts CurrentCounts(const AdsPerMinuteTrackerData& earlier) {
    const AdServices::Shown& now = AdServices::GetShown();
    return {earlier.totalInterstitials + now.interstitials + now.interstitialVideos,
            earlier.totalRewarded + now.rewardedVideos, earlier.totalPlayable + now.playables};
}

void SendAdsWatchedEvent(int minutes) {
    const Counts counts = CurrentCounts(**data);
    FirebaseAnalytics::LogEvent("ads_in_" + std::to_string(minutes) + "_mins",
                                {{"rewardedWatched", static_cast<long long>(counts.rewarded)},
                                 {"interstitialWatched", static_cast<long long>(counts.interstitials)},
                                 {"playableWatched", static_cast<long long>(counts.playables)}});
    (*data)->lastMinuteTracked = minutes;
    // Saved after the mark is set, so a restart does not send it again.
    AdsPerMinuteTracker::SaveData();
}

}  // namespace

std::optional<AdsPerMinuteTrackerData> AdsPerMinuteTrackerData::Read(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string_view piece : engine::Split(text, "|")) {
        const auto number = engine::ReadNumber<int>(piece);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    if (numbers.size() != 5) return std::nullopt;
    return AdsPerMinuteTrackerData{numbers[0] == 1, numbers[1], numbers[2], numbers[3], numbers[4]};
}

std::string AdsPerMinuteTrackerData::ToSavedDataString() const {
    const Counts counts = CurrentCounts(*this);
    return engine::Format("{}|{}|{}|{}|{}", enabled ? 1 : 0, lastMinuteTracked, counts.interstitials, counts.rewarded,
                          counts.playables);
}

void AdsPerMinuteTracker::Init() {
    if (SavedData::FirstRun()) {
        engine::LogInfo("User first run, AdsPerMinuteTracker will be enabled.");
        data->emplace();
        return;
    }
    const std::string saved = SavedData::GetString(ADS_OVER_TIME_SAVEDATA_KEY);
    if (saved.empty()) return;
    *data = AdsPerMinuteTrackerData::Read(saved);
    // With data empty, SaveData writes nothing and the unreadable text stays stored.
    if (!*data) engine::LogWarning("AdsPerMinute is no longer tracked, it was kept as: " + saved);
}

void AdsPerMinuteTracker::Update() {
    if (!*data || !(*data)->enabled) return;
    // One mark for each call: after mark 30, at 7300 seconds of play, this frame sends 60 and the
    // next one 120.
    for (const int minutes : minutesToTrack)
        if ((*data)->lastMinuteTracked < minutes && SavedData::TotalPlayTime() / 60 >= minutes)
            return SendAdsWatchedEvent(minutes);
}

void AdsPerMinuteTracker::SaveData() {
    if (*data) SavedData::SetString(ADS_OVER_TIME_SAVEDATA_KEY, (*data)->ToSavedDataString());
}

}  // namespace services
