/*
 * Keeps one owner for each mode, and a mode counts as running while its owner is set. Begin does
 * not refuse a second mode, so callers have to ask first.
 */
#include "game/shell/activebranch.h"

#include <algorithm>
#include <array>

#include "engine/core/appstatic.h"

namespace game {

namespace {
// The size must match the number of Branch values, since they index it directly.
engine::AppStatic<std::array<engine::Ref<engine::Object>, 4>> owners;  // by branch; null: it is not open

engine::Ref<engine::Object>& OwnerOf(Branch branch) {
    return (*owners)[static_cast<std::size_t>(branch)];
}
}  // namespace

void ActiveBranch::Begin(Branch branch, engine::Object& owner) {
    OwnerOf(branch) = &owner;
}
void ActiveBranch::End(Branch branch) {
    OwnerOf(branch) = nullptr;
}

bool ActiveBranch::Is(Branch branch) {
    return bool(OwnerOf(branch));
}
bool ActiveBranch::IsAnyBranchActive() {
    return std::ranges::any_of(*owners, [](const auto& owner) { return bool(owner); });
}

}  // namespace game
