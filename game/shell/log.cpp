/*
 * Decides whether a developer's message is printed, and turns a format with values and colours
 * into text. Passes tests the silent flag and the list of areas in the shared state before a
 * format is filled; errors are held back by the flag alone. FormatString pairs values with
 * colours, checks their number, tags the placeholders and fills them last. The helpers throw on a
 * format that does not fit, and FormatString catches that and returns a fallback. Initialize works
 * once; UpdateLoggerState changes the switches later.
 */
#include "game/shell/log.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "engine/core/appstatic.h"
#include "engine/core/component.h"
#include "engine/core/log.h"

namespace game {

namespace {

struct LogState {
    bool initialized = false;
    bool ignoreLogs = true;
    std::string defaultArea = "Default";
    std::vector<std::string> passThroughAreas;
};
engine::AppStatic<LogState> state;

constexpr engine::Color kNoColor{0, 0, 0, 0};
// 15 characters of opening tag with its six hex digits, and 8 of closing tag. It must change
// together with WrapWithColorTag, or AddColorTagsForArgs searches on from the wrong place.
constexpr std::size_t kColorTagsLength = 23;  // of what WrapWithColorTag adds

// Four channels near zero, as in kNoColor, count as no colour; opaque black has an alpha of 1 and
// is one.
bool IsColor(const engine::Color& c) {
    return c.r * c.r + c.g * c.g + c.b * c.b + c.a * c.a >= 1e-10f;
}

// A value with the colour that stands beside it among the arguments.
struct ArgsPair {
    const Log::Arg* arg = nullptr;
    engine::Color color = kNoColor;
    bool IsComplete() const { return arg && IsColor(color); }
    bool HasOnlyArg() const { return arg && !IsColor(color); }
};

// The pairs point into args and must not outlive it. With a, red, b the red completes a, and b
// stays plain; with a, b, red the arrival of b closes a, and red goes to b. A nullptr makes no
// pair, so values after it take lower numbers. A colour left without a value is dropped.
std::vector<ArgsPair> FilterArgsPairs(Log::Args args) {
    std::vector<ArgsPair> pairs;
    ArgsPair building;
    auto finish = [&] {
        pairs.push_back(building);
        building = {};
    };
    for (const Log::Arg& arg : args) {
        if (const auto* color = std::get_if<engine::Color>(&arg.value)) {
            building.color = *color;
        } else {
            if (building.HasOnlyArg()) finish();
            building.arg = std::holds_alternative<std::monostate>(arg.value) ? nullptr : &arg;
        }
        if (building.IsComplete()) finish();
    }
    if (building.HasOnlyArg()) finish();
    return pairs;
}

// One value may fill several places, as in "{0} {0}". Too few arguments pass here and fail in
// FillPlaceholder, when a number is out of range.
void CheckArgumentCount(std::string_view format, std::size_t count) {
    const auto places = std::min(std::ranges::count(format, '{'), std::ranges::count(format, '}'));
    if (static_cast<std::size_t>(places) >= count) return;
    throw std::invalid_argument(
        "There are more arguments provided than expected by the Input string format items (\"{0} {1}\" etc.)\n"
        "Input string: '" +
        std::string(format) + "'. Args count: " + std::to_string(count));
}

// The n-th pair colours the n-th group of braces, whatever number stands in it.
std::string AddColorTagsForArgs(std::string_view format, const std::vector<ArgsPair>& pairs) {
    std::string text(format);
    std::size_t searchOpen = 0, searchClose = 0;
    for (const ArgsPair& pair : pairs) {
        const std::size_t open = text.find('{', searchOpen), close = text.find('}', searchClose);
        if (open == std::string::npos || close == std::string::npos || close < open)
            throw std::invalid_argument("Unpaired braces in '" + std::string(format) + "'");
        searchOpen = open + 1;
        searchClose = close + 1;
        if (!pair.IsComplete()) continue;
        const std::string group = text.substr(open, close - open + 1);
        text.replace(open, group.size(), Log::WrapWithColorTag(group, pair.color));
        // The tags have pushed the rest of the text back by this much. Both positions move along,
        // so that the next search finds the next group and not the one just wrapped.
        searchOpen += kColorTagsLength;
        searchClose += kColorTagsLength;
    }
    return text;
}

// "F2": digits after the point; "D3": at least so many digits.
std::string ToText(const Log::Arg& arg, std::string_view style) {
    const auto* integer = std::get_if<std::int64_t>(&arg.value);
    const auto* real = std::get_if<double>(&arg.value);
    if (style.empty()) {
        if (const auto* text = std::get_if<std::string>(&arg.value)) return *text;
        if (const auto* flag = std::get_if<bool>(&arg.value)) return *flag ? "True" : "False";
        // FilterArgsPairs lets no colour or empty value become an arg, so what is not an integer
        // here is a double.
        return integer ? std::to_string(*integer) : engine::ToText(*real);
    }
    // F alone means 2 digits, D alone 1. A style such as "Fx" makes stoi throw, which FormatString
    // catches.
    const int digits = style.size() > 1 ? std::stoi(std::string(style.substr(1))) : style[0] == 'F' ? 2 : 1;
    // Holds even the largest double: sign, 309 digits, point and the 60 decimals allowed make 371
    // characters.
    char buffer[400];
    if (style[0] == 'F' && (integer || real))
        std::snprintf(buffer, sizeof buffer, "%.*f", std::min(digits, 60),
                      integer ? static_cast<double>(*integer) : *real);
    else if (style[0] == 'D' && integer)
        std::snprintf(buffer, sizeof buffer, "%0*lld", std::min(digits, 60), static_cast<long long>(*integer));
    else
        throw std::invalid_argument("Unknown number format '" + std::string(style) + "'");
    return buffer;
}

std::string FillPlaceholder(std::string_view placeholder, const std::vector<ArgsPair>& pairs) {
    const std::size_t colon = placeholder.find(':');
    // "1:F2" gives the number 1 and the style F2. Without a colon, find returns npos and substr
    // takes the whole placeholder.
    const std::string number(placeholder.substr(0, colon));
    if (number.empty() || number.find_first_not_of("0123456789") != std::string::npos)
        throw std::invalid_argument("'{" + std::string(placeholder) + "}' names no argument");
    const std::size_t index = std::stoul(number);
    if (index >= pairs.size()) throw std::out_of_range("There is no argument for '{" + number + "}'");
    return ToText(*pairs[index].arg, colon == std::string_view::npos ? "" : placeholder.substr(colon + 1));
}

std::string Fill(std::string_view format, const std::vector<ArgsPair>& pairs) {
    std::string text;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        const bool doubled = i + 1 < format.size() && format[i + 1] == c;
        if (c != '{' && c != '}') {
            text += c;
        } else if (doubled) {
            text += c;
            ++i;
        } else {
            const std::size_t end = c == '{' ? format.find('}', i) : std::string_view::npos;
            if (end == std::string_view::npos) throw std::invalid_argument("Unpaired brace");
            text += FillPlaceholder(format.substr(i + 1, end - i - 1), pairs);
            i = end;
        }
    }
    return text;
}

std::string WithContext(std::string_view message, const engine::Component* context) {
    std::string line(message);
    if (context) line += " [" + context->object().Path() + "]";
    return line;
}

}  // namespace

// Kept as finished text, so a position takes no number style: ToText refuses "{0:F2}" for it.
Log::Arg::Arg(engine::Vec3 position)
    : value(Log::FormatString("({0:F4}, {1:F4}, {2:F4})", {position.x, position.y, position.z})) {}

void Log::Initialize(std::vector<std::string> passThroughAreas, std::string defaultArea, bool ignoreLogs) {
    if (state->initialized) return;
    state->initialized = true;
    state->defaultArea = std::move(defaultArea);
    UpdateLoggerState(ignoreLogs, std::move(passThroughAreas));
}

void Log::UpdateLoggerState(bool ignoreLogs, std::vector<std::string> passThroughAreas) {
    state->ignoreLogs = ignoreLogs;
    state->passThroughAreas = std::move(passThroughAreas);
}

bool Log::Passes(std::string_view area) {
    return !state->ignoreLogs && std::ranges::find(state->passThroughAreas, area) != state->passThroughAreas.end();
}

void Log::Message(std::string_view message, const engine::Component* context) {
    if (Passes(state->defaultArea)) engine::LogInfo(WithContext(message, context));
}

void Log::Message(std::string_view message, engine::Color color, const engine::Component* context) {
    // The tags go on before the path is added, so the path stays uncoloured.
    if (Passes(state->defaultArea)) engine::LogInfo(WithContext(WrapWithColorTag(message, color), context));
}

void Log::Message(std::string_view message, LogArea area) {
    if (Passes(engine::ToString(area))) engine::LogInfo(message);
}

void Log::Message(std::string_view message, engine::Color color, LogArea area) {
    if (Passes(engine::ToString(area))) engine::LogInfo(WrapWithColorTag(message, color));
}

void Log::MessageFormat(std::string_view format, Args args) {
    if (Passes(state->defaultArea)) engine::LogInfo(FormatString(format, args));
}

void Log::MessageFormat(LogArea area, std::string_view format, Args args) {
    if (Passes(engine::ToString(area))) engine::LogInfo(FormatString(format, args));
}

void Log::Error(std::string_view message, const engine::Component* context) {
    if (!state->ignoreLogs) engine::LogError(WithContext(message, context));
}

void Log::ErrorFormat(const engine::Component* context, std::string_view format, Args args) {
    if (!state->ignoreLogs) Error(FormatString(format, args), context);
}

std::string Log::WrapWithColorTag(std::string_view text, engine::Color color) {
    // Rounds to the nearest byte: 0.5 gives 127.5 + 0.5 = 128, written as 80. Alpha is left out.
    // The 15 characters of the tag and the closing null just fill the buffer.
    auto byte = [](float channel) { return static_cast<int>(engine::Clamp01(channel) * 255 + 0.5f); };
    char tag[16];
    std::snprintf(tag, sizeof tag, "<color=#%02X%02X%02X>", byte(color.r), byte(color.g), byte(color.b));
    return tag + std::string(text) + "</color>";
}

std::string Log::FormatString(std::string_view format, Args args) {
    try {
        const std::vector<ArgsPair> pairs = FilterArgsPairs(args);
        CheckArgumentCount(format, pairs.size());
        // Tags go in while the only braces are those of the format. Once values are filled in, a
        // brace inside one could be taken for a placeholder.
        return Fill(AddColorTagsForArgs(format, pairs), pairs);
    } catch (const std::exception& error) {
        engine::LogError(
            std::string("Exception thrown while trying to use formatted log - please check if format is correct.\n") +
            error.what());
        return "String format with exception: " + std::string(format);
    }
}

}  // namespace game
