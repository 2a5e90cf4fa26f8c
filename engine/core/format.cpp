#include "engine/core/format.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {

template <class Number>
std::string Shortest(Number value) {
    if (!std::isfinite(value)) return "0.0";  // neither JSON nor a child knows infinity
    char buffer[40];
    std::string text(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
    if (text.find_first_of(".e") == text.npos) text += ".0";
    return text;
}

}  // namespace

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }

std::string detail::FormatPieces(std::string_view pattern, const std::string* values, std::size_t count) {
    std::string text;
    for (std::size_t i = 0, next = 0; i < pattern.size(); ++i) {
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
