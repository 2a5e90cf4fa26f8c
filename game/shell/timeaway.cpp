/*
 * Adds up the time the player was away and raises each second of it once, however many reasons
 * overlap. Begin notes a reason with its start, and End or HandOver passes that start to Credit,
 * which subtracts what the stored spans already cover.
 */
#include "game/shell/timeaway.h"

#include <algorithm>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"

namespace game {

namespace {
struct Span {
    double from, to;
};
// What has been handed over: apart from each other, oldest first.
engine::AppStatic<std::vector<Span>> credited;

struct Absence {
    engine::Ref<const engine::Object> reason;
    double since;
};
engine::AppStatic<std::vector<Absence>> absences;  // that go on
}  // namespace

void TimeAway::Begin(const engine::Object& reason) {
    // A second Begin for the same reason first credits the earlier stretch, so a reason has one
    // entry at most.
    End(reason);
    absences->push_back({&reason, Now()});
}

void TimeAway::End(const engine::Object& reason) {
    const auto found = std::ranges::find(*absences, engine::Ref(&reason), &Absence::reason);
    if (found == absences->end()) return;
    const double since = found->since;
    absences->erase(found);
    Credit(since);
}

void TimeAway::HandOver() {
    std::erase_if(*absences, [](const Absence& absence) { return !absence.reason; });
    // Goes through a copy, since listeners of OnCredit may call Begin or End and change the list.
    // The absences keep their old start; a later End pays just the rest.
    for (const Absence& absence : std::vector(*absences)) Credit(absence.since);
}

double TimeAway::Now() {
    return engine::Time::Device();
}

// With 10-20 and 30-40 stored, a call at 50 for the time since 15 gives 35 - 5 - 10 = 20 seconds,
// and one span 10-50 remains. The overlap must be subtracted before the spans are merged.
void TimeAway::Credit(double since) {
    const double now = Now();
    double seconds = now - since;
    if (seconds <= 0) return;
    for (const Span& span : *credited) seconds -= std::max(0.0, span.to - std::max(span.from, since));

    while (!credited->empty() && credited->back().to >= since) {
        since = std::min(since, credited->back().from);
        credited->pop_back();
    }
    // Stored before the event is raised, so a listener that calls back in here finds this time
    // already paid.
    credited->push_back({since, now});
    if (seconds > 0) OnCredit().Raise(static_cast<float>(seconds));
}

}  // namespace game
