/*
 * Makes the console's texts out of a package's stored name, version and optional date, leaving the
 * package itself unchanged.
 */
#include "services/debug/packageversion.h"

#include <array>
#include <cctype>

namespace services {

std::string PackageVersion::GetFormattedDate() const {
    static constexpr std::array kMonths{"January", "February", "March",     "April",   "May",      "June",
                                        "July",    "August",   "September", "October", "November", "December"};
    // Without a date ToString ends with the space that follows the version.
    if (!date) return {};
    const std::string day = std::to_string(date->day);
    // Months count from 1, and at() throws for one outside 1 to 12. A day of one digit gets a
    // zero: "May 05, 2026".
    return std::string(kMonths.at(date->month - 1)) + (day.size() < 2 ? " 0" : " ") + day + ", " +
           std::to_string(date->year);
}

std::string PackageVersion::ToString() const {
    return name + ": " + version + " " + GetFormattedDate();
}

std::string PackageVersion::GetFormattedName() const {
    static const std::string kPackage = "Package";
    auto isUpper = [](char c) { return std::isupper(static_cast<unsigned char>(c)) != 0; };
    auto isLower = [](char c) { return std::islower(static_cast<unsigned char>(c)) != 0; };
    std::string words;
    for (std::size_t i = 0; i < name.size(); ++i) {
        // Only a capital with a small letter after it starts a word, which keeps abbreviations
        // whole: "AdMobSDK" becomes " Ad Mob SDK".
        if (isUpper(name[i]) && i + 1 < name.size() && isLower(name[i + 1])) words += ' ';
        words += name[i];
    }
    for (std::size_t at; (at = words.find(kPackage)) != words.npos;) words.erase(at, kPackage.size());
    words += " " + kPackage;
    // The word added above guarantees something other than a space to find, even for an empty
    // name.
    return words.substr(words.find_first_not_of(' '));
}

}  // namespace services
