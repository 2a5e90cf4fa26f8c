#pragma once
// The game's own diagnostic lines, for developers. Silent in a normal launch until the debug tools switch it on; then
// only messages of the areas let through are printed, and errors always. Nothing is formatted for a silenced message.
//
//   Log::MessageFormat(LogArea::Sounds, "Sound with name {0} not found!", {name, kRed});
//
// A colour among the arguments colours the value just before or just after it. Faults of files and content do not
// belong here but into the engine's log, which is never silenced.

#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {
class Component;
}

namespace game {

ENGINE_ENUM(LogArea, Default, PetActions, Movement, LevellingSystem, Sounds, VantelEvents, Aging, FindBunnies,
            JumperCollision)

class Log {
public:
    // One formatting argument; nullptr stands for "no value".
    class Arg {
    public:
        Arg(std::nullptr_t) {}
        Arg(const char* text) : value(std::string(text)) {}
        Arg(std::string text) : value(std::move(text)) {}
        Arg(std::string_view text) : value(std::string(text)) {}
        Arg(bool flag) : value(flag) {}
        Arg(int number) : value(static_cast<std::int64_t>(number)) {}
        Arg(std::int64_t number) : value(number) {}
        Arg(float number) : value(static_cast<double>(number)) {}
        Arg(double number) : value(number) {}
        Arg(engine::Color color) : value(color) {}
        Arg(engine::Vec3 position);  // "(1.0000, 0.0000, 2.5000)"
        template <engine::NamedEnum E>
        Arg(E e) : value(engine::ToString(e)) {}

        std::variant<std::monostate, std::string, bool, std::int64_t, double, engine::Color> value;
    };
    using Args = std::initializer_list<Arg>;

    static void Initialize(std::vector<std::string> passThroughAreas, std::string defaultArea, bool ignoreLogs);
    static void UpdateLoggerState(bool ignoreLogs, std::vector<std::string> passThroughAreas);

    static void Message(std::string_view message, const engine::Component* context = nullptr);
    static void Message(std::string_view message, engine::Color color, const engine::Component* context = nullptr);
    static void Message(std::string_view message, LogArea area);
    static void Message(std::string_view message, engine::Color color, LogArea area);
    static void MessageFormat(std::string_view format, Args args);
    static void MessageFormat(LogArea area, std::string_view format, Args args);
    static void Error(std::string_view message, const engine::Component* context = nullptr);
    static void ErrorFormat(const engine::Component* context, std::string_view format, Args args);

    static std::string WrapWithColorTag(std::string_view text, engine::Color color);
    // "{0}", "{1:F2}" and "{{" as usual. A format that does not fit its arguments is reported and gives the fallback
    // text.
    static std::string FormatString(std::string_view format, Args args);

private:
    static bool Passes(std::string_view area);
};

}  // namespace game
