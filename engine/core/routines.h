#pragma once
// The scheduler behind engine/core/routine.h.

#include <cstdint>
#include <vector>

#include "engine/core/component.h"

namespace engine {

class Routines {
public:
    // Takes the routine over without running it; Begin runs it to its first wait. Nothing starts on an owner that is
    // inactive or has had its last callback.
    static RoutineHandle Take(Component& owner, Routine routine);
    static void Begin(RoutineHandle handle);
    static void Stop(RoutineHandle handle);
    static void StopAll(Component& owner);
    static bool IsRunning(RoutineHandle handle);

    static void RunDue();  // those that wait for a frame or a time, in the order in which they were started
    static void RunEndOfFrame();

private:
    friend struct detail::PromiseBase;
    friend void detail::Suspend(detail::PromiseBase&, Wait, float);
    friend void detail::Nest(detail::PromiseBase&, detail::PromiseBase&);

    struct Entry {
        std::uint32_t generation = 1;
        Component* owner = nullptr;  // null: free
        std::coroutine_handle<> outermost;
        detail::PromiseBase* next = nullptr;  // what to resume: the innermost routine
        Wait wait = Wait::NextFrame;
        double due = 0;          // for the waits with a time
        std::int64_t frame = 0;  // in which it began to wait
        bool resumed = false;    // on the stack now
        bool waiting = false;
        bool stopped = false;
    };
    struct Table {
        std::vector<Entry> entries{1};  // 0 stays free: no handle
        std::vector<std::uint32_t> free;
        std::vector<std::uint32_t> order;  // running ones as started; 0 for ended ones
        int walking = 0;
    };
    static Table& All();
    static void Resume(std::uint32_t index);
    static void Free(std::uint32_t index);
    template <class IsDue>
    static void RunAll(IsDue isDue);
};

}  // namespace engine
