#pragma once
// What a child remembers of its days with the game: what it earned, spent and got, and where it found nothing to do.

#include <iosfwd>
#include <set>
#include <string>
#include <vector>

#include "engine/core/time.h"

struct Day {
    engine::Date date;
    double minutes = 0, minutesWithoutIdea = 0;  // with the game; of these with nothing new, marked or affordable
    int earned = 0, spent = 0, coins = 0;        // coins at the end
    int touches = 0, films = 0;
    std::vector<std::string> newThings;
    std::set<std::string> places, locked;  // where it was; what it wanted and could not have
};

class Diary {
public:
    void BeginDay();
    bool IsOfToday() const;
    Day& Today() { return days.back(); }
    const std::vector<Day>& Days() const { return days; }
    // Compares what it has now with what it had before.
    void Look();
    // What it had yesterday and misses now.
    std::vector<std::string> Missing() const;

private:
    std::vector<Day> days;
    std::set<std::string> owned, looks;
    int coins = 0;
};

std::ostream& operator<<(std::ostream& out, const Diary& diary);
