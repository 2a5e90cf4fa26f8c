/*
 * Keeps two separate records of where an installation came from. The trackers are one JSON list in
 * Preferences, which is loaded, changed and stored as a whole by each operation; on the first run
 * Init reports the one that names this app and removes it. The campaign is parsed from a referrer
 * text, kept in SavedData and handed out through the OnReceived event. Both parts need
 * SavedData::Init to have run: it sets FirstRun, and before it SetString stores nothing.
 */
#include "services/base/installtrackers.h"

#include <map>

#include "engine/core/log.h"
#include "engine/data/preferences.h"
#include "engine/data/record.h"
#include "engine/net/tasks.h"
#include "engine/net/web.h"
#include "services/analytics/vantellistener.h"
#include "services/base/abtesting.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"

namespace services {

namespace {

constexpr const char* kTrackersKey = "pexotools_install_trackers";
constexpr const char* SAVED_DATA_KEY = "install_referrer_json";
// 259,200 seconds, the same unit as the trackers' timestamps.
constexpr std::int64_t kTrackedFor = 72 * 60 * 60;  // seconds

struct TrackerList {
    std::vector<InstallTrackerData> trackers;
    void Fields(engine::FieldList& f) { f("trackers", trackers); }
};

// The result of the parse is not checked: when it fills in nothing, the caller gets an empty list.
TrackerList Load() {
    TrackerList list;
    engine::FromJson(engine::Preferences::GetText(kTrackersKey), list);
    return list;
}

void StoreTrackers(const TrackerList& list) {
    engine::Preferences::SetText(kTrackersKey, engine::ToJson(list));
}

template <class Test>
void RemoveIf(Test test) {
    TrackerList list = Load();
    // std::erase_if returns the number of removed trackers, so the list is written back only if at
    // least one matched.
    if (std::erase_if(list.trackers, test)) StoreTrackers(list);
}

}  // namespace

// --- advertised installations ----------------------------------------------------------------------------------------

InstallTrackerData::InstallTrackerData(std::string newKeyword, std::string newTarget, std::string newReferrer,
                                       int iconId)
    : source(engine::Format("{};{};{};{};{}", SystemUtils::GetBundleID(), SystemUtils::GetVersionCode(),
                            ABTesting::TestId(), ABTesting::VariantId(), iconId)),
      referrer(std::move(newReferrer)),
      keyword(std::move(newKeyword)),
      target(std::move(newTarget)),
      timestamp(SystemUtils::GetUnixTime()) {}

void InstallTrackerData::Fields(engine::FieldList& f) {
    f("source", source);
    f("referrer", referrer);
    f("keyword", keyword);
    f("target", target);
    f("timestamp", timestamp);
}

// With no semicolon find gives npos, and substr then returns the whole text.
std::string InstallTrackerData::SourceBundleId() const {
    return source.substr(0, source.find(';'));
}

int InstallTrackerData::SourceGetInt(std::size_t index, int otherwise) const {
    // For "com.example.game;120;7;1;4" index 1 gives 120 and index 4 gives 4. A field that is
    // missing or is no number gives `otherwise`, so a default-made tracker with an empty source
    // still answers.
    const std::vector<std::string_view> fields = engine::Split(source, ";");
    return index < fields.size() ? engine::ReadNumber<int>(fields[index]).value_or(otherwise) : otherwise;
}

void InstallTrackers::Init() {
    if (!SavedData::FirstRun()) return;
    // Comes before the lookup, so that an advertisement older than three days is not reported as
    // the reason for this installation. At time 1,000,000 whatever is stamped below 740,800 goes.
    RemoveOlderThan(SystemUtils::GetUnixTime() - kTrackedFor);
    const std::string target = SystemUtils::GetBundleID();
    const std::vector<InstallTrackerData> trackers = GetByTarget(target);
    // Save appends, so the front is the tracker saved first. Only that one is reported, but all
    // for this target are removed below.
    if (!trackers.empty()) SendEvent(trackers.front());
    RemoveByTarget(target);
}

std::vector<InstallTrackerData> InstallTrackers::GetByTarget(std::string_view target) {
    std::vector<InstallTrackerData> trackers = Load().trackers;
    std::erase_if(trackers, [&](const InstallTrackerData& tracker) { return tracker.target != target; });
    return trackers;
}

void InstallTrackers::Save(const InstallTrackerData& tracker) {
    TrackerList list = Load();
    list.trackers.push_back(tracker);
    StoreTrackers(list);
}

void InstallTrackers::SendEvent(const InstallTrackerData& tracker) {
    VantelListener::Tell(&IVantelBaseListener::TrackInstall, tracker);
}

void InstallTrackers::RemoveByTarget(std::string_view target) {
    RemoveIf([&](const InstallTrackerData& tracker) { return tracker.target == target; });
}
void InstallTrackers::RemoveBySource(std::string_view source) {
    RemoveIf([&](const InstallTrackerData& tracker) { return tracker.source == source; });
}
void InstallTrackers::RemoveOlderThan(std::int64_t unixSeconds) {
    RemoveIf([&](const InstallTrackerData& tracker) { return tracker.timestamp < unixSeconds; });
}

// --- the campaign ----------------------------------------------------------------------------------------------------

void InstallRefererData::Fields(engine::FieldList& f) {
    f("name", name);
    f("medium", medium);
    f("source", source);
}

std::optional<InstallRefererData> InstallRefererData::Take(std::string_view referrer) {
    // Unescaped before it is split, so an escaped "&" or "=" separates just like a plain one.
    const std::string text = engine::Web::Unescape(referrer);
    std::map<std::string, std::string, std::less<>> values;
    // The bound is inclusive so that an empty text still yields one empty part. That part has no
    // "=" and ends in nullopt, as does the empty part after a trailing "&". After the last part
    // `from` is size + 1, which ends the loop.
    for (std::size_t from = 0; from <= text.size();) {
        const std::size_t end = std::min(text.find('&', from), text.size());
        const std::string part = text.substr(from, end - from);
        const std::size_t equals = part.find('=');
        if (equals == part.npos) return std::nullopt;
        const std::string value = part.substr(equals + 1);
        // The value stops at a second "=": "a=b=c" gives "b". emplace refuses a key that is there
        // already, so a repeated key rejects the whole text.
        if (!values.emplace(part.substr(0, equals), value.substr(0, value.find('='))).second) return std::nullopt;
        from = end + 1;
    }
    // operator[] yields an empty text for a key that did not occur, so a well-formed list without
    // these keys gives empty fields, not nullopt.
    const InstallRefererData data{values["utm_campaign"], values["utm_medium"], values["utm_source"]};
    SavedData::SetString(SAVED_DATA_KEY, engine::ToJson(data));
    return data;
}

std::optional<InstallRefererData> InstallRefererData::TryGetFromSavedData() {
    InstallRefererData data;
    if (!engine::FromJson(SavedData::GetString(SAVED_DATA_KEY), data)) return std::nullopt;
    return data;
}

// A shop that sells the game adds its referrer to the settings of its copy.
void InstallRefererData::Request() {
    // What was kept earlier wins; the build settings are parsed only while nothing readable is
    // stored.
    std::optional<InstallRefererData> data = TryGetFromSavedData();
    if (!data) data = Take(BuildSettings::Get("install_referrer"));
    // Posted as a task instead of raised here, with its own copy of the data, since the local one
    // is gone by then.
    engine::Tasks::PostForNext([data] { OnReceived()(data.value_or(InstallRefererData())); });
}

}  // namespace services
