#pragma once
// Whether one of the exclusive room modes is on: dress-up, decor, a birthday or the market. While one runs no other
// starts.

namespace game {

struct ActiveBranch {
    static bool IsAnyBranchActive();
    static bool IsDressupBranchActive();
    static bool IsDecorBranchActive();
    static bool IsBirthdaySequenceActive();
};

}  // namespace game
