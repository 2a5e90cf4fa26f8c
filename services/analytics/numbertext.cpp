/*
 * Converts numbers to plain decimal text, to int, and back from text.
 */
#include "services/analytics/numbertext.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "engine/core/format.h"

namespace services {

std::string NumberText(double value) {
    char digits[400];  // the largest double has 309 before the point
    const auto [end, error] = std::to_chars(digits, digits + sizeof digits, value, std::chars_format::fixed, 10);
    std::string text(digits, end);
    if (text.find('.') == text.npos) return text;
    // "42.0000000000" becomes "42." and then "42"; "0.5000000000" becomes "0.5".
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
    // A tiny negative such as -1e-11 is written as "-0.0000000000", which is trimmed to "-0".
    return text == "-0" ? "0" : text;
}

int WholeNumber(double value) {
    // The range is checked first, as casting a double outside it is undefined. NaN fails the
    // comparison and gives 0.
    return std::abs(value) < std::numeric_limits<int>::max() ? static_cast<int>(value) : 0;
}

std::optional<int> ParseInt(std::string_view text) {
    return engine::ReadNumber<int>(engine::Trimmed(text));
}

}  // namespace services
