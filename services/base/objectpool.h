#pragma once
// Objects that are used again instead of made anew: the one given back last comes first.

#include <functional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace services {

template <class T>
class ObjectPool {
public:
    using Action = std::function<void(T&)>;

    // Holds `count` objects from the start and never more than `most`.
    ObjectPool(std::function<T()> factory, Action onGet, Action onRelease, std::size_t count, std::size_t most)
        : factory(std::move(factory)), onGet(std::move(onGet)), onRelease(std::move(onRelease)), most(most) {
        if (!this->factory) throw std::invalid_argument("_objectFactory");
        while (objects.size() < count) objects.push_back(this->factory());
    }

    std::size_t Count() const { return objects.size(); }
    void Clear() { objects.clear(); }

    T Get() {
        T object = objects.empty() ? factory() : std::move(objects.back());
        if (!objects.empty()) objects.pop_back();
        if (onGet) onGet(object);
        return object;
    }
    void Release(T object) {
        if (onRelease) onRelease(object);
        if (objects.size() < most) objects.push_back(std::move(object));
    }

private:
    std::function<T()> factory;
    Action onGet, onRelease;
    std::vector<T> objects;
    std::size_t most;
};

}  // namespace services
