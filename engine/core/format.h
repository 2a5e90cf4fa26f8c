#pragma once
// Text from a pattern with "{}" for each value in turn, and text as others can read it. Included by log.h.

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

std::string ToText(float value);
std::string ToText(double value);  // shortest form that reads back equal, always with a decimal point

namespace detail {
std::string FormatPieces(std::string_view pattern, const std::string* values, std::size_t count);
template <class T>
std::string Text(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "true" : "false";
    else if constexpr (std::is_floating_point_v<T>)
        return ToText(value);
    else if constexpr (std::is_arithmetic_v<T>)
        return std::to_string(value);
    else
        return std::string(value);
}
}  // namespace detail

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    const std::string texts[] = {detail::Text(values)..., std::string()};
    return detail::FormatPieces(pattern, texts, sizeof...(Values));
}

// Of the letters A to Z, whatever the device's language is.
char LowerCase(char letter);
std::string LowerCase(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// The number that is the whole text: an int, std::int64_t, float or double.
template <class Number>
std::optional<Number> ReadNumber(std::string_view text);

// Without the blanks, tabs and line ends around it.
std::string_view Trimmed(std::string_view text);

// The pieces between the separators, any of which ends a piece; empty ones too. They point into the text.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators);

// Bytes of the character at the beginning of a text; 0 when it is no UTF-8.
std::size_t CharacterLength(std::string_view text);
std::string AsUtf8(std::string_view text);  // with a question mark for each byte that is none

}  // namespace engine
