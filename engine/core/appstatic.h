#pragma once
// State that lives as long as the process, declared so that it starts afresh with every App: tests start the whole game
// again and again in one process.
//
//   static AppStatic<std::vector<Ref<Pet>>> petsInRoom;      petsInRoom->push_back(pet);

#include <functional>
#include <optional>

namespace engine {

class AppStaticBase {
public:
    static void ResetAll();  // in reverse order of first use

protected:
    void Register();
    virtual void Reset() = 0;
    ~AppStaticBase() = default;

private:
    bool registered = false;
};

template <class T>
class AppStatic final : AppStaticBase {
public:
    AppStatic() = default;
    explicit AppStatic(T (*make)()) : make(make) {}
    T& operator*() {
        if (!value) {
            value.emplace(make ? make() : T{});
            Register();
        }
        return *value;
    }
    T* operator->() { return &**this; }

private:
    void Reset() override { value.reset(); }
    std::optional<T> value;
    T (*make)() = nullptr;
};

}  // namespace engine
