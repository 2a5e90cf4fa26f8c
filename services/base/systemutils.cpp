#include "services/base/systemutils.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <vector>

#include "engine/core/log.h"
#include "platform/device/device.h"
#include "services/base/buildsettings.h"

namespace services {

namespace {

constexpr double MAX_DATE_DIFF_SECONDS = 7 * 24 * 60 * 60;

bool IsNear(const engine::DateTime& date) {
    return date.SecondsSince(engine::Time::Local()) < MAX_DATE_DIFF_SECONDS;
}

// Where both marks occur, the last one stands before the fraction and the other one between the thousands.
std::string WithPoint(std::string_view text) {
    const std::size_t last = text.find_last_of(".,");
    std::string plain;
    for (const char c : text)
        if (c != '.' && c != ',')
            plain += c;
        else if (c == text[last])
            plain += '.';
    return plain;
}

}  // namespace

std::string SystemUtils::GetBundleID(std::string_view bundleId) {
    const std::string installedAs = BuildSettings::Get("bundle_id");
    if (bundleId.empty()) bundleId = installedAs.empty() ? BuildSettings::BUNDLE_ID : std::string_view(installedAs);
    if (bundleId.starts_with("air.")) bundleId.remove_prefix(4);
    return std::string(bundleId);
}

bool SystemUtils::IsBundleIdValid() {
    return GetBundleID() == GetBundleID(BuildSettings::BUNDLE_ID);
}

int SystemUtils::ConvertVersionStringToCode(std::string_view version) {
    constexpr int kLeastWholeCode = 1'000'000;
    const std::vector<std::string_view> parts = engine::Split(version, ".");
    std::array<int, 3> numbers{};
    for (std::size_t i = 0; i < parts.size() && i < numbers.size(); ++i) {
        const std::optional<int> number = engine::ReadNumber<int>(parts[i]);
        if (!number) return 0;
        numbers[i] = *number;
    }
    if (numbers[0] > kLeastWholeCode) return numbers[0];
    if (parts.size() != 3) return 0;
    return numbers[0] * 1'000'000 + numbers[1] * 1000 + numbers[2];
}

std::string SystemUtils::ConvertVersionCodeToString(int code) {
    return engine::Format("{}_{}_{}", code / 1'000'000, code / 1000 % 1000, code % 1000);
}

int SystemUtils::GetVersionCode() {
    return ConvertVersionStringToCode(BuildSettings::APP_VERSION);
}

std::string SystemUtils::GetSystemLanguageISOCode() {
    constexpr std::string_view kKnown =
        "af ar eu be bg ca zh cs da nl en et fo fi fr de el he hu is id it ja ko lv lt no pl pt ro ru sr sk sl es sv "
        "th tr uk vi";
    const std::string tag = GetSystemLanguageBCPCode();
    const std::string code = tag.substr(0, tag.find('-'));
    if (code == "nb" || code == "nn") return "no";  // the two ways to write Norwegian
    if (code == "hr" || code == "bs") return "sr";
    return code.size() == 2 && kKnown.find(code) != kKnown.npos && !tag.starts_with("zh-") ? code : "en";
}

std::string SystemUtils::GetSystemLanguageBCPCode() {
    return platform::Device::Language();
}

std::string SystemUtils::GetCurrentPlatformName() {
    return "android";
}

std::int64_t SystemUtils::GetUnixTime() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::seconds>(now).count();
}

// Year first, or day and month in either order, with a time or without.
engine::DateTime SystemUtils::DateTimeParse(std::string_view text, const engine::DateTime& otherwise) {
    std::vector<int> numbers;
    for (std::string_view part : engine::Split(text, "-/. :T"))
        if (const auto number = engine::ReadNumber<int>(part)) numbers.push_back(*number);
    if (numbers.size() < 3) {
        engine::LogWarning(engine::Format("DateTime parse failed with error: '{}' is no date", text));
        return otherwise;
    }
    numbers.resize(6);
    const bool yearFirst = numbers[0] > 31;
    engine::DateTime date{{yearFirst ? numbers[0] : numbers[2], numbers[1], yearFirst ? numbers[2] : numbers[0]},
                          numbers[3],
                          numbers[4],
                          static_cast<double>(numbers[5])};
    if (!date.date.IsValid()) std::swap(date.date.month, date.date.day);
    return date.date.IsValid() ? GetValidatedDate(date, otherwise) : otherwise;
}

engine::DateTime SystemUtils::GetValidatedDate(const engine::DateTime& date, const engine::DateTime& otherwise) {
    if (IsNear(date)) return date;
    engine::DateTime exchanged = date;
    std::swap(exchanged.date.month, exchanged.date.day);
    exchanged.second = std::floor(exchanged.second);
    if (!exchanged.date.IsValid()) {
        engine::LogWarning("GetValidatedDate failed to retrieve alternative date with error: no such day");
        return otherwise;
    }
    return IsNear(exchanged) ? exchanged : otherwise;
}

double MathUtils::ParseDouble(std::string_view text, double otherwise) {
    const std::optional<double> value = engine::ReadNumber<double>(WithPoint(text));
    if (!value && !text.empty())
        engine::LogWarning(engine::Format("ParseDouble parse failed with error: '{}' is no number", text));
    return value.value_or(otherwise);
}

float MathUtils::ParseFloat(std::string_view text, float otherwise) {
    const double value = ParseDouble(text, otherwise);
    return std::isnan(value) ? otherwise : static_cast<float>(value);
}

}  // namespace services
