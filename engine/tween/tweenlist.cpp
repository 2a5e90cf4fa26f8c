/*
 * Keeps the entries of all tweens and advances them. An entry is reused after its end, and the
 * generation in its handle tells the uses apart. Two orders exist side by side: `order` has the
 * handles in order of start, for Step; `firstOf` has the newest entry of each owner slot, from
 * which `next` leads to the older ones. Entries must not move in memory, since links and running
 * callbacks point at them.
 */
#include "engine/tween/tweenlist.h"

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"
#include "engine/core/world.h"

namespace engine {

TweenList::Entry& TweenList::Start(const tween::Owner& owner, float seconds) {
    if (unused.empty()) {
        unused.push_back(static_cast<std::uint32_t>(entries.size()));
        // Counted from 1, since index 0 is the empty handle.
        entries.emplace_back().self.index = unused.back() + 1;
    }
    Entry& entry = entries[unused.back()];
    unused.pop_back();
    // Makes handles from the entry's former uses stale.
    ++entry.self.generation;
    entry.alive = true;
    entry.duration = std::max(0.0f, seconds);  // in this order, what is no number counts as 0
    order.push_back(entry.self);

    entry.owner = owner.object;
    entry.component = owner.component;
    entry.ofComponent = bool(owner.component);
    if (!owner.object) return entry;
    entry.ownerSlot = owner.object->Slot();
    if (entry.ownerSlot >= firstOf.size()) firstOf.resize(entry.ownerSlot + 1);
    entry.next = firstOf[entry.ownerSlot];
    if (entry.next) entry.next->previous = &entry;
    firstOf[entry.ownerSlot] = &entry;
    return entry;
}

TweenList::Entry* TweenList::Find(Tween tween) {
    if (!tween.index || tween.index > entries.size()) return nullptr;
    Entry& entry = entries[tween.index - 1];
    const bool ended = !entry.alive || entry.self != tween || HasLostOwner(entry);
    return ended ? nullptr : &entry;
}

bool TweenList::HasLostOwner(const Entry& entry) {
    // An empty reference alone could also mean that no owner was named; the slot and the flag tell
    // that one was.
    return (entry.ownerSlot && !entry.owner) || (entry.ofComponent && !entry.component);
}

// An object may have the slot of one that is gone and whose tweens were not removed yet.
TweenList::Entry* TweenList::FirstOf(const GameObject& owner) {
    if (owner.Slot() >= firstOf.size()) return nullptr;
    Entry* entry = firstOf[owner.Slot()];
    while (entry && HasLostOwner(*entry)) {
        // Taken first, because Remove may reset the entry.
        Entry* next = entry->next;
        Remove(*entry);
        entry = next;
    }
    return entry;
}

void TweenList::Remove(Entry& entry) {
    if (!entry.alive) return;
    entry.alive = false;
    if (entry.next) entry.next->previous = entry.previous;
    if (entry.previous)
        entry.previous->next = entry.next;
    else if (entry.ownerSlot)
        firstOf[entry.ownerSlot] = entry.next;
    // A function of the entry that is still running must not be destroyed; Guarded frees the entry
    // afterwards.
    if (!entry.callbacks) Free(entry);
}

void TweenList::Free(Entry& entry) {
    // The handle outlives the reset, so that the generation goes on counting.
    Tween self = entry.self;
    entry = {};
    entry.self = self;
    unused.push_back(self.index - 1);
}

void TweenList::RemoveAll() {
    for (Entry& entry : entries) Remove(entry);
}

void TweenList::Step(float seconds, float unscaledSeconds) {
    // The count is taken beforehand, so that tweens started by callbacks wait for the next step.
    for (std::size_t i = 0, count = order.size(); i < count && !World::IsLeaving(); ++i) {
        Entry& entry = entries[order[i].index - 1];
        // The entry may have been reused since; its new tween has a place of its own in `order`.
        if (!entry.alive || entry.self != order[i]) continue;
        if (HasLostOwner(entry)) {
            Remove(entry);
            continue;
        }
        float step = entry.unscaled ? unscaledSeconds : seconds;
        if (step > 0 && !entry.paused) Advance(entry, step);
    }
    std::erase_if(order, [this](Tween tween) {
        const Entry& entry = entries[tween.index - 1];
        return !entry.alive || entry.self != tween;
    });
}

static void TakeShortestWay(TweenList::Entry& entry) {
    for (int i = 0; i < 3; ++i)
        if (std::abs(entry.to[i]) < 360) entry.to[i] = entry.from[i] + DeltaAngle(entry.from[i], entry.to[i]);
}

void TweenList::Advance(Entry& entry, float seconds) {
    if (entry.delay > 0) {
        entry.delay -= seconds;
        if (entry.delay > 0) return;
        // What is left of the step after the delay goes to the run: 0.1 of delay and a step of
        // 0.25 leave 0.15.
        seconds = -entry.delay;
        entry.delay = 0;
    }
    if (!entry.begun) {
        entry.begun = true;
        if (entry.get && !Guarded(entry, [&] { entry.from = entry.get(); })) return;
        if (entry.angles) TakeShortestWay(entry);
    }

    entry.elapsed += seconds;
    if (entry.elapsed >= entry.duration && entry.passes != 1) {
        // Passes that fit into the time are taken at once: duration 1, elapsed 2.5 and 3 passes
        // give passed = 2, so 1 pass and 0.5 remain. Without duration each step takes one pass.
        double passed = entry.duration > 0 ? std::floor(double(entry.elapsed) / entry.duration) : 1;
        if (entry.passes > 0) {
            // The last pass is not skipped, for it shows the end value and completes.
            passed = std::min(passed, entry.passes - 1.0);
            entry.passes -= static_cast<int>(passed);
        }
        entry.elapsed = static_cast<float>(std::max(entry.elapsed - passed * entry.duration, 0.0));
        if (entry.pingPong && std::fmod(passed, 2) == 1) entry.backwards = !entry.backwards;
    }
    bool done = entry.elapsed >= entry.duration && entry.passes == 1;
    float share = done || entry.duration <= 0 ? 1 : entry.elapsed / entry.duration;
    if (entry.backwards) share = 1 - share;

    Tween self = entry.self;
    Show(entry, share);
    // A callback in Show may have cancelled the tween or destroyed its owner, which drops the
    // completion.
    if (done && Find(self)) Complete(entry);
}

void TweenList::Show(Entry& entry, float share) {
    float eased = entry.curve ? entry.curve->At(share) : Apply(entry.ease, share);
    Tween self = entry.self;
    // The sum alone would miss the end by a rounding error.
    Vec4 value = eased == 1 ? entry.to : Lerp(entry.from, entry.to, eased);
    if (entry.set && !Guarded(entry, [&] { entry.set(value); })) return;
    if (!entry.onUpdate || !Find(self)) return;
    Guarded(entry, [eased, onUpdate = entry.onUpdate] { (*onUpdate)(eased); });
}

void TweenList::Complete(Entry& entry) {
    // Callback and owner are taken out first, as Remove resets the entry; a tween started by the
    // callback may already use the same entry.
    std::function<void()> onComplete = std::move(entry.onComplete);
    Ref<GameObject> owner = entry.owner;
    Remove(entry);
    if (!onComplete) return;
    try {
        onComplete();
    } catch (...) {
        LogException(owner ? owner->Path() + ": completion of a tween" : "completion of a tween");
    }
}

// A step that fails is not taken again; the tween runs on to its completion, on which others may wait. False when the
// tween has ended meanwhile.
template <class Call>
bool TweenList::Guarded(Entry& entry, Call call) {
    Tween self = entry.self;
    ++entry.callbacks;
    bool failed = false;
    try {
        call();
    } catch (...) {
        failed = true;
        LogException(entry.owner ? entry.owner->Path() + ": step of a tween" : "step of a tween");
    }
    --entry.callbacks;
    if (!entry.alive) {
        if (!entry.callbacks) Free(entry);
        return false;
    }
    // Without its functions the tween only counts time until its completion.
    if (failed) entry.get = nullptr, entry.set = nullptr, entry.onUpdate = nullptr;
    return Find(self) != nullptr;
}

}  // namespace engine
