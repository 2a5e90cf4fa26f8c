#pragma once
// Enumerations that know their names, for scene files, record keys and logs.
//
//   ENGINE_ENUM(Species, Dog, Cat, Bunny)                                       // in a namespace
//   class Pet { public: ENGINE_NESTED_ENUM(Stage, Baby, Child = 5, Adult) };    // in a class
//   ToString(Species::Cat) == "Cat";  FromString<Species>("Cat");  Count<Species>() == 3

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

struct EnumTable {
    explicit EnumTable(std::string_view list);  // "Dog, Cat = 4, Bunny"
    std::vector<std::pair<std::string, std::int64_t>> entries;
    std::string_view NameOf(std::int64_t value) const;  // "" when there is none
    std::optional<std::int64_t> ValueOf(std::string_view name) const;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
    EnumNames(e);
};

template <NamedEnum E>
std::string ToString(E value) {
    return std::string(EnumNames(value).NameOf(static_cast<std::int64_t>(value)));
}
template <NamedEnum E>
std::optional<E> FromString(std::string_view name) {
    if (auto value = EnumNames(E{}).ValueOf(name)) return static_cast<E>(*value);
    return std::nullopt;
}
template <NamedEnum E>
int Count() {
    return static_cast<int>(EnumNames(E{}).entries.size());
}

}  // namespace engine

#define ENGINE_ENUM_NAMES(Linkage, Name, ...)                 \
    Linkage const ::engine::EnumTable& EnumNames(Name) {      \
        static const ::engine::EnumTable table(#__VA_ARGS__); \
        return table;                                         \
    }
#define ENGINE_ENUM(Name, ...)             \
    enum class Name : int { __VA_ARGS__ }; \
    ENGINE_ENUM_NAMES(inline, Name, __VA_ARGS__)
#define ENGINE_NESTED_ENUM(Name, ...)      \
    enum class Name : int { __VA_ARGS__ }; \
    ENGINE_ENUM_NAMES(friend, Name, __VA_ARGS__)
