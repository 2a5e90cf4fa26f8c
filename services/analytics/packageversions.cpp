/*
 * Holds the versions of the analytics packages as constants, lists them in the debug console, and
 * reads the major and minor number out of kVantel. Both numbers come from the text that the
 * console shows, so a change of that text changes them too.
 */
#include "services/analytics/packageversions.h"

#include <cstdlib>

#include "services/debug/debugconsole.h"

namespace services {

namespace {

using engine::Date;

const PackageVersion kVantel{"Pexoverse Vantel", "2.1.29", Date{2026, 10, 19}};
const std::vector<PackageVersion> kFirebaseAnalytics{{"Pexoverse FirebaseAnalytics", "2.3.5", Date{2026, 7, 15}},
                                                     {"Firebase Analytics Zundra SDK", "13.4.0", {}}};
const std::vector<PackageVersion> kFirebaseCore{{"Pexoverse Firebase", "2.3.7", Date{2026, 8, 17}},
                                                {"Google Firebase Zundra SDK", "13.4.0", {}},
                                                {"com.google.firebase:firebase-analytics", "23.0.0", {}},
                                                {"com.google.firebase:firebase-common", "22.0.1", {}},
                                                {"com.google.android.gms:play-services-base", "18.9.0", {}}};
const std::vector<PackageVersion> kSingular{{"Pexoverse SingularKids", "2.2.3", Date{2026, 6, 12}},
                                            {"Zundra Singular Plugin", "5.4.1-KIDS", {}},
                                            {"Singular SDK", "12.9.1", {}}};

}  // namespace

int VantelPackageVersions::GetMajorVersion() {
    // atoi stops at the first character that is no digit: "2.1.29" gives 2.
    return std::atoi(kVantel.version.c_str());
}
int VantelPackageVersions::GetMinorVersion() {
    // Reads from behind the first point, so "1.29" gives 1. In a version without a point, npos + 1
    // would wrap to 0 and the major number would come back.
    return std::atoi(kVantel.version.c_str() + kVantel.version.find('.') + 1);
}

void AddAnalyticsPackageVersions() {
    // kVantel is a single entry and is wrapped in a vector to stand in one list with the others.
    for (const auto& versions : {std::vector{kVantel}, kFirebaseAnalytics, kFirebaseCore, kSingular})
        DebugConsole::AddSDKVersion(versions);
}

}  // namespace services
