#pragma once
// A child that plays the whole game with one finger, days and weeks. It knows no list of what there is: it looks for
// what can be touched, follows hands and signs, tries what it has tried least, buys what it can afford, and carries
// things to other things. So whatever is new in a scene is played as soon as it stands there.

#include <deque>
#include <map>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "tests/bench/bench.h"
#include "tests/game/play/diary.h"
#include "tests/game/play/sight.h"

class Child {
public:
    Child(unsigned seed, bool likesFilms);

    // As much as a child gets done in this time. Answers how long it took.
    Bench::Seconds Play(Bench::Seconds time);
    // Quits on the way that the screen offers, or leaves in the middle of something. Comes back so much later.
    enum class Leaves { Quits, PutsItAway, KillsIt };
    void StayAway(Bench::Seconds time, Leaves how = Leaves::Quits);
    void StayAwayUntil(engine::Date date);  // at noon
    void GetPocketMoney(int coins);         // weeks of play sooner

    const Diary& GetDiary() const { return diary; }
    // What was wrong with the game, each once: error lines, buttons that do nothing, scenes without a way back ...
    std::vector<std::string> Complaints() const;

private:
    struct Memory {
        float touches = 0;  // that it remembers
        int today = 0, asButton = 0, answers = 0;
        float joy = 0;  // how often something new came of it
        double seenAt = -1000;
        int seen = 0;         // since it was touched last: a way back tempts more and more
        float size = 1;       // when it was seen last
        bool opens = false;   // shows many other things
        float mood = 0;       // for that, today
        float bought = 0;     // how often today
        float inVain = 0;     // it wanted to buy, and paid nothing
        bool calls = false;   // led to something that waited for a finger
        int wish = 0;         // coins: the cheapest of what it led to
        std::string leadsTo;  // another scene
    };

    void Begin();
    void BeginDay();
    void Act();
    void Remember();
    void Learn(const std::vector<Thing>& things);
    void Touch(const Thing& thing);
    void Carry(const Thing& thing, const std::vector<Thing>& things);
    void Wipe(const std::vector<Thing>& things);
    void WipeList(const Thing& thing);
    void EndFilm();
    void GoHome();

    float Interest(const Thing& thing, const std::vector<engine::Vec2>& hands);
    bool HasSome(const Thing& thing) const;
    float Wanderlust(const std::string& where) const;
    bool CanAfford(int price) const;
    float Below(float limit) { return std::uniform_real_distribution<float>(0, limit)(random); }
    void Shoot();
    void Listen();
    void Complain(const std::string& about);

    const bool likesFilms;
    Bench game;
    std::mt19937 random;
    Diary diary;
    std::map<std::string, Memory> memory;
    std::map<std::string, int> warnings;
    std::set<std::string> complaints;
    std::string lastTouch;
    std::deque<std::string> way;     // the latest touches
    std::string touched;             // just now
    bool leftSomething = false;      // with that touch
    std::set<std::string> choices;   // that it brought to light
    std::set<std::string> inSight;   // before that
    std::string place;               // scene
    double clock = 0, cameHere = 0;  // seconds that a child would have played by now, and when it came to this place
    std::map<std::string, std::size_t> boughtOn;  // day, of the cards in shops
    std::map<std::string, int> rounds;            // of each small game
    int curiosity = 0;                            // for the rest of what it has just opened
    int inARow = 0;                               // touches of the same thing
    float chores = 0;                             // answered calls, which tire
    float petted = 0;                             // in this place
    int shots = 0;
    int pocketMoney = 0;       // for today
    int looksInVain = 0;       // in a row
    int roundsWithoutEnd = 0;  // of a small game
};
