#pragma once
// What the engine knows of a component type: how to make one, which callbacks it overrides, its place in the order of
// creation, its name in scene files and the operations that buttons may be wired to.
//
// Each folder lists its types in one types.cpp: Add<Feeder>("Feeder"). Types made only by code need no name.

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>

namespace engine {

class Component;
class OperationList;

enum Callback : std::uint32_t {
    kFixedUpdate = 1 << 0,
    kUpdate = 1 << 1,
    kLateUpdate = 1 << 2,
    kAppPaused = 1 << 3,
    kAppQuit = 1 << 4,
    kTrigger = 1 << 5,
    kCollision = 1 << 6,
    kTrigger2D = 1 << 7,
    kCollision2D = 1 << 8,
    kTriggerStay = 1 << 9,  // of lasting contacts, too
    kCollisionStay = 1 << 10,
    kTriggerStay2D = 1 << 11,
    kCollisionStay2D = 1 << 12,
};

class ComponentType {
public:
    std::string name;  // empty until it is registered
    int order = 0;     // lower ones are created, started and updated first
    std::uint32_t callbacks = 0;
    std::type_index index = typeid(void);
    Component* (*create)() = nullptr;
    void (*listOperations)(OperationList&) = nullptr;
    const OperationList& Operations() const;  // listed once, on first use
    bool Has(Callback callback) const { return callbacks & callback; }
};

// Sets "Update" only where T or one of its bases below Component overrides it.
template <class T>
ComponentType& TypeOf();

void RegisterType(ComponentType& type, std::string_view name);

// Registers T under the name that scene files use.
template <class T>
void Add(std::string_view name) {
    RegisterType(TypeOf<T>(), name);
}

const ComponentType* FindType(std::string_view name);  // null if no such type was registered

// The only place that knows an order among types: names first to last with their number; unknown names are a fault.
struct TypeOrder {
    std::string_view name;
    int order;
};
void SetTypeOrder(std::span<const TypeOrder> orders);

}  // namespace engine

#include "engine/core/component.h"

namespace engine {

namespace detail {
// The class in which T's version of a callback stands tells whether anybody overrides it.
template <class... Arguments>
struct Overridden {
    template <class C>
    static constexpr std::uint32_t Flag(void (C::*)(Arguments...), Callback callback) {
        return std::is_same_v<C, Component> ? 0u : static_cast<std::uint32_t>(callback);
    }
};
template <class T>
constexpr std::uint32_t CallbacksOf() {
    using Plain = Overridden<>;
    using Trigger = Overridden<Collider&>;
    using Hit = Overridden<const Collision&>;
    using Trigger2D = Overridden<Collider2D&>;
    using Hit2D = Overridden<const Collision2D&>;
    // clang-format off
    return Plain::Flag(&T::FixedUpdate, kFixedUpdate) | Plain::Flag(&T::Update, kUpdate) |
           Plain::Flag(&T::LateUpdate, kLateUpdate) | Plain::Flag(&T::AppQuit, kAppQuit) |
           Overridden<bool>::Flag(&T::AppPaused, kAppPaused) |
           Trigger::Flag(&T::TriggerStay, kTriggerStay) | Hit::Flag(&T::CollisionStay, kCollisionStay) |
           Trigger2D::Flag(&T::TriggerStay2D, kTriggerStay2D) | Hit2D::Flag(&T::CollisionStay2D, kCollisionStay2D) |
           Trigger::Flag(&T::TriggerEnter, kTrigger) | Trigger::Flag(&T::TriggerStay, kTrigger) |
           Trigger::Flag(&T::TriggerExit, kTrigger) | Hit::Flag(&T::CollisionEnter, kCollision) |
           Hit::Flag(&T::CollisionStay, kCollision) | Hit::Flag(&T::CollisionExit, kCollision) |
           Trigger2D::Flag(&T::TriggerEnter2D, kTrigger2D) | Trigger2D::Flag(&T::TriggerStay2D, kTrigger2D) |
           Trigger2D::Flag(&T::TriggerExit2D, kTrigger2D) | Hit2D::Flag(&T::CollisionEnter2D, kCollision2D) |
           Hit2D::Flag(&T::CollisionStay2D, kCollision2D) | Hit2D::Flag(&T::CollisionExit2D, kCollision2D);
    // clang-format on
}
}  // namespace detail

template <class T>
ComponentType& TypeOf() {
    static ComponentType type = [] {
        ComponentType t;
        t.callbacks = detail::CallbacksOf<T>();
        t.index = typeid(T);
        if constexpr (!std::is_abstract_v<T>) t.create = []() -> Component* { return new T; };
        t.listOperations = &T::Operations;
        return t;
    }();
    return type;
}

}  // namespace engine
