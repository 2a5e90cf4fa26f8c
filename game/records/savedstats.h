#pragma once
// The game's small facts by name: counters, flags, progress, a few texts. One table for the whole process, reached by
// the static operations; saved and loaded as the record "Saved_Stats".

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class FieldList;
}

namespace game {

class SavedStats {
public:
    static constexpr const char* kRecord = "SavedStats";

    static int GetStat(std::string_view name, int defaultValue = 0);  // never stores the default
    static void SetStat(std::string_view name, int value);
    static int Increase(std::string_view name, int by = 1);  // the new value
    static bool MarkFirst(std::string_view name);            // true the first time, then never again
    // Stores the default when the name is new, so that it is saved with the next record.
    static const std::string& GetStringStat(std::string_view name, std::string_view defaultValue);
    static void SetStringStat(std::string_view name, std::string_view value);
    static const std::map<std::string, int, std::less<>>& GetStats();

    // Fills the tables from this record; only the first call of the process does.
    void InitializeStats();
    // Takes the tables into this record, before it is saved.
    void ReadDictionaryToKeyValue();

    void Fields(engine::FieldList& f);

private:
    template <class Value>
    struct Pair {
        std::string k;
        Value v{};
        void Fields(engine::FieldList& f);
    };
    std::vector<Pair<std::string>> stringData;
    std::vector<Pair<int>> intData;
    // The form of older saves, read when there are no pairs.
    std::vector<std::string> statNames;
    std::vector<int> statOccurrences;
    std::vector<std::string> stringStatNames, stringStatOccurrences;
};

}  // namespace game
