#pragma once
// The base of components of which one at a time is reachable by its type: controllers of a scene, and the few that live
// for the whole process.
//
// The first one created is registered; a later one destroys its own object and leaves the registration alone. The
// registration ends with the component itself, so a duplicate that dies takes nothing with it. Overrides of Created
// call this one first; set-up that must not be repeated by a duplicate tests IsInstance().

#include "engine/core/component.h"

namespace game {

template <class T>
class MonoSingleton : public engine::Component {
public:
    static T* Instance() { return instance.Get(); }  // null if there is none: for those who ask whether it is there
    static T& The() { return *instance; }            // throws if there is none: one log line, and the game goes on

    void Created() override {
        T* registered = instance.Get();
        if (registered == this) return;
        if (registered && !registered->object().IsDestroyed())
            object().Destroy();
        else
            instance = static_cast<T*>(this);
    }

protected:
    bool IsInstance() const { return instance.Get() == this; }

private:
    static inline engine::Ref<T> instance;
};

}  // namespace game
