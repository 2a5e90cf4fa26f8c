/*
 * Hands the party's component classes to the engine, each under a string equal to its class name;
 * a new component needs its line here.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/party/birthdaysequencecontroller.h"
#include "game/party/confetticontroller.h"
#include "game/party/confettihandler.h"
#include "game/party/confettipurchasable.h"

void game::AddPartyTypes() {
    engine::Add<BirthdaySequenceController>("BirthdaySequenceController");
    engine::Add<ConfettiController>("ConfettiController");
    engine::Add<ConfettiHandler>("ConfettiHandler");
    engine::Add<ConfettiPurchasable>("ConfettiPurchasable");
}
