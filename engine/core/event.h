#pragma once
// Something that others listen to. Listeners may be added and removed while it is raised: one added now hears the next
// raise, one removed now hears nothing more. Every listener is guarded by itself. A listener bound to an object ends
// silently with it.
//
//   service.onChanged.Add(this, &Hud::Refresh);            service.onChanged.Remove(this);
//   Subscription s = event.Add([](int coins) { ... });     event.Remove(s);

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/object.h"

namespace engine {

using Subscription = std::uint32_t;  // 0: none

void LogListenerError() noexcept;  // logs the exception in flight

template <class... Arguments>
class Event {
public:
    using Listener = std::function<void(Arguments...)>;

    Event() = default;
    Event(const Event&) {}  // listeners belong to the original
    Event& operator=(const Event&) { return *this; }
    Event(Event&&) noexcept = default;
    Event& operator=(Event&&) noexcept = default;

    Subscription Add(Listener listener) { return Add(Ref<Object>(), false, std::move(listener)); }
    Subscription Add(Object* owner, Listener listener) { return Add(Ref<Object>(owner), true, std::move(listener)); }
    template <class T, class Base>
    Subscription Add(T* owner, void (Base::*operation)(Arguments...)) {
        return Add(Ref<Object>(owner), true, [owner, operation](Arguments... a) { (owner->*operation)(a...); });
    }
    void Remove(Subscription subscription) {
        for (auto& entry : entries)
            if (entry->id == subscription && subscription) entry->id = 0;
        Tidy();
    }
    void Remove(Object* owner) {
        for (auto& entry : entries)
            if (entry->owned && entry->owner == Ref<Object>(owner)) entry->id = 0;
        Tidy();
    }
    void RemoveAll() {
        for (auto& entry : entries) entry->id = 0;
        Tidy();
    }
    bool IsEmpty() const { return entries.empty(); }

    void Raise(Arguments... arguments) const {
        ++raising;
        for (std::size_t i = 0, count = entries.size(); i < count && i < entries.size(); ++i) {
            std::shared_ptr<Entry> entry = entries[i];
            if (!entry->id) continue;
            if (entry->owned && !entry->owner) {
                entry->id = 0;
                continue;
            }
            try {
                entry->call(arguments...);
            } catch (...) {
                LogListenerError();
            }
        }
        if (!--raising) const_cast<Event*>(this)->Tidy();
    }
    void operator()(Arguments... arguments) const { Raise(arguments...); }

private:
    struct Entry {
        Subscription id;
        bool owned;
        Ref<Object> owner;
        Listener call;
    };

    Subscription Add(Ref<Object> owner, bool owned, Listener listener) {
        entries.push_back(std::make_shared<Entry>(Entry{++lastId, owned, owner, std::move(listener)}));
        return lastId;
    }
    void Tidy() {
        if (raising) return;
        std::erase_if(entries, [](const std::shared_ptr<Entry>& entry) { return !entry->id; });
    }

    std::vector<std::shared_ptr<Entry>> entries;
    Subscription lastId = 0;
    mutable int raising = 0;
};

// An event of the whole game, declared in the class that raises it:
//
//   static inline engine::AppEvent<int> OnSale;            Shop::OnSale().Add(this, &Hud::Refresh);
template <class... Arguments>
class AppEvent {
public:
    Event<Arguments...>& operator()() { return *event; }

private:
    AppStatic<Event<Arguments...>> event;
};

}  // namespace engine
