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
#include "game/economy/playercontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/startup.h"
#include "platform/ads/mediation.h"
#include "tests/game/play/smallgames.h"

using engine::Vec2;
using namespace game;

namespace {

constexpr int kBigWish = 80;        // coins: a child saves for what costs more
constexpr int kSmallPurchases = 4;  // a day, while it saves
constexpr double kQuickness = 3;    // of the hands that play the small games well, beside a child's

int Coins() {
    const Player* player = PlayerController::GetPlayer();
    return player ? player->GetMoney() : 0;
}

bool LeadsBack(const Thing& thing) {
    return std::ranges::any_of(std::array{"btn-close", "btn-back", "btn-home", "btn-done", "ui/sheet/handle"},
                               [&](const char* picture) { return thing.Shows(picture); });
}

bool IsForAFilm(const Thing& thing) {
    return std::ranges::any_of(std::array{"ui/ad", "film", "games/double-coins", "games/continue"},
                               [&](const char* picture) { return thing.Shows(picture); });
}

// Pets that ask, signs, presents, litter, and what is ready in the garden: a child answers before it plays.
bool CallsForAFinger(const Thing& thing) {
    return std::ranges::any_of(
        std::array{"ui/need", "ui/sign", "toys/gift-box", "objects/litter", "sanctuary/planting-spot 00stage3idle",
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
    if (how == Leaves::Quits) game.Restart(time);
    if (how == Leaves::KillsIt) game.Kill(time);
    if (how == Leaves::PutsItAway) game.Pause(time);
    Listen();
    Begin();
    for (const std::string& thing : diary.Missing()) Complain("lost over night: " + thing);
}

void Child::BeginDay() {
    diary.BeginDay();
    smallPurchases = 0;
    for (auto& [name, known] : memory) known.today = 0;
}

Bench::Seconds Child::Play(Bench::Seconds time) {
    if (!diary.IsOfToday()) BeginDay();
    const double start = engine::Time::UnscaledNow();
    double played = 0;
    while (played < time.count()) {
        const double before = engine::Time::UnscaledNow();
        diary.Today().places.insert(engine::World::ActiveScene());
        Act();
        const bool isQuick = lastTouch.ends_with("played well") && !lastTouch.starts_with("Runner");
        game.Run(Bench::Seconds(0.5 + Below(1)));
        Listen();
        Remember();
        played += (engine::Time::UnscaledNow() - before) * (isQuick ? kQuickness : 1);
        if (std::getenv("PLAY_TOUCHES"))
            engine::LogInfo(engine::Format("touch: day {}, {} s, {} coins, {}", diary.Days().size(),
                                           static_cast<int>(played), diary.Today().coins, lastTouch));
    }
    diary.Today().minutes += played / 60;
    return Bench::Seconds(engine::Time::UnscaledNow() - start);
}

// What led to something new is touched again.
void Child::Remember() {
    const std::size_t before = diary.Today().newThings.size();
    diary.Look();
    if (diary.Today().newThings.size() == before) return;
    for (const std::string& step : way) ++memory[step].joy;
    way.clear();
}

void Child::Act() {
    if (game.App().Covering()) return EndFilm();
    if (IsSmallGameRunning()) {
        const bool clumsy = Below(3) < 1;
        lastTouch = engine::World::ActiveScene() + (clumsy ? ", played badly" : ", played well");
        if (++roundsWithoutEnd == 20) Complain("nothing ends " + lastTouch);
        return PlaySmallGame(game, clumsy);
    }
    roundsWithoutEnd = 0;
    const std::vector<Thing> things = LookAround();
    const std::vector<Vec2> hands = PointingHands();
    const Thing* best = nullptr;
    float most = 0;
    for (const Thing& thing : things) {
        if (!likesFilms && IsForAFilm(thing)) continue;
        if (const float interest = Interest(thing, hands) + Below(1); interest > most) most = interest, best = &thing;
    }
    if (most < 2) diary.Today().minutesWithoutIdea += 1 / 60.;
    if (!best || Below(12) < 1) return Wipe();
    if (best->canBeDragged && !CallsForAFinger(*best) && Below(3) < 1) return Carry(*best, things);
    Touch(*best);
}

float Child::Interest(const Thing& thing, const std::vector<Vec2>& hands) {
    Memory& known = memory[thing.name];
    const float size = thing.object->LocalScale().x;
    const bool breathes = thing.isButton && size != std::exchange(known.size, size);
    if (thing.Shows("ui/lock")) diary.Today().locked.insert(thing.name);
    float interest = 3 / (1.f + static_cast<float>(known.touches)) + 2 / (1.f + static_cast<float>(known.today));
    if (CallsForAFinger(thing)) interest += 6 / (1 + 0.1f * static_cast<float>(known.today));
    const auto joy = static_cast<float>(known.joy);
    interest += 4 * joy / (joy + 1) / (1 + 0.3f * static_cast<float>(known.today));
    if (breathes) interest += 2 / (1.f + static_cast<float>(known.today));
    if (thing.Shows("badge")) interest += 4 / (1.f + static_cast<float>(known.today));
    if (std::ranges::any_of(hands, [&](Vec2 hand) { return engine::Distance(hand, thing.place) < 90; }))
        interest += 4 / (1 + 0.1f * static_cast<float>(known.today));  // it may shine through from behind
    const bool hasSeenGarden = diary.Today().places.contains("Sanctuary");  // something may be ripe there
    if (thing.Shows("ui/btn-sanctuary") && !hasSeenGarden) interest += 5;
    if (IsForAFilm(thing)) interest /= 3;
    if (thing.price > 0) interest = CanAfford(thing) ? interest + 3 / (1.f + known.inVain) : interest / 10;
    if (LeadsBack(thing)) interest = std::min(interest, 1.f) + static_cast<float>(known.seen++) / 8;
    return interest;
}

bool Child::CanAfford(const Thing& thing) const {
    return thing.price <= Coins() && (thing.price >= kBigWish || smallPurchases < kSmallPurchases);
}

void Child::Touch(const Thing& thing) {
    Memory& known = memory[thing.name];
    ++known.touches, ++known.today, ++diary.Today().touches;
    lastTouch = thing.name;
    known.seen = 0;
    way.push_back(thing.name);
    if (way.size() > 3) way.pop_front();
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
    if (Coins() == coins)
        ++known.inVain;
    else
        smallPurchases += thing.price < kBigWish;
}

void Child::Carry(const Thing& thing, const std::vector<Thing>& things) {
    ++diary.Today().touches;
    const Thing& target = things[static_cast<std::size_t>(Below(static_cast<float>(things.size()) - 0.01f))];
    lastTouch = thing.name + " carried to " + target.name;
    game.Press(thing.place);
    game.Run(250ms);
    for (int i = 1; i <= 30; ++i) game.MoveTo(engine::Lerp(thing.place, target.place, static_cast<float>(i) / 30));
    game.Run(250ms);
    game.Release();
}

// Over the picture, to see the rest of it.
void Child::Wipe() {
    const float width = static_cast<float>(engine::Screen::Width()),
                height = static_cast<float>(engine::Screen::Height());
    const bool left = Below(2) < 1;
    const Vec2 from(width * (left ? 0.75f : 0.25f), height * (0.3f + Below(0.4f)));
    game.Drag(from, Vec2(width * (left ? 0.25f : 0.75f), from.y), 400ms);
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
        for (const char* picture : {"ui/btn-play", "ui/btn-pause"})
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
