#pragma once
// Every call from the engine into a component goes through Guard: an exception costs one log line with the object's
// path, and everything else goes on.

namespace engine {

class Component;

void LogComponentError(const Component& component, const char* callback) noexcept;  // the exception in flight

template <class Call>
void Guard(const Component& component, const char* callback, Call&& call) {
    try {
        call();
    } catch (...) {
        LogComponentError(component, callback);
    }
}

}  // namespace engine
