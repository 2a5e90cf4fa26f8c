/*
 * Asks for each tester key in turn and passes a press straight to the part of the game concerned,
 * keeping no state of its own. A key whose controller is absent from the scene does nothing.
 */
#include "game/console/testkeys.h"

#include "game/party/birthdaysequencecontroller.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petgrowth.h"
#include "game/pets/roompetbehaviour.h"
#include "game/props/trashcontroller.h"
#include "game/shell/datahandler.h"
#include "game/wallet/coincontroller.h"
#include "services/debug/debugconsole.h"

namespace game {

void UseTestKeys() {
    using services::DebugConsole;
    if (DebugConsole::KeyDown("S")) DataHandler::SaveAllData();
    // The pause is ended before each single drop, not once for the whole round.
    if (CoinController* coins = CoinController::Instance(); coins && DebugConsole::KeyDown("M"))
        for (ActionControllerBase* activity : ActionControllerBase::AllActions()) {
            coins->TestEndPause();
            activity->DropCoins(false);
        }
    if (TrashController* litter = TrashController::Instance(); litter && DebugConsole::KeyDown("Keypad 7"))
        litter->SpawnTrashOutsideCameraView();
    BirthdaySequenceController* party = BirthdaySequenceController::Instance();
    // Only the birthday keys follow, so keys that work without a party belong above this line.
    if (!party) return;
    if (DebugConsole::KeyDown("Up") && !RoomPetBehaviour::PetsInRoom().empty())
        RoomPetBehaviour::PetsInRoom().front()->Growth().StartBirthday();
    if (DebugConsole::KeyDown("Down")) party->FinishCurrentJubileeBirthday();
}

}  // namespace game
