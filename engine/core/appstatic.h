#pragma once
// State that lives as long as the process, declared so that it starts afresh with every App: tests start the whole game
// again and again in one process.
//
//   static AppStatic<std::vector<Ref<Pet>>> petsInRoom;      petsInRoom->push_back(pet);

#include <optional>
#include <type_traits>

namespace engine {

class AppStaticBase {
public:
    static void ResetAll();  // in reverse order of first use

protected:
    void Register();
    virtual void Reset() = 0;
    ~AppStaticBase() = default;
};

template <class T>
class AppStatic final : AppStaticBase {
public:
    AppStatic() = default;
    explicit AppStatic(T (*make)()) : make(make) {}
    T& operator*() {
        if (!value) {
            if constexpr (std::is_move_constructible_v<T>) {
                if (make) value.emplace(make());
            }
            if (!value) value.emplace();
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
