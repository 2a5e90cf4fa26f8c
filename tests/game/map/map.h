/*
 * Writes pets and buildings into the player's records and then opens the main map on them. The
 * Give helpers need a running game with a player and belong before GoToMap, which loads the scene.
 */
#pragma once
// The map, for a player who has these pets.

#include <initializer_list>

#include "game/map/mapmanager.h"
#include "game/map/mappetbehaviour.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/game.h"

// A grown pet that has hatched.
inline void GivePet(game::Breed breed) {
    game::PetData record;
    record.age = 4;
    game::DataHandler::SavePetData(breed, record);
    game::PlayerController::GetPlayer()->AddPurchasedItem(ToString(breed));
    // The breed's name is joined to each ending, as in "retriever_previously_hatched", and all
    // three stats are set to 1.
    for (const char* stat : {"_previously_hatched", "_hatch_confirmed", "_adult_transition_confirmed"})
        game::SavedStats::SetStat(ToString(breed) + stat, 1);
}

inline void GiveAllPets() {
    for (int breed = 0; breed < engine::Count<game::Breed>(); ++breed) GivePet(static_cast<game::Breed>(breed));
}

inline void GiveBuilding(game::MapObjectEnum object) {
    game::Player& player = *game::PlayerController::GetPlayer();
    player.AddPurchasedItem(ToString(object));
    player.UnlockObject(object, 0);
    player.SetMapObjectToBuilt(object);
}

inline void GiveAllBuildings() {
    // Starts at 1, so the enum's value 0 gets no building; the breeds above start at 0.
    for (int object = 1; object < engine::Count<game::MapObjectEnum>(); ++object)
        GiveBuilding(static_cast<game::MapObjectEnum>(object));
}

inline void GoToMap(Bench& play) {
    game::SavedStats::SetStat("hide_interstitials", 1);
    game::ScenesManagement::Instance()->LoadScene(game::Scenes::MainMap, false);
    play.Run(1s);
    // Switched off after the scene has run for a second, so the panel does not stay over the map.
    play.Find("/Interface/Panels/DailyBonus").SetActive(false);
}
