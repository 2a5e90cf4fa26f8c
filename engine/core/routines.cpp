/*
 * Runs coroutines from one table of reusable entries. Take enters a routine's outermost coroutine,
 * and Resume keeps resuming the innermost one until the routine waits, ends or is stopped.
 * Suspend, Nest and Ended are called from the coroutine's side and only record in the entry what
 * comes next, so control falls back to the loop in Resume. RunDue and RunEndOfFrame pick the
 * waiting entries whose turn has come, and Free destroys the frames.
 */
#include "engine/core/routines.h"

#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/core/world.h"

namespace engine {

Routines::Table& Routines::All() {
    static Table& table = *new Table;
    return table;
}

// --- starting and stopping -------------------------------------------------------------------------------------------

RoutineHandle Routines::Take(Component& owner, Routine routine) {
    if (owner.destroyed || !owner.object().IsActiveInHierarchy()) return {};
    const Routine::Handle coroutine = routine.Release();
    if (!coroutine) return {};
    Table& all = All();
    if (all.free.empty()) {
        all.free.push_back(static_cast<std::uint32_t>(all.entries.size()));
        all.entries.emplace_back();
    }
    const std::uint32_t index = all.free.back();
    all.free.pop_back();
    all.order.push_back(index);

    Entry& entry = all.entries[index];
    entry.owner = &owner;
    entry.outermost = coroutine;
    entry.next = &coroutine.promise();
    entry.next->routine = index;
    ++owner.routines;
    return {index, entry.generation};
}

void Routines::Begin(RoutineHandle handle) {
    if (IsRunning(handle)) Resume(handle.index);
}

bool Routines::IsRunning(RoutineHandle handle) {
    const Table& all = All();
    if (!handle.index || handle.index >= all.entries.size()) return false;
    const Entry& entry = all.entries[handle.index];
    return entry.generation == handle.generation && entry.owner && !entry.stopped;
}

void Routines::Stop(RoutineHandle handle) {
    if (!IsRunning(handle)) return;
    Entry& entry = All().entries[handle.index];
    entry.stopped = true;
    if (!entry.resumed) Free(handle.index);
}

void Routines::StopAll(Component& owner) {
    Table& all = All();
    for (std::size_t i = 0; owner.routines && i < all.order.size(); ++i) {
        const std::uint32_t index = all.order[i];
        if (all.entries[index].owner == &owner) Stop({index, all.entries[index].generation});
    }
}

void Routines::Free(std::uint32_t index) {
    Table& all = All();
    Entry& entry = all.entries[index];
    // Kept aside because the entry is cleared first: destructors in the frame may call back in
    // here and must find the table consistent.
    const std::coroutine_handle<> coroutine = entry.outermost;
    --entry.owner->routines;
    // The raised generation ends old handles: {3, 1} no longer matches once entry 3 is at
    // generation 2, even when another routine uses it.
    entry = Entry{.generation = entry.generation + 1};
    // Zeroed, not erased, because RunAll or StopAll may be walking this list by position; RunAll
    // drops the zeros when no walk is under way.
    for (std::uint32_t& place : all.order)
        if (place == index) place = 0;
    all.free.push_back(index);
    coroutine.destroy();  // with everything that it awaits
}

// --- running ---------------------------------------------------------------------------------------------------------

void Routines::Resume(std::uint32_t index) {
    Table& all = All();
    // Entries are indexed anew after each resume, since a routine may start another and so make
    // the vector move them.
    all.entries[index].resumed = true;
    all.entries[index].waiting = false;
    // Nested routines are resumed from here, never from inside one another.
    while (all.entries[index].next && !all.entries[index].waiting && !all.entries[index].stopped)
        all.entries[index].next->self.resume();

    Entry& entry = all.entries[index];
    entry.resumed = false;
    if (!entry.next) {
        // The cast holds because Take accepts only a Routine. An error of a nested routine is
        // rethrown in the one awaiting it, so what is left here got past the outermost.
        const auto outermost = std::coroutine_handle<detail::Promise<void>>::from_address(entry.outermost.address());
        if (outermost.promise().error)
            Guard(*entry.owner, "routine", [&] { std::rethrow_exception(outermost.promise().error); });
    }
    if (!all.entries[index].next || all.entries[index].stopped) Free(index);
}

template <class IsDue>
void Routines::RunAll(IsDue isDue) {
    Table& all = All();
    if (!all.walking) std::erase(all.order, 0u);
    ++all.walking;
    // The count is fixed first, so routines started during the walk are left for a later one.
    for (std::size_t i = 0, count = all.order.size(); i < count && !World::IsLeaving(); ++i) {
        const std::uint32_t index = all.order[i];
        const Entry& entry = all.entries[index];
        if (index && entry.waiting && isDue(entry)) Resume(index);
    }
    --all.walking;
}

void Routines::RunDue() {
    const std::int64_t frame = Time::Frame();
    const double now = Time::Now(), unscaledNow = Time::UnscaledNow();
    RunAll([&](const Entry& entry) {
        // What began to wait in this frame is left for a later one, so even Seconds(0) lasts until
        // the next frame.
        if (entry.frame == frame) return false;
        switch (entry.wait) {
            case Wait::NextFrame:
                return true;
            case Wait::Seconds:
                return now >= entry.due;
            case Wait::RealSeconds:
                return unscaledNow >= entry.due;
            case Wait::EndOfFrame:
                return false;
        }
        return false;
    });
}

void Routines::RunEndOfFrame() {
    // No frame check here: a wait begun earlier in the same frame ends in it.
    RunAll([](const Entry& entry) { return entry.wait == Wait::EndOfFrame; });
}

// --- the coroutine's side --------------------------------------------------------------------------------------------

namespace detail {

void Suspend(PromiseBase& promise, Wait kind, float seconds) {
    Routines::Entry& entry = Routines::All().entries[promise.routine];
    // Times that are summed up frame by frame may miss the due one by a rounding error.
    constexpr double kTolerance = 1e-6;
    entry.waiting = true;
    entry.wait = kind;
    entry.frame = Time::Frame();
    entry.due = (kind == Wait::RealSeconds ? Time::UnscaledNow() : Time::Now()) + seconds - kTolerance;
}

void Nest(PromiseBase& outer, PromiseBase& inner) {
    inner.outer = &outer;
    inner.routine = outer.routine;
    Routines::All().entries[outer.routine].next = &inner;
}

void PromiseBase::Ended(PromiseBase& promise) noexcept {
    // For the outermost routine this is null, which ends the loop in Resume and marks the routine
    // as finished.
    Routines::All().entries[promise.routine].next = promise.outer;
}

}  // namespace detail

bool RoutineHandle::IsRunning() const {
    return Routines::IsRunning(*this);
}

void RoutineSlot::Start(Component& owner, Routine routine) {
    Stop();
    handle = Routines::Take(owner, std::move(routine));
    Routines::Begin(handle);
}

void RoutineSlot::Stop() {
    // The slot is emptied first, since destroying the frame may run code that uses this slot
    // again.
    Routines::Stop(std::exchange(handle, {}));
}

}  // namespace engine
