#pragma once
// A room in which play has begun.

#include <algorithm>

#include "game/console/pettests.h"
#include "game/decor/giftboxcontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmovement.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedstats.h"
#include "tests/bench/game.h"

inline game::RoomPetBehaviour& Puppy() {
    return *game::RoomPetBehaviour::PetsInRoom().at(0);
}

inline void CloseDailyBonus() {
    if (auto* daily = engine::World::Find("/Interface/Panels/DailyBonus")) daily->SetActive(false);
}

inline void PressPlay(Bench& play) {
    play.Run(1s);
    play.Tap("Play");
    game::SavedStats::SetStat("sanctuary_panel_shown", 1);  // the garden is no news that covers the room
    play.Run(1s);
    CloseDailyBonus();
}

// All eggs in the room.
inline void HatchAll(Bench& play) {
    using namespace game;
    TestForceHatch();
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.GetStage() == Stage::Baby) pet.Hatching().SetHatchConfirmed();
    });
    play.RunUntil([] {
        return std::ranges::none_of(RoomPetBehaviour::PetsInRoom(),
                                    [](const auto& pet) { return pet->GetStage() == Stage::Baby; });
    });
}

// Play begins with a hatched pet that is free, and with all toys that the market has for the room.
inline void Hatch(Bench& play) {
    PressPlay(play);
    game::GiftBoxController::The().UnboxAllGifts();
    HatchAll(play);
    play.RunUntil([] { return Puppy().GetCurrentState() == game::PetState::Idling; });
    play.Run(500ms);
}

// A second dog that has hatched as well; neither needs anything.
inline game::RoomPetBehaviour& SecondPuppy(Bench& play) {
    engine::GameObject& second = play.Find("/Pets/dalmatian holder/dalmatian");
    second.SetActive(true);
    play.Run(100ms);
    HatchAll(play);
    play.Run(6s);
    game::TestRemoveNeeds();
    return *second.Get<game::RoomPetBehaviour>();
}
