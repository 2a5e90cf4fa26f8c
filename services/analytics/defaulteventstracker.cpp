/*
 * Runs a set of small trackers, each of which watches for one condition and reports it through
 * DefaultEvents. Started creates and initialises them and then waits for the client; after that,
 * frames, pauses and the arrival of the configuration are passed to all that remain. A tracker
 * that has done its work marks itself and is deleted at the end of the pass. Those that depend on
 * configuration stay silent until it has arrived.
 */
#include "services/analytics/defaulteventstracker.h"

#include <memory>
#include <optional>

#include "engine/core/enum.h"
#include "engine/core/input.h"
#include "services/analytics/defaultevents.h"
#include "services/analytics/numbertext.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/saveddata.h"
#include "services/base/timeutils.h"

namespace services {

namespace {

// Reports once and is gone before the first frame.
class AppOpenTracker : public IEventTracker {
    void Init() override {
        DefaultEvents::TrackAppOpen();
        Remove();
    }
};

// The first opening is tracked at each launch until the service has it.
class FirstOpenTracker : public IEventTracker {
    enum FirstOpenEventStatusEnum { Disabled, MarkedToSend, EventSent };
    static constexpr const char* SAVED_DATA_FIRST_OPEN_KEY = "vantel_first_open_event_sent";

    // The mark is saved at the first run, so a later launch can try again if the result wasn't a
    // success. An installation that never got the mark sends nothing.
    void Init() override {
        if (SavedData::FirstRun()) SavedData::SetInt(SAVED_DATA_FIRST_OPEN_KEY, MarkedToSend);
        Remove();
        if (SavedData::GetInt(SAVED_DATA_FIRST_OPEN_KEY) != MarkedToSend) return;
        // The callback captures nothing, because the tracker is deleted after this pass and the
        // answer may come later. Any result but success leaves the mark in place for the next
        // launch.
        DefaultEvents::TrackFirstOpen([](SendResult result) {
            if (result == SendResult::Success) SavedData::SetInt(SAVED_DATA_FIRST_OPEN_KEY, EventSent);
        });
    }
};

class GameplayTimeTracker : public IEventTracker {
    void AppPaused(bool paused) override {
        if (paused) DefaultEvents::TrackGameplayTime(TimeUtils::SessionPlaytime());
    }
};

// Reports at intervals of total play time that depend on how long the game has been played. The
// time of the last ping is saved, so the count goes on across launches. Without a configuration
// there are no ranges and hence no pings.
class PingEventTracker : public IEventTracker {
    static constexpr const char* SAVED_DATA_PING_KEY = "vantel_ping_last_timestamp";
    static constexpr char SEPARATOR = '-';
    struct Range {
        int from, to, interval;  // seconds of play
    };

    void OnConfigLoaded() override {
        lastEventTime = SavedData::GetDouble(SAVED_DATA_PING_KEY);
        const EventConfig* config = VantelWrapper::GetConfigForEvent("ping");
        if (!config) return;
        // Each entry has a range as its key and an interval as its value: "0-300" with "30" means
        // every 30 seconds within that range. Entries that don't parse are skipped and the rest
        // still count.
        for (const auto& [key, value] : config->pr) {
            const std::size_t separator = key.find(SEPARATOR);
            if (separator == key.npos) continue;
            const auto from = ParseInt(key.substr(0, separator)), to = ParseInt(key.substr(separator + 1));
            const auto interval = ParseInt(value);
            if (from && to && interval) ranges.push_back({*from, *to, *interval});
        }
    }
    void Update() override {
        const double time = SavedData::TotalPlayTime();
        const int interval = IntervalAt(time);
        // The check for less than 1 comes first, as it covers the -1 for no range and keeps the
        // remainder from dividing by 0. A ping needs more than one interval since the last and a
        // whole second that is a multiple of it: with interval 60 and the last ping at 60.0, 119.9
        // is too early and 120.02 passes.
        if (interval < 1 || time <= lastEventTime + interval || static_cast<std::int64_t>(time) % interval != 0) return;
        lastEventTime = time;
        SavedData::SetDouble(SAVED_DATA_PING_KEY, time);
        DefaultEvents::TrackPingEvent(TimeUtils::SessionPlaytime());
    }
    // The range is judged by the time one interval ago, with both ends excluded. For 0 to 300 with
    // interval 30, it applies from just over 30 to just under 330 seconds. If ranges overlap, the
    // first one found wins.
    int IntervalAt(double time) const {
        for (const Range& range : ranges)
            if (time - range.interval > range.from && time - range.interval < range.to) return range.interval;
        return -1;
    }

    std::vector<Range> ranges;
    double lastEventTime = 0;
};

// A session begins when the player really plays.
class SessionStartTracker : public IEventTracker {
    // Without an entry for this event minClicks stays unset, and no session start is ever
    // reported.
    void OnConfigLoaded() override {
        const EventConfig* config = VantelWrapper::GetConfigForEvent("session_start");
        if (!config) return;
        minClicks = config->GetInt("minClicks", 3);
        minSessionLength = config->GetFloat("minSessionLength", 5);
    }
    void Update() override {
        const auto touches = engine::Input::Touches();
        // Counts at most one touch per frame, and only in the frame where it begins, so holding a
        // finger down counts once. Touches made before the configuration arrives count too.
        if (!touches.empty() && touches.front().phase == engine::TouchPhase::Began) ++clickCount;
        // Both conditions must hold: with the defaults, 3 touches and 5 seconds of play. The first
        // check also keeps the optional from being read while unset.
        if (!minClicks || clickCount < *minClicks || TimeUtils::SessionPlaytime() < minSessionLength) return;
        DefaultEvents::TrackSessionStart();
        Remove();
    }

    int clickCount = 0;
    std::optional<int> minClicks;
    float minSessionLength = 0;  // seconds
};

// Lives on only in the first run. Later launches remove it in Init, so Update never sees them.
class FirstSession30MinuteTracker : public IEventTracker {
    static constexpr double THIRTY_MINUTES_IN_SECONDS = 1800;

    void Init() override {
        if (!SavedData::FirstRun()) Remove();
    }
    void Update() override {
        if (TimeUtils::SessionPlaytime() < THIRTY_MINUTES_IN_SECONDS) return;
        DefaultEvents::TrackFirstSession30Minute();
        Remove();
    }
};

}  // namespace

void DefaultEventsTracker::Started() {
    trackers.push_back(std::make_unique<AppOpenTracker>());
    trackers.push_back(std::make_unique<FirstOpenTracker>());
    trackers.push_back(std::make_unique<GameplayTimeTracker>());
    trackers.push_back(std::make_unique<PingEventTracker>());
    trackers.push_back(std::make_unique<SessionStartTracker>());
    trackers.push_back(std::make_unique<FirstSession30MinuteTracker>());
    // Init runs before the subscription, so the trackers that finish there are already gone when
    // the client reports that it is ready.
    ForAllEvents(&IEventTracker::Init);
    VantelWrapper::OnInitialized().Add(this, &DefaultEventsTracker::OnConfigLoaded);
}
void DefaultEventsTracker::OnConfigLoaded() {
    ForAllEvents(&IEventTracker::OnConfigLoaded);
}
void DefaultEventsTracker::Update() {
    ForAllEvents(&IEventTracker::Update);
}
void DefaultEventsTracker::AppPaused(bool paused) {
    // Remembered so that AppQuit doesn't report the play time a second time after a pause.
    isPaused = paused;
    ForAllEvents(&IEventTracker::AppPaused, paused);
}
void DefaultEventsTracker::AppQuit() {
    if (!isPaused) AppPaused(true);  // a window can be closed without having been hidden before
}

// Deleting happens after the loop, because a tracker calls Remove from inside its own step and
// erasing it there would destroy a running object and upset the iteration. A tracker that finishes
// still completes its present step but gets no further one.
template <class... Parameters, class... Arguments>
void DefaultEventsTracker::ForAllEvents(void (IEventTracker::*step)(Parameters...), Arguments... arguments) {
    for (const auto& tracker : trackers) ((*tracker).*step)(arguments...);
    std::erase_if(trackers, [](const auto& tracker) { return tracker->done; });
}

}  // namespace services
