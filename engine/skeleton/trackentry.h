#pragma once
// One animation that was put on a track. An entry stays valid as long as anyone holds it; on one that has ended every
// call is harmless and has no visible effect.
//
// Completion is raised when the track time reaches the animation's end, for a looping entry at the end of every cycle;
// an entry that is being mixed out may still raise it. Interrupt is raised once, when another animation takes the
// track, before the call that does it returns. Clearing a track raises neither.

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/event.h"

namespace engine {

struct LinePlace;
struct RigClip;
class TrackEntry;

using EntryRef = std::shared_ptr<TrackEntry>;

class TrackEntry : public std::enable_shared_from_this<TrackEntry> {
public:
    Event<TrackEntry&> onComplete, onInterrupt;

    const std::string& AnimationName() const { return name; }  // "" for the empty animation
    int Track() const { return track; }
    bool IsEmpty() const { return empty; }   // the empty animation: the way back to rest
    bool HasEnded() const { return ended; }  // shapes the skeleton no longer

    bool IsLooping() const { return looping; }
    void SetLoop(bool value);                              // false: the running cycle is the last one
    void SetTimeScale(float value) { timeScale = value; }  // of this entry
    float Weight() const { return weight; }
    void SetWeight(float value) { weight = value; }  // how much of the animation is seen

    float TrackTime() const { return static_cast<float>(trackTime); }  // since the start, over all cycles
    void SetTrackTime(float seconds);
    float AnimationTime() const;                     // within the animation
    float AnimationEnd() const { return duration; }  // length of the animation; 0 if the rig lacks it
    bool IsComplete() const;                         // has reached its end; a looping one after its first cycle

    float MixTime() const { return mixTime; }  // since it began to replace the one before
    float MixDuration() const { return mixDuration; }
    void SetMixDuration(float seconds) { mixDuration = seconds; }

private:
    friend class AnimationState;
    bool IsMissing() const { return !clip && !empty; }  // the rig has no animation of that name
    float MixShare() const;                             // 0 to 1: how far it has replaced the one before

    std::string name;
    const RigClip* clip = nullptr;
    int track = 0;
    bool empty = false, looping = false, interrupted = false, ended = false;
    bool begun = false;  // has taken a step
    int cycles = 0;      // completed and reported
    float duration = 0, timeScale = 1, weight = 1;
    double trackTime = 0;  // lamps and clouds loop for hours
    float mixTime = 0, mixDuration = 0;
    float startAfter = 0;           // of a queued one: track time of the one before
    std::vector<LinePlace> places;  // in the lines of its motions
    EntryRef from;                  // being mixed out under this one
    EntryRef next;                  // queued behind this one
};

}  // namespace engine
