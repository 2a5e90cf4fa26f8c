/*
 * Plays animations on tracks and turns them into a pose. A track holds one entry; its `from` chain
 * is what it is still being mixed from, its `next` chain what is queued behind it. Step first
 * advances the entries and only collects notices, then raises these as callbacks, then lets
 * FollowUp start what is due. Replace puts an entry on a track; End and EndFrom take the chains
 * apart without callbacks. Apply walks the `from` chains and adds up what is seen.
 */
#include "engine/skeleton/animationstate.h"

#include <algorithm>
#include <utility>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeleton.h"

namespace engine {

AnimationState::AnimationState(Ref<Rig> r) : rig(r) {
    notices.reserve(kTracks);
}
AnimationState::~AnimationState() {
    ClearAll();
}

void AnimationState::Restart(Ref<Rig> r) {
    ClearAll();
    rig = r;
    timeScale = 1;
}

// --- tracks ----------------------------------------------------------------------------------------------------------

EntryRef AnimationState::MakeEntry(int track, std::string_view animation, bool loop) const {
    auto entry = std::make_shared<TrackEntry>();
    entry->track = track;
    entry->name = animation;
    entry->looping = loop;
    entry->clip = rig->FindClip(animation);
    if (entry->clip) {
        const RigAnimation& keys = rig->animations[entry->clip->animation];
        entry->duration = rig->Duration(*entry->clip);
        // The lines of `motion` come first, those of `young` behind them; Apply relies on this
        // when it passes `places`.
        entry->places.resize(keys.motion.lines.size() + keys.young.lines.size());
    } else
        LogOnce(LogLevel::Error, Format("rig {} has no animation \"{}\"", rig->name, animation));
    return entry;
}

EntryRef AnimationState::Set(int track, std::string_view animation, bool loop) {
    EntryRef entry = MakeEntry(track, animation, loop);
    Replace(entry, rig->mixTime);
    return entry;
}

EntryRef AnimationState::SetEmpty(int track, float mixDuration) {
    auto entry = std::make_shared<TrackEntry>();
    entry->track = track;
    entry->empty = true;
    if (tracks[track])
        Replace(entry, std::max(mixDuration, 0.0f));
    else
        entry->ended = true;
    return entry;
}

EntryRef AnimationState::Queue(int track, std::string_view animation, bool loop, float delay) {
    if (!tracks[track]) return Set(track, animation, loop);
    EntryRef last = tracks[track];
    while (last->next) last = last->next;
    last->next = MakeEntry(track, animation, loop);
    float end = last->empty ? last->mixDuration : last->duration;
    // Measured in the track time of `last`. A looping one of 2 seconds with 3 cycles done and a
    // delay of 0.5 gives 2 * 4 + 0.5 = 8.5.
    last->next->startAfter = (last->looping ? end * static_cast<float>(last->cycles + 1) : end) + delay;
    return last->next;
}

void AnimationState::Clear(int track) {
    EntryRef entry = std::move(tracks[track]);
    tracks[track] = nullptr;
    if (entry) End(*entry);
}

void AnimationState::ClearAll() {
    for (int track = 0; track < kTracks; ++track) Clear(track);
}

void AnimationState::Replace(const EntryRef& entry, float mixDuration) {
    EntryRef old = std::exchange(tracks[entry->track], entry);
    if (!old) return;
    EntryRef queued = std::exchange(old->next, nullptr);

    // One that was never seen leaves its place to what is still seen.
    bool seen = old->IsMissing() ? !entry->IsMissing() : old->begun;
    // If `old` had not begun, what it was mixing from is handed on. A missing one stays in the
    // chain under a real successor, since the pose it keeps hangs on its own `from`.
    entry->from = seen ? old : std::exchange(old->from, nullptr);
    old->ended = !seen;
    if (entry->from && !entry->IsMissing()) entry->mixDuration = mixDuration;
    if (entry->MixShare() == 1) EndFrom(*entry);

    // Callbacks come last, when the track and its links are in their new state, because a listener
    // may set this same track again. `old` and `queued` keep the entries alive meanwhile.
    Interrupt(*old);
    while (queued) {
        queued->ended = true;
        Interrupt(*queued);
        queued = std::exchange(queued->next, nullptr);
    }
}

void AnimationState::Interrupt(TrackEntry& entry) {
    if (entry.interrupted) return;
    // Set before the call, so that a listener that leads back here cannot raise it twice.
    entry.interrupted = true;
    entry.onInterrupt(entry);
}

void AnimationState::EndFrom(TrackEntry& entry) {
    if (EntryRef from = std::exchange(entry.from, nullptr)) End(*from);
}

void AnimationState::End(TrackEntry& entry) {
    entry.ended = true;
    EndFrom(entry);
    if (EntryRef next = std::exchange(entry.next, nullptr)) End(*next);
}

// --- time ------------------------------------------------------------------------------------------------------------

void AnimationState::Step(float seconds) {
    seconds *= timeScale;
    if (seconds <= 0) return;
    // Callbacks may step this state again: each step raises only its own notices.
    std::size_t first = notices.size();
    for (const EntryRef& entry : tracks)
        if (entry) Advance(*entry, seconds);
    // Indices and a moved-out notice, because a nested Step may make the vector grow. It appends
    // behind `end` and cuts its own notices off again.
    for (std::size_t i = first, end = notices.size(); i < end && !World::IsLeaving(); ++i) {
        Notice notice = std::move(notices[i]);
        // An earlier callback may have cleared the entry. One that is merely being mixed out still
        // completes, but raises no events.
        if (notice.entry->ended) continue;
        if (!notice.event)
            notice.entry->onComplete(*notice.entry);
        else if (!notice.entry->interrupted)
            onEvent(*notice.entry, *notice.event);
    }
    notices.resize(first);
    for (int track = 0; track < kTracks && !World::IsLeaving(); ++track) FollowUp(track);
}

void AnimationState::Advance(TrackEntry& entry, float seconds) {
    // A missing animation does not advance its `from`, which freezes the pose. The mix runs
    // without the entry's own timeScale.
    if (entry.from && !entry.IsMissing()) {
        Advance(*entry.from, seconds);
        entry.mixTime += seconds;
        if (entry.mixTime >= entry.mixDuration) EndFrom(entry);
    }
    double before = entry.trackTime;
    entry.trackTime += entry.empty ? seconds : seconds * entry.timeScale;
    if (entry.clip)
        Collect(entry, before);
    else if (entry.IsMissing() && !entry.cycles++)
        notices.push_back({entry.shared_from_this(), nullptr});
    entry.begun = true;
}

// What happened since `before`: events up to the end of a cycle, its completion, the next cycle.
void AnimationState::Collect(TrackEntry& entry, double before) {
    const RigAnimation& animation = rig->animations[entry.clip->animation];
    double passed = static_cast<double>(entry.cycles) * entry.duration;
    // Both ends count from the start of the running cycle, `from` excluded and `to` included, so
    // that steps which meet at an event raise it once.
    double from = entry.begun ? before - passed : before - passed - 1e-4;  // the first step has its start in it
    double to = entry.trackTime - passed;
    bool last = !entry.looping && entry.cycles > 0;
    // Looping, 1 second long, from 0.9 to 2.1: events after 0.9, completion; `to` is 1.1, a whole
    // cycle of events, completion; `to` is 0.1, events up to there, return.
    while (!last) {
        for (const EventKey& event : animation.events) {
            float time = event.time * entry.clip->stretch;
            if (entry.clip->backwards) time = entry.duration - time;
            if (time > from && time <= to) notices.push_back({entry.shared_from_this(), &event});
        }
        if (to < entry.duration) return;
        notices.push_back({entry.shared_from_this(), nullptr});
        ++entry.cycles;
        // Below 0, so that an event at the very start of the next cycle is not left out.
        from = -1, to -= entry.duration;
        last = !entry.looping;
    }
}

// A queued animation whose time has come, or a track that has faded out.
void AnimationState::FollowUp(int track) {
    EntryRef entry = tracks[track];
    if (!entry) return;
    if (entry->next) {
        bool due = entry->IsMissing() ? entry->cycles > 0 : entry->trackTime >= entry->next->startAfter;
        if (!due) return;
        // Taken off before Replace, which would otherwise interrupt it with the queue. What is
        // queued behind it stays linked. Time that ran past startAfter is not passed on.
        EntryRef next = std::exchange(entry->next, nullptr);
        Replace(next, rig->mixTime);
    } else if (entry->empty && entry->trackTime >= entry->mixDuration) {
        Clear(track);
    }
}

// --- pose ------------------------------------------------------------------------------------------------------------

namespace {

float SampleTime(const TrackEntry& entry, const RigClip& clip, const RigAnimation& animation) {
    // Back from played time to key time: at 2 seconds with a stretch of 2 it is 1; backwards, in
    // an animation of 3, it is 2.
    float time = entry.AnimationTime() / clip.stretch;
    return clip.backwards ? animation.duration - time : time;
}

}  // namespace

template <class Use>
void AnimationState::ForEachSeen(TrackEntry& entry, float share, Use use) const {
    if (entry.from) {
        float mix = entry.MixShare();
        // What is mixed out comes first: at a mix of 0.25 it gets 0.75 of the share. The weight of
        // an entry does not scale its `from`.
        ForEachSeen(*entry.from, share * (1 - mix), use);
        share *= mix;
    }
    share *= entry.weight;
    if (!entry.clip || share == 0) return;
    const RigAnimation& animation = rig->animations[entry.clip->animation];
    use(entry, animation, SampleTime(entry, *entry.clip, animation), share);
}

float AnimationState::GrowthNow() const {
    float growth = 0;
    for (const EntryRef& entry : tracks)
        if (entry)
            ForEachSeen(*entry, 1, [&](TrackEntry&, const RigAnimation& animation, float time, float share) {
                const RigMotion& motion = animation.motion;
                if (motion.lines.empty() || motion.lines.back().channel != MotionChannel::Growth)
                    return;  // the last channel
                growth += motion.At(motion.lines.back(), time) * share;
            });
    return Clamp01(growth);
}

void AnimationState::Apply(Skeleton& skeleton) const {
    PoseSum sum(skeleton);
    float youth = sum.HasYouth() ? 1 - GrowthNow() : 0;
    for (const EntryRef& entry : tracks)
        if (entry)
            ForEachSeen(*entry, 1, [&](TrackEntry& seen, const RigAnimation& animation, float time, float share) {
                // At a youth of 0.3, `motion` counts 0.7 and `young` 0.3; an animation without
                // young lines counts in full with `motion`.
                float young = animation.young.IsEmpty() ? 0 : youth;
                const bool fades = share != 1;
                LinePlace* places = seen.places.data();
                if (young < 1) sum.Add(animation.motion, time, share, {1 - young}, fades, places);
                if (young > 0)
                    sum.Add(animation.young, time, share, {young, young == 1}, fades,
                            places + animation.motion.lines.size());
            });
    for (const EntryRef& entry : tracks)
        if (entry) ShowPictures(sum, *entry, youth);
    sum.Finish(1 - youth);
}

// Pictures cannot be mixed: they change in the middle of a mix.
void AnimationState::ShowPictures(PoseSum& sum, const TrackEntry& entry, float youth) const {
    const TrackEntry* seen = &entry;
    while (seen->from && seen->MixShare() < 0.5f) seen = seen->from.get();
    // Any weight but 0 shows the pictures in full.
    if (!seen->clip || seen->weight == 0) return;
    const RigAnimation& animation = rig->animations[seen->clip->animation];
    float time = SampleTime(*seen, *seen->clip, animation);
    sum.ShowPictures(youth > 0.5f && !animation.young.IsEmpty() ? animation.young : animation.motion, time);
    // Relies on orders sorted by time: with some at 0, 1 and 2, a time of 1.5 takes the one at 1.
    // If that one names no slots, no earlier one is tried.
    for (auto order = animation.orders.rbegin(); order != animation.orders.rend(); ++order)
        if (order->time <= time) {
            if (!order->slots.empty()) sum.SetOrder(order->slots);
            break;
        }
}

}  // namespace engine
