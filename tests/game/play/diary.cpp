/*
 * Records what a player earns, spends and gets by comparing its present state with what was there
 * before. Look() turns that state into sets of strings and enters in the current day whatever
 * `owned` and `looks` did not yet hold, while `coins` carries the balance from one call to the
 * next. A day must have been begun first, since the entries go into the last one. Missing()
 * compares the other way round, and the stream operator prints the days.
 */
#include "tests/game/play/diary.h"

#include <algorithm>
#include <iomanip>
#include <numeric>
#include <ostream>

#include "engine/core/world.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decoritem.h"
#include "game/records/datamanager.h"
#include "game/records/petdata.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"

using namespace game;

namespace {

// As the garden has them, or its record where there is no garden.
SanctuaryData Garden() {
    if (const auto* garden = SanctuaryDataController::Instance()) return garden->GetSanctuaryData();
    return DataManager::LoadData<SanctuaryData>("sanctuary_data").value_or(SanctuaryData());
}

// Pets, houses, rides, clothes, toys, kinds of confetti, companions, birthdays, and games that it has played.
std::set<std::string> Everything(const Player& player) {
    std::set<std::string> all(player.GetPurchasedItems().begin(), player.GetPurchasedItems().end());
    for (int object = 0; object < engine::Count<MapObjectEnum>(); ++object)
        if (player.IsMapObjectBuilt(static_cast<MapObjectEnum>(object)))
            all.insert(ToString(static_cast<MapObjectEnum>(object)) + " built");
    for (const CompanionData& companion : Garden().companionsData) all.insert(ToString(companion.breed));
    // The name goes in without its value, so a game counts as new when it is first played and not
    // again with each round.
    for (const auto& [name, value] : SavedStats::GetStats())
        if (value > 0 && (name.ends_with("_play_times") || name.ends_with("_purchases"))) all.insert(name);
    // Each birthday is an entry of its own: a pet of age 3 gives "is 1", "is 2" and "is 3", so
    // years that passed between two looks are all entered.
    for (int breed = 0; breed < engine::Count<Breed>(); ++breed)
        if (const auto pet = DataHandler::LoadPetData(static_cast<Breed>(breed)))
            for (int age = 1; age <= pet->age; ++age)
                all.insert(ToString(static_cast<Breed>(breed)) + " is " + std::to_string(age));
    return all;
}

// Known only where the things stand.
std::set<std::string> LooksOfThings() {
    // Kept apart from Everything(), which Missing() compares: a look would seem lost as soon as
    // its item does not stand in the loaded scene.
    std::set<std::string> looks;
    for (const DecorItem* item : engine::World::FindAll<DecorItem>())
        for (const Theme theme : {Theme::Cash1, Theme::Special1, Theme::Special2})
            if (item->ItemThemeUnlocked(theme)) looks.insert(item->ItemData().Id() + " as " + ToString(theme));
    return looks;
}

std::string Joined(const auto& names) {
    std::string text;
    for (const std::string& name : names) text += (text.empty() ? "" : ", ") + name;
    return text;
}

}  // namespace

// The new day has to be added before Look(), which writes into the last one. Whatever changed
// since the last look therefore counts for the new day.
void Diary::BeginDay() {
    days.push_back({.date = engine::Time::Local().date});
    Look();
}

bool Diary::IsOfToday() const {
    return !days.empty() && days.back().date == engine::Time::Local().date;
}

void Diary::Look() {
    const Player* player = PlayerController::GetPlayer();
    if (!player) return;
    // Only the net change is seen: from 100 to 60 coins adds 40 to spent, but 30 earned and 10
    // spent between two looks add 20 to earned.
    const int change = player->GetMoney() - coins;
    (change > 0 ? Today().earned : Today().spent) += std::abs(change);
    Today().coins = coins = player->GetMoney();
    for (const std::string& thing : Everything(*player))
        if (owned.insert(thing).second) Today().newThings.push_back(thing);
    for (const std::string& look : LooksOfThings())
        if (looks.insert(look).second) Today().newThings.push_back(look);
}

std::vector<std::string> Diary::Missing() const {
    std::vector<std::string> missing;
    const Player& player = *PlayerController::GetPlayer();
    // Both sets are sorted alike, as set_difference requires. Nothing is taken out of `owned`, so
    // a lost thing is reported at each call until it is back.
    std::ranges::set_difference(owned, Everything(player), std::back_inserter(missing));
    std::erase_if(missing, [](const std::string& thing) { return thing.ends_with("_times"); });  // only counted
    // Compares with the balance at the last Look(), so this has to be asked before the next one
    // overwrites it.
    if (player.GetMoney() < coins) missing.push_back(std::to_string(coins - player.GetMoney()) + " coins");
    return missing;
}

std::ostream& operator<<(std::ostream& out, const Diary& diary) {
    int number = 0;
    for (const Day& day : diary.Days()) {
        out << "Day " << ++number << " (" << day.date.day << "/" << day.date.month << "): " << std::fixed
            << std::setprecision(1) << day.minutes << " min, " << day.minutesWithoutIdea << " without an idea, "
            << day.touches << " touches, " << day.films << " films; coins +" << day.earned << " -" << day.spent << " = "
            << day.coins << "\n  " << day.newThings.size() << " new: " << Joined(day.newThings) << "\n  was in "
            << Joined(day.places) << "\n";
        if (!day.locked.empty()) out << "  locked: " << Joined(day.locked) << "\n";
    }
    return out;
}
