/*
 * Converts numbers to text and back, and compares, cuts and repairs text byte by byte, independent
 * of the locale. ToText and ReadNumber rest on std::to_chars and std::from_chars, so a finite
 * number survives the round trip. Trimmed and Split return views, so the text they were given must
 * outlive the result. AsUtf8 advances by what CharacterLength reports.
 */
#include "engine/core/format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

namespace engine {

namespace {

template <class Number>
std::string Shortest(Number value) {
    if (!std::isfinite(value)) return "0.0";  // neither JSON nor a child knows infinity
    // The shortest form of a double takes at most 24 characters, so the conversion cannot run out
    // of room and its error code is not looked at.
    char buffer[40];
    std::string text(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
    // 3 becomes "3.0", while "1.5" and "1e+20" stay as they are.
    if (text.find_first_of(".e") == text.npos) text += ".0";
    return text;
}

}  // namespace

std::string ToText(float value) {
    return Shortest(value);
}
std::string ToText(double value) {
    return Shortest(value);
}

char LowerCase(char letter) {
    // Capital and small ASCII letters differ only in the bit 0x20: 'A' is 0x41, 'a' is 0x61. Bytes
    // of longer UTF-8 characters are outside the range and pass unchanged.
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter | 0x20) : letter;
}

std::string LowerCase(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) letter = LowerCase(letter);
    return lower;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, [](char x, char y) { return LowerCase(x) == LowerCase(y); });
}

template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // "12px" is refused because reading stops at the p. Empty text, a leading blank or plus sign
    // and a number out of range fail too.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}
// The template's body is visible only in here, so another number type needs its own line to link.
template std::optional<int> ReadNumber(std::string_view text);
template std::optional<std::int64_t> ReadNumber(std::string_view text);
template std::optional<float> ReadNumber(std::string_view text);
template std::optional<double> ReadNumber(std::string_view text);

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    // Text of blanks only finds npos, which min turns into the full size. The search below then
    // finds npos too, and npos + 1 wraps to 0, which gives an empty view.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    while (true) {
        const std::size_t end = text.find_first_of(separators);
        // "a,,b" gives "a", "" and "b"; an empty text gives one empty piece.
        pieces.push_back(text.substr(0, end));
        if (end == text.npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

std::size_t CharacterLength(std::string_view text) {
    // Past the end it reads 0, which is no continuation byte, so a character cut off by the end
    // gives 0. An empty text reads as a zero byte and gives 1, so test for emptiness first, as
    // AsUtf8 does.
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(0), second = byte(1);
    if (first < 0x80) return 1;
    const std::size_t length = first < 0xc2 ? 0 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : first < 0xf5 ? 4 : 0;
    for (std::size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xc0) != 0x80) return 0;
    // 0xe0 with a second byte below 0xa0 would spell something under U+0800, which fits in two
    // bytes; 0xf0 below 0x90 is the same for three. The next line refuses surrogates and
    // everything above U+10FFFF.
    const bool isLongerThanNeeded = (first == 0xe0 && second < 0xa0) || (first == 0xf0 && second < 0x90);
    const bool isNoCharacter = (first == 0xed && second >= 0xa0) || (first == 0xf4 && second >= 0x90);
    return isLongerThanNeeded || isNoCharacter ? 0 : length;
}

std::string AsUtf8(std::string_view text) {
    std::string clean;
    clean.reserve(text.size());
    while (!text.empty()) {
        const std::size_t length = CharacterLength(text);
        if (length)
            clean += text.substr(0, length);
        else
            clean += '?';
        // Moves on by at least one byte, or a bad byte would keep the loop here for ever.
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return clean;
}

std::string detail::FormatPieces(std::string_view pattern, const std::string* values, std::size_t count) {
    std::string text;
    for (std::size_t i = 0, next = 0; i < pattern.size(); ++i) {
        // Inserted values are not searched for "{}" themselves. Without a value left the braces
        // stay: "{} of {}" with only 5 gives "5 of {}".
        if (pattern.substr(i, 2) == "{}" && next < count) {
            text += values[next++];
            ++i;
        } else {
            text += pattern[i];
        }
    }
    return text;
}

}  // namespace engine
