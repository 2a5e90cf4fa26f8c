/*
 * Holds the privacy answers in memory, with a stored copy in SavedData and the configuration as a
 * mask over both. A consent interface calls WaitForPrivacySettings first, which opens the setters;
 * without it they do nothing. Init then reads the stored answers, masks them and closes the door
 * to later calls of WaitForPrivacySettings. The getters only read memory, so before Init they
 * return the defaults or what the setters gave.
 */
#include "services/base/privacysettings.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/base/saveddata.h"

namespace services {

namespace {

constexpr const char* AGE_OVER_KIDS_PROTECTION_LIMIT_KEY = "age_over_kids_protection_limit";
constexpr const char* GAVE_CONSENT_TO_COLLECT_DATA_KEY = "gave_consent_to_collect_data";
constexpr const char* AGE_PRIVACY_KEY = "age_privacy";
constexpr const char* PRIVACY_SETTINGS_COLLECTED_KEY = "privacy_settings_collected";

// The starting values are the restrictive ones: not over the limit, no consent, age 1. They stand
// until an answer is given or read.
struct Answers {
    bool ageOverKidsProtectionLimit = false, consentToCollectData = false;
    int userAge = 1;
    bool isPrivacySettingsCollected = false, isPrivacyInitLocked = false, showNativePrivacyPopup = false;
    bool allowToChangePrivacySettings = false, privacySettingsInitialized = false;
};
engine::AppStatic<Answers> answers;

// Needs the configuration, its general switch and the particular switch `what`. Before the
// configuration arrives nothing is overridden.
bool Overrides(bool AppConfigSettings::*what) {
    const AppConfigData* config = AppConfig::Data();
    return config && config->settings.override_privacy_comp && config->settings.*what;
}

// The configuration has the last word: where it forbids, a stored "yes" does not count.
void ApplyOverrides() {
    // An override only takes permissions back to the defaults; it cannot grant one.
    if (Overrides(&AppConfigSettings::override_age_settings)) {
        answers->ageOverKidsProtectionLimit = false;
        answers->userAge = 1;
    }
    if (Overrides(&AppConfigSettings::override_data_settings)) answers->consentToCollectData = false;
}

void ReadStored(const char* key, bool& answer) {
    // A missing key leaves the answer as it is in memory; a stored 0 counts as a "no".
    if (SavedData::HasKey(key)) answer = SavedData::GetInt(key) > 0;
}

}  // namespace

bool PrivacySettings::AgeOverKidsProtectionLimit() {
    return answers->ageOverKidsProtectionLimit;
}
bool PrivacySettings::ConsentToCollectData() {
    return answers->consentToCollectData;
}
int PrivacySettings::UserAge() {
    return answers->userAge;
}
bool PrivacySettings::IsPrivacySettingsCollected() {
    return answers->isPrivacySettingsCollected;
}
bool PrivacySettings::IsPrivacyInitLocked() {
    return answers->isPrivacyInitLocked;
}
bool PrivacySettings::ShowNativePrivacyPopup() {
    return answers->showNativePrivacyPopup;
}

void PrivacySettings::Init() {
    ApplyOverrides();
    // Consent does not stand without the age. If the age answer in memory is false, whether as
    // given or through the override above, consent is withdrawn. The setter also stores the 0, if
    // a consent interface has opened it, so that the read below does not bring the "yes" back.
    if (!answers->ageOverKidsProtectionLimit && answers->consentToCollectData) {
        answers->consentToCollectData = false;
        SetDataCollectionConsent(false);
    }
    ReadStored(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, answers->ageOverKidsProtectionLimit);
    ReadStored(GAVE_CONSENT_TO_COLLECT_DATA_KEY, answers->consentToCollectData);
    ReadStored(PRIVACY_SETTINGS_COLLECTED_KEY, answers->isPrivacySettingsCollected);
    if (SavedData::HasKey(AGE_PRIVACY_KEY)) answers->userAge = SavedData::GetInt(AGE_PRIVACY_KEY, 1);
    // Needed a second time, because the reads above may have put back answers that the
    // configuration forbids.
    ApplyOverrides();
    answers->privacySettingsInitialized = true;
}

void PrivacySettings::WaitForPrivacySettings(bool lockPrivacyInit, bool showPopup) {
    // After Init the stored answers have been applied, so a consent interface that comes this late
    // changes nothing and only leaves a warning.
    if (answers->privacySettingsInitialized)
        return engine::LogWarning("PrivacySettings.WaitForPrivacySettings: Failed to initialize.");
    answers->isPrivacyInitLocked = lockPrivacyInit;
    // This alone lets the four setters below take effect.
    answers->allowToChangePrivacySettings = true;
    answers->showNativePrivacyPopup = showPopup;
    AdServices::SetState(AdServices::State::WaitingForPrivacySettings);
    engine::LogInfo("PrivacySettings.WaitForPrivacySettings: Initialized successfully!");
}

void PrivacySettings::UnlockPrivacyInit() {
    answers->isPrivacyInitLocked = false;
}

void PrivacySettings::SetAgeOverKidsProtectionLimit(bool over) {
    if (!answers->allowToChangePrivacySettings) return;
    // Under an override memory keeps the restrictive value, while the real answer is still stored
    // below. It counts again once an Init runs without that override.
    if (!Overrides(&AppConfigSettings::override_age_settings)) answers->ageOverKidsProtectionLimit = over;
    if (!AppConfig::Data() && !over) {  // a child is not asked further
        answers->showNativePrivacyPopup = false;
        // Set in memory only; the stored mark is written by PrivacySettingsCollected.
        answers->isPrivacySettingsCollected = true;
    }
    // The bool is stored as 1 or 0, which ReadStored takes apart with "> 0".
    SavedData::SetInt(AGE_OVER_KIDS_PROTECTION_LIMIT_KEY, over);
}

void PrivacySettings::SetDataCollectionConsent(bool gave) {
    if (!answers->allowToChangePrivacySettings) return;
    if (!Overrides(&AppConfigSettings::override_data_settings)) answers->consentToCollectData = gave;
    SavedData::SetInt(GAVE_CONSENT_TO_COLLECT_DATA_KEY, gave);
}

void PrivacySettings::SetUserAge(int age) {
    if (!answers->allowToChangePrivacySettings) return;
    if (!Overrides(&AppConfigSettings::override_age_settings)) answers->userAge = age;
    SavedData::SetInt(AGE_PRIVACY_KEY, age);
}

void PrivacySettings::PrivacySettingsCollected() {
    if (!answers->allowToChangePrivacySettings) return;
    answers->isPrivacySettingsCollected = true;
    SavedData::SetInt(PRIVACY_SETTINGS_COLLECTED_KEY, 1);
}

}  // namespace services
