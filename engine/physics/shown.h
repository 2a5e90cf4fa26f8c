#pragma once
// Physics moves in steps of 0.02 s, the screen does not: between two steps an object is shown between its places.
// Axes that others write meanwhile are left to them, and count as moved in the next step.

#include "engine/core/gameobject.h"

namespace engine {

class ShownPlace {
public:
    void Begin(const GameObject& object) { from = to = written = object.Position(); }

    // Before a step: the object's true place. True if somebody has moved it.
    bool Restore(GameObject& object) {
        const Vec3 now = object.Position(), place = Ours(now, to);
        const bool moved = now != written;
        if (place != now) object.SetPosition(place);
        Begin(object);
        return moved;
    }
    // After a step.
    void Move(GameObject& object, Vec3 position) {
        to = position;
        object.SetPosition(position);
        written = object.Position();
    }
    // In between; share 0..1 of the way from the place before the last step to the one after it.
    void Show(GameObject& object, float share) {
        if (from == to) return;
        const Vec3 now = object.Position();
        object.SetPosition(Ours(now, Lerp(from, to, share)));
        const Vec3 shown = object.Position();
        for (int axis = 0; axis < 3; ++axis)
            if (now[axis] == written[axis]) written[axis] = shown[axis];
    }

private:
    Vec3 Ours(Vec3 now, Vec3 ours) const {
        for (int axis = 0; axis < 3; ++axis)
            if (now[axis] != written[axis]) ours[axis] = now[axis];
        return ours;
    }
    Vec3 from{0}, to{0}, written{0};
};

}  // namespace engine
