/*
 * Switches locks and play buttons of two groups of minigames by the rooms that are built, each
 * time the component is enabled. It then shows the tab and its text. Both steps are also
 * registered as operations, so they can be run apart from that.
 */
#include "game/hud/minigamespopupcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/wallet/playercontroller.h"

namespace game {

using namespace engine;

void MiniGamesPopUpController::EnableMiniGames() {
    const bool hasCats = PlayerController::IsRoomBuilt(RoomType::CatsRoom);
    const bool hasBunnies = PlayerController::IsRoomBuilt(RoomType::BunniesRoom);
    // The two of a pair get opposite states: with the cats' room built, catsLocks goes off and
    // catsPlayButtons on.
    catsLocks->SetActive(!hasCats);
    catsPlayButtons->SetActive(hasCats);
    bunniesLocks->SetActive(!hasBunnies);
    bunniesPlayButtons->SetActive(hasBunnies);
    EnableMiniGamesTab();
}

void MiniGamesPopUpController::EnableMiniGamesTab() {
    // Only switches on; nothing in this class hides them again.
    miniGamesText->SetActive(true);
    miniGamesTab->SetActive(true);
}

void MiniGamesPopUpController::Fields(FieldList& f) {
    Component::Fields(f);
    f("catsLocks", catsLocks);
    f("catsPlayButtons", catsPlayButtons);
    f("bunniesLocks", bunniesLocks);
    f("bunniesPlayButtons", bunniesPlayButtons);
    f("miniGamesTab", miniGamesTab);
    f("miniGamesText", miniGamesText);
}

void MiniGamesPopUpController::Operations(OperationList& o) {
    Component::Operations(o);
    o("EnableMiniGames", &MiniGamesPopUpController::EnableMiniGames);
    o("EnableMiniGamesTab", &MiniGamesPopUpController::EnableMiniGamesTab);
}

}  // namespace game
