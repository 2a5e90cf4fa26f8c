#pragma once
// Components of one kind that are stepped together, in the order of all phases: by type order, then by age.
// A subsystem adds its components in Enabled and removes them in Disabled; both may happen while the list is walked:
// one added now is met by the next walk, one removed now is not met any more. Walking allocates nothing.

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/core/guard.h"
#include "engine/core/world.h"

namespace engine {

template <class T>
class StepList {
public:
    void Add(T& item) { added.push_back({item.StepKey(), &item}); }

    void Remove(T& item) {
        const std::int64_t key = item.StepKey();
        auto found = std::lower_bound(entries.begin(), entries.end(), key, Before);
        for (; found != entries.end() && found->key == key; ++found) {
            if (found->item != &item) continue;
            found->item = nullptr;
            holes = true;
        }
        std::erase_if(added, [&](const Entry& entry) { return entry.item == &item; });
    }

    // Calls step(item) for each, guarded one by one. Ends early when the scene is left.
    template <class Step>
    void ForEach(const char* what, Step step) {
        Tidy();
        ++walking;
        for (std::size_t i = 0; i < entries.size() && !World::IsLeaving(); ++i)
            if (T* item = entries[i].item) Guard(*item, what, [&] { step(*item); });
        --walking;
    }

    bool IsEmpty() const { return entries.empty() && added.empty(); }
    void Clear() {
        entries.clear();
        added.clear();
    }

private:
    struct Entry {
        std::int64_t key;
        T* item;
    };
    static bool Before(const Entry& entry, std::int64_t key) { return entry.key < key; }
    static bool Sooner(const Entry& a, const Entry& b) { return a.key < b.key; }

    void Tidy() {
        if (walking) return;
        if (holes) std::erase_if(entries, [](const Entry& entry) { return !entry.item; });
        holes = false;
        if (added.empty()) return;
        std::sort(added.begin(), added.end(), Sooner);
        const auto middle = static_cast<std::ptrdiff_t>(entries.size());
        entries.insert(entries.end(), added.begin(), added.end());
        if (middle && Sooner(added.front(), entries[static_cast<std::size_t>(middle) - 1]))
            std::inplace_merge(entries.begin(), entries.begin() + middle, entries.end(), Sooner);
        added.clear();
    }

    std::vector<Entry> entries;  // sorted
    std::vector<Entry> added;
    bool holes = false;
    int walking = 0;
};

}  // namespace engine
