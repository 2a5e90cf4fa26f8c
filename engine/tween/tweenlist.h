#pragma once
// All tweens of the app, behind tween.h. Those of one object form a list, so that questions about an object touch only
// its own.

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/gameobject.h"
#include "engine/tween/curve.h"
#include "engine/tween/tween.h"

namespace engine {

class TweenList {
public:
    struct Entry {
        Tween self;
        bool alive = false;
        int callbacks = 0;  // of it, running now: its functions must stay until they return
        Ref<GameObject> owner;
        Ref<Object> component;  // of the owner, that it ends with
        bool ofComponent = false;
        std::uint32_t ownerSlot = 0;                 // 0: nobody's
        Entry *next = nullptr, *previous = nullptr;  // of the same owner

        float delay = 0, duration = 0, elapsed = 0;
        int passes = 1;  // left, this one included; below 0: endless
        bool backwards = false, pingPong = false;
        bool unscaled = false, paused = false, begun = false;
        Ease ease = Ease::Linear;
        std::optional<Curve> curve;

        Vec4 from{0}, to{0};
        bool angles = false;        // turn the shortest way
        std::function<Vec4()> get;  // reads `from` when the tween begins; none: it was given
        std::function<void(Vec4)> set;
        std::shared_ptr<std::function<void(float)>> onUpdate;  // it may be replaced while it runs
        std::function<void()> onComplete;
    };

    Entry& Start(const tween::Owner& owner, float seconds);
    Entry* Find(Tween tween);  // none when it has ended
    Entry* FirstOf(const GameObject& owner);
    void Remove(Entry& entry);
    void RemoveAll();
    void Step(float seconds, float unscaledSeconds);

private:
    void Advance(Entry& entry, float seconds);
    void Show(Entry& entry, float share);
    void Complete(Entry& entry);
    template <class Call>
    bool Guarded(Entry& entry, Call call);
    static bool HasLostOwner(const Entry& entry);
    void Free(Entry& entry);

    std::deque<Entry> entries;  // their addresses stay
    std::vector<std::uint32_t> unused;
    std::vector<Tween> order;     // as they were started
    std::vector<Entry*> firstOf;  // by the owner's slot
};

}  // namespace engine
