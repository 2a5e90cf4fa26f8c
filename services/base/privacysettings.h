#pragma once
// The player's privacy answers: how ads and analytics may treat him. They can be given only where a consent interface
// has announced itself; the configuration may forbid what they allow.

namespace services {

class PrivacySettings {
public:
    static bool AgeOverKidsProtectionLimit();
    static bool ConsentToCollectData();
    static int UserAge();  // the age group as answered
    static bool IsPrivacySettingsCollected();
    static bool IsPrivacyInitLocked();  // a consent interface holds the ads back
    static bool ShowNativePrivacyPopup();

    // For a consent interface, before the configuration arrives.
    static void WaitForPrivacySettings(bool lockPrivacyInit, bool showPopup);
    static void UnlockPrivacyInit();

    static void SetAgeOverKidsProtectionLimit(bool over);
    static void SetDataCollectionConsent(bool gave);
    static void SetUserAge(int age);
    static void PrivacySettingsCollected();

    static void Init();  // a configuration was applied
};

}  // namespace services
