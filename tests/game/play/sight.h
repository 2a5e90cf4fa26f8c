#pragma once
// What a child sees on the screen and could put a finger on, found by touching it everywhere. Whatever a scene holds is
// found like this, also what nobody thought of here.

#include <string>
#include <vector>

#include "engine/core/gameobject.h"
#include "engine/ui/scrollrect.h"

struct Thing {
    engine::Ref<engine::GameObject> object;  // that answers the finger
    std::string name;                        // the scene and the object's path: the same thing tomorrow
    engine::Vec2 place{0};                   // on the screen, well inside it
    bool canBeDragged = false, isButton = false;
    engine::Ref<engine::ScrollRect> list;  // it lies in
    bool isForSale = false;                // perhaps for nothing
    int price = 0;                         // in coins, as it stands on it
    std::vector<std::string> pictures;     // on it and on its parts: a house, a cross, a coin

    bool Shows(std::string_view picture) const;  // one whose name contains this
};

std::vector<Thing> LookAround();

bool LeadsBack(const Thing& thing);  // a cross, an arrow, a house

// Where the hands point that show what to touch.
std::vector<engine::Vec2> PointingHands();
