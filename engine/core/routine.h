#pragma once
// Sequences that take time, written from top to bottom:
//
//   Routine Feeder::Fill(Ref<PetBehaviour> pet) {
//       pet->Play("drink");
//       co_await Seconds(2);
//       bool stayed = co_await WaitFor(pet);     // another routine
//       while (!ready) co_await NextFrame();
//   }
//   filling.Start(*this, Fill(pet));             // a RoutineSlot
//
// A routine runs at once up to its first wait, ends with the deactivation or destruction of its object, and is never
// destroyed while it runs: stopping it, also from inside, lets it go on to its next wait and frees it there.
// Write only `co_await Call(names);` or `value = co_await Call(names);` (g++ 12 miscompiles more): no braces, `?:` or
// capturing lambdas among the arguments, and arguments taken by value.

#include <coroutine>
#include <cstdint>
#include <exception>
#include <optional>
#include <utility>

namespace engine {

class Component;
class Routines;

struct RoutineHandle {
    std::uint32_t index = 0, generation = 0;  // 0, 0: none
    bool IsRunning() const;
    explicit operator bool() const { return IsRunning(); }
};

enum class Wait : std::uint8_t { NextFrame, Seconds, RealSeconds, EndOfFrame };

namespace detail {
struct PromiseBase {
    std::coroutine_handle<> self;
    PromiseBase* outer = nullptr;  // resumed by the scheduler when this one ends
    std::uint32_t routine = 0;     // the running routine it belongs to
    std::exception_ptr error;
    std::suspend_always initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() const noexcept { return false; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> ended) const noexcept {
            Ended(ended.promise());
        }
        void await_resume() const noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }
    static void Ended(PromiseBase& promise) noexcept;
};
void Suspend(PromiseBase& promise, Wait kind, float seconds);
void Nest(PromiseBase& outer, PromiseBase& inner);
}  // namespace detail

struct WaitAwaiter {
    Wait kind;
    float seconds;
    constexpr WaitAwaiter(Wait k, float s) : kind(k), seconds(s) {}
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> self) const {
        detail::Suspend(self.promise(), kind, seconds);
    }
    void await_resume() const noexcept {}
};

// clang-format off
inline WaitAwaiter NextFrame() { return {Wait::NextFrame, 0}; }
inline WaitAwaiter Seconds(float seconds) { return {Wait::Seconds, seconds}; }          // game time
inline WaitAwaiter RealSeconds(float seconds) { return {Wait::RealSeconds, seconds}; }  // unscaled time
inline WaitAwaiter EndOfFrame() { return {Wait::EndOfFrame, 0}; }
// clang-format on

// A routine with a result. Owns its frame until it is started or awaited.
template <class T>
class RoutineOf;

namespace detail {
template <class T>
struct Promise : PromiseBase {
    std::optional<T> value;
    RoutineOf<T> get_return_object();
    void return_value(T result) { value.emplace(std::move(result)); }
};
template <>
struct Promise<void> : PromiseBase {
    RoutineOf<void> get_return_object();
    void return_void() {}
};
}  // namespace detail

template <class T>
class [[nodiscard]] RoutineOf {
public:
    using promise_type = detail::Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    RoutineOf() = default;
    explicit RoutineOf(Handle h) : handle(h) {}
    RoutineOf(RoutineOf&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    RoutineOf& operator=(RoutineOf&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~RoutineOf() {
        if (handle) handle.destroy();
    }

    // Awaited by another routine.
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> outer) {
        detail::Nest(outer.promise(), handle.promise());
    }
    T await_resume() {
        if (handle.promise().error) std::rethrow_exception(handle.promise().error);
        if constexpr (!std::is_void_v<T>) return std::move(*handle.promise().value);
    }

    Handle Release() { return std::exchange(handle, {}); }

private:
    Handle handle;
};

using Routine = RoutineOf<void>;

namespace detail {
template <class T>
RoutineOf<T> Promise<T>::get_return_object() {
    auto handle = std::coroutine_handle<Promise<T>>::from_promise(*this);
    self = handle;
    return RoutineOf<T>(handle);
}
inline RoutineOf<void> Promise<void>::get_return_object() {
    auto handle = std::coroutine_handle<Promise<void>>::from_promise(*this);
    self = handle;
    return RoutineOf<void>(handle);
}
}  // namespace detail

// Holds at most one running routine: starting another stops the one before. The slot already holds the new routine
// while its first stretch runs.
class RoutineSlot {
public:
    void Start(Component& owner, Routine routine);
    void Stop();
    bool IsRunning() const { return handle.IsRunning(); }

private:
    RoutineHandle handle;
};

}  // namespace engine
