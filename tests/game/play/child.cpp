#include "tests/game/play/child.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/shell/scenesmanagement.h"
#include "game/startup.h"
#include "game/wallet/playercontroller.h"
#include "platform/ads/mediation.h"
#include "tests/game/play/smallgames.h"

using engine::Vec2;
using namespace game;

namespace {

constexpr int kBigWish = 80;        // coins: a child saves for what costs more
constexpr int kPocketMoney = 45;    // a day for all the rest
constexpr int kSupply = 10;         // days that confetti lasts
constexpr float kForgotten = 0.6f;  // over night; what was left alone for days is as good as new
constexpr int kSavings = 4;         // days in which a rich child would spend all
constexpr int kPennies = 7;         // a seed: never too much
constexpr int kRoundsToLose = 7;    // of a small game one is lost, the second first
constexpr float kCall = 15;         // how much it interests that something waits for a finger
constexpr int kPatience = 6;        // touches of a thing that goes on calling
constexpr float kFamiliar = 90;     // seconds
constexpr int kWay = 4;             // touches that may have led to something new
constexpr int kSession = 12;        // touches; what opened the way to it may be so far back
constexpr float kFaded = 0.05f;     // touches: it remembers none
constexpr float kUntried = 8;       // how much a button interests that it has not touched for a week
constexpr float kChoice = 8;        // and one that has just come to light
constexpr float kArrival = 3;       // seconds in which all comes to light

int Coins() {
    const Player* player = PlayerController::GetPlayer();
    return player ? player->GetMoney() : 0;
}

bool IsHome(const std::string& scene) {
    return std::ranges::any_of(kHomeScenes, [&](Scenes home) { return engine::ToString(home) == scene; });
}

bool IsForAFilm(const Thing& thing) {
    return std::ranges::any_of(std::array{"ui/ad", "film", "games/double-coins", "games/continue"},
                               [&](const char* picture) { return thing.Shows(picture); });
}

// One to care for, not its picture on a card.
bool IsPet(const Thing& thing) {
    return thing.canBeDragged && !thing.list && thing.Shows("pets/") && ScenesManagement::IsActiveScene(kRooms);
}

// Where things are for sale; empty elsewhere.
std::string NameOnCard(const Thing& thing) {
    const std::size_t list = thing.name.rfind("/Cards/");
    return list == thing.name.npos ? "" : thing.name.substr(list);
}

// Pets that ask, signs, presents, litter, and what waits in the garden: a child answers before it plays.
bool CallsForAFinger(const Thing& thing) {
    if (thing.Shows("sanctuary/basket") && !thing.Shows("companions/egg")) return true;  // an empty nest
    return std::ranges::any_of(
        std::array{"ui/need", "ui/sign", "toys/gift-box", "objects/litter", "sanctuary/plant-here",
                   "sanctuary/planting-spot 01digIdle", "sanctuary/planting-spot 02seedsIdle",
                   "sanctuary/planting-spot 03wateringIdle", "sanctuary/planting-spot 00stage3idle",
                   "sanctuary/recipe-card-ready", "companions/egg 01excited"},
        [&](const char* picture) { return thing.Shows(picture); });
}

// All that an interface shows: another one after a tap means that the tap did something.
std::string Interface() {
    std::string all = engine::World::ActiveScene();
    if (const auto* camera = engine::Camera::Main()) all += engine::Format("{}", camera->object().Position().x);
    for (const engine::Canvas* canvas : engine::World::FindAll<engine::Canvas>())
        for (const engine::Graphic* graphic : canvas->object().GetAllInChildren<engine::Graphic>()) {
            all += graphic->object().name;
            if (const auto* image = dynamic_cast<const engine::Image*>(graphic); image && image->GetSprite())
                all += image->GetSprite()->name;
            if (const auto* label = dynamic_cast<const engine::Label*>(graphic)) all += label->Text();
            const engine::Vec3 place = graphic->object().Position();
            all += engine::Format("{} {} {} {}", place.x, place.y, graphic->object().LocalScale().x,
                                  graphic->object().LocalEuler().z);
        }
    return all;
}

}  // namespace

Child::Child(unsigned seed, bool likesFilms)
    : likesFilms(likesFilms), game(StartUp, {}, std::getenv("SHOTS") != nullptr), random(seed) {
    Begin();
}

void Child::Begin() {
    game.RunUntil([] { return ScenesManagement::GetCurrentScene() != Scenes::Pexoverse_Intro; }, 60s);
}

void Child::StayAwayUntil(engine::Date date) {
    const engine::DateTime now = engine::Time::Local();
    StayAway(Bench::Seconds(engine::DateTime{date, 12}.SecondsSince(now)));
}

void Child::GetPocketMoney(int coins) {
    PlayerController::The().PerformMoneyAddition(coins);
}

void Child::StayAway(Bench::Seconds time, Leaves how) {
    if (how == Leaves::Quits) GoHome();
    diary.Look();
    game.Frame();  // keeps what it got just now
    if (how == Leaves::Quits) game.Restart(time);
    if (how == Leaves::KillsIt) game.Kill(time);
    if (how == Leaves::PutsItAway) game.Pause(time);
    way.clear();  // no touch led it to where it is then
    Listen();
    Begin();
    for (const std::string& thing : diary.Missing()) Complain("lost over night: " + thing);
}

void Child::BeginDay() {
    diary.BeginDay();
    pocketMoney = std::max(kPocketMoney, Coins() / kSavings);
    for (auto& [name, known] : memory) {
        known.today = known.bought = 0;
        known.mood = Below(6);
        known.touches *= kForgotten, known.inVain *= kForgotten, known.joy *= kForgotten;
    }
}

Bench::Seconds Child::Play(Bench::Seconds time) {
    if (!diary.IsOfToday()) BeginDay();
    const double start = engine::Time::UnscaledNow(), end = clock + time.count(), begun = clock;
    while (clock < end) {
        const double before = engine::Time::UnscaledNow();
        diary.Today().places.insert(engine::World::ActiveScene());
        Act();
        game.Run(Bench::Seconds(0.6 + Below(1)));
        Listen();
        clock += engine::Time::UnscaledNow() - before;
        Remember();
        if (std::getenv("PLAY_TOUCHES"))
            engine::LogInfo(engine::Format("touch: day {}, {} s, {} coins, {}", diary.Days().size(),
                                           static_cast<int>(clock - begun), diary.Today().coins, lastTouch));
    }
    diary.Today().minutes += (clock - begun) / 60;
    return Bench::Seconds(engine::Time::UnscaledNow() - start);
}

// Where a touch led to, and what led to something new: that is touched again.
void Child::Remember() {
    if (place != engine::World::ActiveScene()) {
        place = engine::World::ActiveScene();
        cameHere = clock;
        petted = 0;
        if (!way.empty()) memory[way.back()].leadsTo = place;
    }
    const std::size_t before = diary.Today().newThings.size();
    diary.Look();
    if (diary.Today().newThings.size() == before) return;
    for (std::size_t i = 0; i < way.size(); ++i)
        if (Memory& step = memory[way[i]]; i + kWay >= way.size() || step.opens) ++step.joy;
    way.clear();
}

// What a touch brought to light that costs coins, or waits for a finger, or leads there: a child comes back for it.
// What only comes back to light, as a panel closes, teaches it nothing.
void Child::Learn(const std::vector<Thing>& things) {
    std::set<std::string> seen;
    int cheapest = 0, others = 0, familiar = 0;
    bool calls = false;
    const bool mayChoose = !touched.empty() && !leftSomething && clock - cameHere > kArrival;
    choices.clear();
    for (const Thing& thing : things) {
        seen.insert(thing.name);
        Memory& known = memory[thing.name];
        const bool isFamiliar = clock - std::exchange(known.seenAt, clock) < kFamiliar;
        if (inSight.contains(thing.name)) continue;
        if (mayChoose && thing.isButton && !LeadsBack(thing)) choices.insert(thing.name);
        ++others;
        familiar += isFamiliar;
        calls |= CallsForAFinger(thing);
        const int price = IsForAFilm(thing) || LeadsBack(thing) ? 0 : thing.price > 0 ? thing.price : known.wish;
        if (price > 0 && (cheapest == 0 || price < cheapest)) cheapest = price;
    }
    inSight = std::move(seen);
    if (touched.empty()) return;
    Memory& cause = memory[std::exchange(touched, "")];
    if (2 * familiar > others) return;
    cause.wish = cheapest;
    cause.calls |= calls;
    cause.opens = others > 2;
    if (cause.opens && cause.today == 1) curiosity = 1;
}

void Child::Act() {
    if (game.App().Covering()) return EndFilm();
    if (IsSmallGameRunning()) {
        const bool clumsy = rounds[engine::World::ActiveScene()]++ % kRoundsToLose == 1;
        lastTouch = engine::World::ActiveScene() + (clumsy ? ", played badly" : ", played well");
        if (++roundsWithoutEnd == 20) Complain("nothing ends " + lastTouch);
        clock += PlaySmallGame(game, clumsy).count();
        return;
    }
    roundsWithoutEnd = 0;
    const std::vector<Thing> things = LookAround();
    Learn(things);
    const std::vector<Vec2> hands = PointingHands();
    const Thing* best = nullptr;
    float most = 0;
    for (const Thing& thing : things) {
        if (!likesFilms && IsForAFilm(thing)) continue;
        if (const float interest = Interest(thing, hands) + Below(1); interest > most) most = interest, best = &thing;
    }
    if (most < 2) diary.Today().minutesWithoutIdea += 1 / 60.;
    looksInVain = best ? 0 : looksInVain + 1;
    if (looksInVain == 10) {
        Complain("nothing to touch after " + lastTouch);
        Shoot();
    }
    const bool looksAtRest = curiosity > 0 && most < kCall / 2 && curiosity-- > 0;
    if (!best || looksAtRest || Below(30) < 1) return Wipe(things);
    if (best->canBeDragged && !CallsForAFinger(*best) && Below(IsPet(*best) ? 2 : 5) < 1) return Carry(*best, things);
    Touch(*best);
}

float Child::Interest(const Thing& thing, const std::vector<Vec2>& hands) {
    Memory& known = memory[thing.name];
    const auto today = static_cast<float>(known.today), joy = known.joy;
    const float size = thing.object->LocalScale().x;
    const bool breathes = thing.isButton && size != std::exchange(known.size, size);
    if (thing.Shows("ui/lock")) diary.Today().locked.insert(thing.name);
    float interest = 4 / (1 + known.touches) + 2 / (1 + today);
    if (CallsForAFinger(thing)) {
        const bool goesOn = thing.name == lastTouch && inARow < kPatience;
        interest += goesOn ? 1.3f * kCall : kCall / (1 + 0.1f * today + 0.1f * chores);
    }
    if (known.opens) interest += known.mood / (1 + today) * (joy > 0 ? 1 : 0.3f);
    if (known.calls) interest += 6 / (1 + today);
    if (IsPet(thing)) interest += 12 / (1 + 0.1f * today + 0.1f * petted);
    interest += 4 * joy / (joy + 1) / (1 + 0.3f * today);
    if (thing.isButton && known.touches < kFaded) interest += kUntried;
    if (choices.contains(thing.name)) interest += kChoice;
    if (thing.Shows("decor/pointer") && !thing.Shows("decor/pointer-")) interest += 8 / (1 + today);  // can be painted
    if (breathes) interest += 2 / (1 + today);
    if (thing.Shows("badge")) interest += 6 / (1 + today);
    if (std::ranges::any_of(hands, [&](Vec2 hand) { return engine::Distance(hand, thing.place) < 90; }))
        interest += 5 / (1 + 0.2f * today);
    if (known.wish > 0 && CanAfford(known.wish)) interest += (known.wish < kBigWish ? 8.f : 11.f) / (1 + today);
    if (IsForAFilm(thing)) interest /= 3;
    if (thing.isForSale)
        interest = CanAfford(thing.price) ? interest + (thing.price < kBigWish ? 10.f : kCall) / (1 + known.inVain)
                                          : interest / 10;
    if (thing.Shows("market/sold")) interest /= 4;
    if (thing.price > kPennies) interest /= 1 + known.bought;
    if (HasSome(thing)) return 0;
    if (LeadsBack(thing)) interest = std::min(interest, 1.f) + static_cast<float>(known.seen++) / 8;
    if (LeadsBack(thing) && !IsHome(place)) interest += static_cast<float>(clock - cameHere) / 30;  // enough played
    return interest + Wanderlust(known.leadsTo);
}

// What can be bought again and again, in whatever room, lasts for some days.
bool Child::HasSome(const Thing& thing) const {
    const auto bought = boughtOn.find(NameOnCard(thing));
    return thing.price > 0 && bought != boughtOn.end() && diary.Days().size() < bought->second + kSupply;
}

// Each day it looks into all rooms and the garden, and nowhere does it stay for long.
float Child::Wanderlust(const std::string& where) const {
    if (where.empty() || where == place) return 0;
    const float minutes = static_cast<float>(clock - cameHere) / 60;
    const float fresh = diary.Days().back().places.contains(where) ? 0 : IsHome(where) ? 5 : 2;
    return fresh * std::min(minutes, 1.f) + minutes;
}

bool Child::CanAfford(int price) const {
    return price <= Coins() && (price >= kBigWish || price <= std::max(pocketMoney, kPennies));
}

void Child::Touch(const Thing& thing) {
    Memory& known = memory[thing.name];
    ++known.touches, ++known.today, ++diary.Today().touches;
    inARow = thing.name == lastTouch ? inARow + 1 : 1;
    petted += IsPet(thing) ? 1.f : 0;
    chores = CallsForAFinger(thing) ? chores + 1 : chores / 2;
    lastTouch = touched = thing.name;
    leftSomething = LeadsBack(thing);
    known.seen = 0;
    way.push_back(thing.name);
    if (way.size() > kSession) way.pop_front();
    const int coins = Coins();
    const std::string before = thing.isButton ? Interface() : "";
    game.Tap(thing.place);
    if (thing.isButton) {
        ++known.asButton;
        bool answers = false;
        for (int i = 0; i < 4; ++i) {
            game.Run(150ms);
            answers |= Interface() != before;
        }
        known.answers += answers;
        if (!answers) Shoot();
    }
    if (thing.price == 0) return;
    if (Coins() >= coins) {
        ++known.inVain;
        return;
    }
    ++known.bought;
    if (thing.price > kPennies && !NameOnCard(thing).empty()) boughtOn[NameOnCard(thing)] = diary.Days().size();
    if (thing.price < kBigWish) pocketMoney -= thing.price;
}

void Child::Carry(const Thing& thing, const std::vector<Thing>& things) {
    ++diary.Today().touches, ++memory[thing.name].today;
    std::vector<const Thing*> targets{&thing};
    for (const Thing& other : things)
        if (!other.isButton) targets.push_back(&other);
    const Thing& target = *targets[static_cast<std::size_t>(Below(static_cast<float>(targets.size()) - 0.01f))];
    lastTouch = thing.name + " carried to " + target.name;
    game.Press(thing.place);
    game.Run(250ms);
    for (int i = 1; i <= 30; ++i) game.MoveTo(engine::Lerp(thing.place, target.place, static_cast<float>(i) / 30));
    game.Run(250ms);
    game.Release();
}

// Over the picture or an open list, to see the rest of it.
void Child::Wipe(const std::vector<Thing>& things) {
    lastTouch = "wiped";
    const auto listed = std::ranges::find_if(things, [](const Thing& thing) { return thing.list != nullptr; });
    if (listed != things.end()) return WipeList(*listed);
    const float width = static_cast<float>(engine::Screen::Width()),
                height = static_cast<float>(engine::Screen::Height());
    const bool left = Below(4) > 1;
    const Vec2 from(width * (left ? 0.75f : 0.25f), height * (0.3f + Below(0.4f)));
    game.Drag(from, Vec2(width * (left ? 0.25f : 0.75f), from.y), 400ms);
}

// On to what it has not seen yet, and back from the end.
void Child::WipeList(const Thing& thing) {
    const Vec2 seen = thing.list->NormalizedPosition();
    const Vec2 way =
        thing.list->horizontal ? Vec2(seen.x < 0.99f ? -400 : 800, 0) : Vec2(0, seen.y > 0.01f ? -300 : 600);
    game.Drag(thing.place, thing.place + way, 400ms);
}

void Child::EndFilm() {
    ++diary.Today().films;
    platform::Mediation::End(Below(4) > 1);
    game.Run(200ms);
}

// A child that is called to supper: whatever is open, the pictures on the screen lead it back to a room.
void Child::GoHome() {
    const auto isHome = [] {
        return ScenesManagement::IsActiveScene(kRooms) && !ScenesManagement::The().IsMaskMoving();
    };
    for (int tries = 0; tries < 40; ++tries) {
        if (game.App().Covering()) EndFilm();
        const std::vector<Thing> things = LookAround();
        auto way = std::ranges::find_if(things, LeadsBack);
        if (way == things.end() && isHome()) return;
        for (const char* picture : {"ui/btn-dogs", "ui/btn-play", "ui/btn-pause"})
            if (way == things.end())
                way = std::ranges::find_if(things, [&](const Thing& thing) { return thing.Shows(picture); });
        if (way != things.end()) game.Tap(way->place);
        game.Run(1s);
        Listen();
    }
    std::string seen;
    for (const Thing& thing : LookAround()) seen += " " + thing.name;
    Complain("no way back after " + lastTouch + ", only" + seen);
}

// What it sees when a button did not answer, for who wants to look.
void Child::Shoot() {
    const char* folder = std::getenv("SHOTS");
    if (!folder) return;
    std::string name = std::to_string(10000 + shots++) + lastTouch.substr(0, 200) + ".png";
    std::ranges::replace_if(
        name, [](char c) { return c == '/' || c == ' '; }, '_');
    game.SaveScreenshot(std::filesystem::path(folder) / name);
}

void Child::Listen() {
    for (const std::string& error : game.TakeErrors()) Complain(error + " (after " + lastTouch + ")");
    for (const engine::LogLine& line : engine::TakeLoggedLines())
        if (line.level == engine::LogLevel::Warning && ++warnings[line.text] == 2)
            Complain("again and again: " + line.text);
}

void Child::Complain(const std::string& about) {
    complaints.insert("day " + std::to_string(diary.Days().size()) + ": " + about);
}

std::vector<std::string> Child::Complaints() const {
    std::vector<std::string> all(complaints.begin(), complaints.end());
    for (const auto& [name, known] : memory)
        if (known.asButton >= 3 && known.answers == 0) all.push_back("does nothing: " + name);
    for (const Day& day : diary.Days())
        if (day.newThings.empty() && day.earned == 0) all.push_back("nothing was possible on a day");
    return all;
}
