/*
 * Picks amounts by the balance version, asking GameManager at each call, so a variant registered
 * during play counts from the next call.
 */
#include "game/shell/gamesettings.h"

#include "game/shell/gamemanager.h"

namespace game {

namespace {
// Any version other than 0 gets the changed amount, not just version 1. Both arguments must have
// one type, so a factor is written 3.f, not 3.
template <class T>
T ByVersion(T standard, T changed) {
    return GameManager::GetBalanceVersion() == 0 ? standard : changed;
}
}  // namespace

float GameSettings::GetRunnerRewardModifier() const {
    return ByVersion(1.f, 0.7f);
}
float GameSettings::GetMatch2RewardModifier() const {
    return ByVersion(1.f, 0.91f);
}
float GameSettings::GetBubbleShooterRewardModifier() const {
    return ByVersion(1.f, 1.29f);
}
float GameSettings::GetTrashPandaRewardModifier() const {
    return ByVersion(1.f, 1.17f);
}
float GameSettings::GetFindBunniesRewardModifier() const {
    return ByVersion(1.f, 2.59f);
}
float GameSettings::GetJumperRewardModifier() const {
    return ByVersion(1.f, 3.f);
}
int GameSettings::GetCoinsForAdAmount() const {
    return ByVersion(30, 25);
}

void GameSettings::Fields(engine::FieldList& f) {
    f("pets", pets);
    f("rooms", rooms);
    f("activityObjects", activityObjects);
}

}  // namespace game
