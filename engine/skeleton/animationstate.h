#pragma once
// What a skeleton plays: up to 16 tracks, whose animations add up in order; the picture of the highest track that names
// one is seen.
//
// - Setting an animation on an occupied track interrupts the entry there and mixes from it to the new one over the
//   rig's mix time.
// - On a free track it is there at once.
// - A non-looping animation holds its last pose until something else comes.
// - Callbacks run inside the call that causes them and may call anything here, also for their own track.
// - A step of 0 seconds changes nothing and raises nothing.
// - A name that the rig lacks is logged once. It interrupts what ran there, keeps the pose, carries listeners, and
//   completes once, in the next frame, looping or not: no sequence hangs on a missing animation.

#include <array>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/object.h"
#include "engine/skeleton/trackentry.h"

namespace engine {

class PoseSum;
class Rig;
class Skeleton;
struct EventKey;

class AnimationState {
public:
    static constexpr int kTracks = 16;

    explicit AnimationState(Ref<Rig> rig);
    ~AnimationState();

    void Restart(Ref<Rig> rig);  // with free tracks; who listens to its events goes on

    EntryRef Set(int track, std::string_view animation, bool loop = false);
    // Behind everything on the track: starts `delay` seconds after the end of the last one (for a looping one, of its
    // cycle; for the empty animation, of its mix). On a free track it starts at once.
    EntryRef Queue(int track, std::string_view animation, bool loop = false, float delay = 0);
    EntryRef SetEmpty(int track, float mixDuration);  // mixes out what runs there; then the track is free
    void Clear(int track);                            // frees it at once, without any callback
    void ClearAll();

    EntryRef Current(int track) const { return tracks[track]; }              // none if the track is free
    const std::array<EntryRef, kTracks>& Entries() const { return tracks; }  // with holes

    float timeScale = 1;
    Event<TrackEntry&, const EventKey&> onEvent;  // named events of all animations that are not being mixed out

    void Step(float seconds);
    void Apply(Skeleton& skeleton) const;  // the pose of this moment

private:
    struct Notice {
        EntryRef entry;
        const EventKey* event;  // none: completion
    };
    EntryRef MakeEntry(int track, std::string_view animation, bool loop) const;
    void Replace(const EntryRef& entry, float mixDuration);
    static void Interrupt(TrackEntry& entry);
    static void End(TrackEntry& entry);
    static void EndFrom(TrackEntry& entry);

    void Advance(TrackEntry& entry, float seconds);
    void Collect(TrackEntry& entry, double before);
    void FollowUp(int track);

    template <class Use>
    void ForEachSeen(TrackEntry& entry, float share, Use use) const;  // with what it is mixed from
    float GrowthNow() const;
    void ShowPictures(PoseSum& sum, const TrackEntry& entry, float youth) const;

    Ref<Rig> rig;
    std::array<EntryRef, kTracks> tracks;
    std::vector<Notice> notices;
};

}  // namespace engine
