#pragma once
// Which of the exclusive modes has the room: the wardrobe, decor, a birthday or the market. While one runs no other
// starts. The component that opens a mode says so; a mode ends with its component at the latest.
//
//   ActiveBranch::Begin(Branch::Decor, *this);        ActiveBranch::End(Branch::Decor);

#include "engine/core/event.h"

namespace game {

enum class Branch { Dressup, Decor, Birthday, Market };

struct ActiveBranch {
    static void Begin(Branch branch, engine::Object& owner);
    static void End(Branch branch);

    static bool Is(Branch branch);
    static bool IsAnyBranchActive();
    static inline engine::AppEvent<> OnRoomFree;  // raised by a mode when all that it has moved is back
};

}  // namespace game
