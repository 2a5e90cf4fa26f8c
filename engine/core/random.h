#pragma once
// One source of chance, which tests can seed.

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <stdexcept>
#include <vector>

#include "engine/core/math.h"

namespace engine {

struct Random {
    static float Range(float min, float max);  // both ends included
    static int Range(int min, int max);        // max excluded; min when the range is empty
    static float Value() { return Range(0.f, 1.f); }
    static bool Chance(float probability) { return Value() < probability; }
    static Vec2 InsideUnitCircle();
    static void Seed(std::uint64_t seed);

    template <class Items>
    static auto& Any(Items& items) {
        if (std::empty(items)) throw std::out_of_range("there is nothing to choose from");
        return items[static_cast<std::size_t>(Range(0, static_cast<int>(items.size())))];
    }
    template <class T>
    static void Shuffle(std::vector<T>& items) {
        for (std::size_t i = items.size(); i > 1; --i)
            std::swap(items[i - 1], items[static_cast<std::size_t>(Range(0, static_cast<int>(i)))]);
    }
};

}  // namespace engine
