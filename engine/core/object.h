#pragma once
// Objects that others may refer to, and the checked reference to them.
//
// The engine owns every object. All others hold a Ref<T>: a small, trivially copyable value that turns into "none"
// when its target is destroyed, tests false then, and throws MissingReference when it is followed all the same.
// Raw pointers and plain references live only as long as a call.

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace engine {

class MissingReference : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    std::uint32_t Slot() const { return slot; }
    std::uint32_t Generation() const { return generation; }

protected:
    void Invalidate();  // references turn to "none" now; the destructor does it otherwise

private:
    std::uint32_t slot;
    std::uint32_t generation;
};

namespace detail {
struct ObjectSlot {
    Object* object;
    std::uint32_t generation;
};
extern ObjectSlot* objectSlots;             // slot 0 stays empty
std::string TypeName(const char* mangled);  // as written in the source
[[noreturn, gnu::cold, gnu::noinline]] void ThrowMissing(const char* type);
}  // namespace detail

// For a pointer that may be null where its target is needed.
template <class T>
T& Existing(T* target) {
    if (!target) detail::ThrowMissing(typeid(T).name());
    return *target;
}

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        if (target) slot = target->Slot(), generation = target->Generation();
    }
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : slot(other.slot), generation(other.generation) {}

    // The target, or null when there is none any more.
    T* Get() const {
        const detail::ObjectSlot& s = detail::objectSlots[slot];
        return s.generation == generation ? static_cast<T*>(s.object) : nullptr;
    }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Get()) return *target;
        detail::ThrowMissing(typeid(T).name());
    }
    explicit operator bool() const {
        const detail::ObjectSlot& s = detail::objectSlots[slot];
        return s.generation == generation && s.object;
    }
    bool operator==(const Ref& other) const {
        return (slot == other.slot && generation == other.generation) || (!*this && !other);
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class U>
    friend class Ref;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};

}  // namespace engine
