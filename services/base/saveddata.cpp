#include "services/base/saveddata.h"

#include <cmath>
#include <cstdlib>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"

namespace services {

using engine::Preferences;

namespace {

constexpr const char* kPlayTime = "total_play_time";
constexpr const char* kSessionNum = "session_num";
constexpr float kLongestFrame = 0.1f;  // seconds: a machine that slept has not played

struct Session {
    bool initialized = false;
    int number = 1;
    double playTime = 0;
};
engine::AppStatic<Session> session;

}  // namespace

double SavedData::TotalPlayTime() {
    return session->playTime;
}
int SavedData::SessionNum() {
    return session->number;
}
bool SavedData::FirstRun() {
    return session->number == 1;
}

bool SavedData::HasKey(std::string_view key) {
    return Preferences::Has(key);
}

std::string SavedData::GetString(std::string_view key, std::string_view defaultValue) {
    return Preferences::GetText(key, defaultValue);
}

int SavedData::GetInt(std::string_view key, int defaultValue) {
    return HasKey(key) ? std::atoi(GetString(key).c_str()) : defaultValue;
}

double SavedData::GetDouble(std::string_view key, double defaultValue) {
    return HasKey(key) ? std::strtod(GetString(key).c_str(), nullptr) : defaultValue;
}

void SavedData::SetString(std::string_view key, std::string_view value) {
    Preferences::SetText(key, value);
}
void SavedData::SetInt(std::string_view key, int value) {
    SetString(key, std::to_string(value));
}
void SavedData::SetDouble(std::string_view key, double value) {
    SetString(key, engine::ToText(value));
}
void SavedData::DeleteKey(std::string_view key) {
    Preferences::Remove(key);
}

void SavedData::Init() {
    if (session->initialized) return;
    session->initialized = true;
    session->number = GetInt(kSessionNum) + 1;
    session->playTime = GetInt(kPlayTime);
    Save();
}

void SavedData::Update() {
    session->playTime += std::min(engine::Time::UnscaledDelta(), kLongestFrame);
}

void SavedData::Save() {
    SetInt(kSessionNum, session->number);
    SetInt(kPlayTime, static_cast<int>(std::nearbyint(session->playTime)));
}

}  // namespace services
