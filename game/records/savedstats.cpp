/*
 * Stats live in two maps, numbers and texts, that the whole process shares; a SavedStats object is
 * only the form in which they are loaded and saved. InitializeStats moves a loaded record into the
 * maps, and the static operations then work on the maps alone. A change therefore reaches a record
 * only through ReadDictionaryToKeyValue.
 */
#include "game/records/savedstats.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "services/debug/gamesnapshotcontroller.h"

namespace game {

namespace {
struct Tables {
    bool initialized = false;
    std::map<std::string, int, std::less<>> stats;
    std::map<std::string, std::string, std::less<>> stringStats;
};
engine::AppStatic<Tables> tables;

// Pairs win over the older form, as soon as there are any.
template <class Value, class Pairs>
void Fill(std::map<std::string, Value, std::less<>>& table, const Pairs& pairs, const std::vector<std::string>& names,
          const std::vector<Value>& values) {
    // Replaces what the table already holds under that name; of a name that occurs twice, the last
    // value stays.
    for (const auto& pair : pairs) table.insert_or_assign(pair.k, pair.v);
    if (!pairs.empty()) return;
    // The two lists belong together by index; with three names and two values, the third name is
    // dropped.
    for (std::size_t i = 0; i < names.size() && i < values.size(); ++i) table.insert_or_assign(names[i], values[i]);
}
}  // namespace

int SavedStats::GetStat(std::string_view name, int defaultValue) {
    auto found = tables->stats.find(name);
    return found == tables->stats.end() ? defaultValue : found->second;
}

void SavedStats::SetStat(std::string_view name, int value) {
    tables->stats.insert_or_assign(std::string(name), value);
}

int SavedStats::Increase(std::string_view name, int by) {
    const int value = GetStat(name) + by;
    SetStat(name, value);
    return value;
}

bool SavedStats::MarkFirst(std::string_view name) {
    // A missing stat and one that holds 0 count alike, so setting it back to 0 makes the next call
    // true again.
    const bool isFirst = GetStat(name) == 0;
    if (isFirst) SetStat(name, 1);
    return isFirst;
}

const std::string& SavedStats::GetStringStat(std::string_view name, std::string_view defaultValue) {
    // emplace leaves a text that exists untouched and returns its place. The reference points into
    // the map, so a later SetStringStat of this name changes what it shows.
    return tables->stringStats.emplace(name, defaultValue).first->second;
}

void SavedStats::SetStringStat(std::string_view name, std::string_view value) {
    tables->stringStats.insert_or_assign(std::string(name), std::string(value));
}

const std::map<std::string, int, std::less<>>& SavedStats::GetStats() {
    return tables->stats;
}

void SavedStats::InitializeStats() {
    // Emptying the tables also clears their flag, so this record is then read even if another was
    // read before.
    if (services::GameSnapshotController::WaitsForNewScene()) *tables = {};
    if (tables->initialized) return;
    tables->initialized = true;
    Fill(tables->stats, intData, statNames, statOccurrences);
    Fill(tables->stringStats, stringData, stringStatNames, stringStatOccurrences);
}

void SavedStats::ReadDictionaryToKeyValue() {
    stringData.clear();
    for (const auto& [name, value] : tables->stringStats) stringData.push_back({name, value});
    intData.clear();
    for (const auto& [name, value] : tables->stats) intData.push_back({name, value});
}

template <class Value>
void SavedStats::Pair<Value>::Fields(engine::FieldList& f) {
    f("k", k);
    f("v", v);
}

void SavedStats::Fields(engine::FieldList& f) {
    f("stringData", stringData);
    f("intData", intData);
    f("statNames", statNames);
    f("statOccurrences", statOccurrences);
    f("stringStatNames", stringStatNames);
    f("stringStatOccurrences", stringStatOccurrences);
}

}  // namespace game
