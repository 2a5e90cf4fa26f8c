/*
 * Sorts a field by its type at compile time and hands it to the matching FieldList operation, so
 * one description of a record serves both reading and writing. The traits in detail recognise
 * references, lists, optionals and maps; Visit tests them in a fixed order and calls itself for
 * items, optional contents and map values until it reaches a plain value or a record. A record
 * calls back into its own Fields with the same FieldList, which closes the recursion.
 */
#pragma once
// How each kind of field reaches the visitor. Included by fields.h only.

#include <cstdlib>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/fields.h"
#include "engine/core/wiredevent.h"

namespace engine {

namespace detail {

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};
// More specialised than the plain vector case, so a vector of pairs is no list here. MapOf takes
// it instead, as a map whose entries keep their given order.
template <class K, class V>
struct IsVector<std::vector<std::pair<K, V>>> : std::false_type {};
template <class T>
struct IsArray : std::false_type {};
template <class T, std::size_t N>
struct IsArray<std::array<T, N>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};
template <class T>
struct MapOf {
    static constexpr bool value = false;
};
template <class K, class V>
struct MapOf<std::map<K, V>> {
    static constexpr bool value = true;
    using Key = K;
    using Value = V;
};
template <class K, class V>
struct MapOf<std::vector<std::pair<K, V>>> {
    static constexpr bool value = true;
    using Key = K;
    using Value = V;
};

// Built on the first call for a T and shared by reference from then on. The functions in it let
// code that holds only an Object test for T, name it or load one.
template <class T>
const RefKind& KindOf() {
    static const RefKind kind{std::is_same_v<T, GameObject> ? RefKind::kGameObject
                              : std::is_base_of_v<Asset, T> ? RefKind::kAsset
                                                            : RefKind::kComponent,
                              [](Object& object) { return dynamic_cast<T*>(&object) != nullptr; },
                              []() -> const char* { return typeid(T).name(); },
                              [](std::string_view name) -> Object* {
                                  // The test is made at compile time so that Assets::Load is not
                                  // instantiated for a T that is no Asset. Such a kind answers
                                  // null for every name.
                                  if constexpr (std::is_base_of_v<Asset, T>)
                                      return Assets::Load<T>(name).Get();
                                  else
                                      return nullptr;
                              }};
    return kind;
}

}  // namespace detail

template <class K>
std::string FieldList::KeyText(const K& key) {
    if constexpr (std::is_same_v<K, std::string>)
        return key;
    else if constexpr (std::is_enum_v<K>)
        return ToString(key);
    else
        return std::to_string(static_cast<std::int64_t>(key));
}

template <class K>
K FieldList::KeyFrom(const std::string& text) {
    if constexpr (std::is_same_v<K, std::string>)
        return text;
    else {
        // An enum name that FromString does not know falls through to the number below, so "3"
        // becomes the value 3. Text that begins with no number gives 0.
        if constexpr (std::is_enum_v<K>)
            if (auto value = FromString<K>(text)) return *value;
        return static_cast<K>(std::strtoll(text.c_str(), nullptr, 10));
    }
}

template <class K, class V, class Entries>
void FieldList::VisitMap(Entries& entries) {
    // When reading, the returned size says how many entries follow. When writing, the loop goes by
    // the entries themselves.
    std::size_t size = BeginMap(entries.size());
    if (IsReading()) {
        entries.clear();
        for (std::size_t i = 0; i < size; ++i) {
            std::string key;
            V value{};
            Key(i, key);
            Visit(value);
            // The end is only a hint to a std::map but the place of insertion in a vector, so one
            // line serves both. If a key comes twice, a map keeps the first value and a vector
            // keeps both entries.
            entries.insert(entries.end(), {KeyFrom<K>(key), std::move(value)});
        }
    } else {
        std::size_t i = 0;
        for (auto& [key, value] : entries) {
            std::string text = KeyText(key);
            Key(i++, text);
            Visit(value);
        }
    }
    EndMap();
}

template <class T>
void FieldList::Visit(T& value) {
    static constexpr const char* kXyzw[] = {"x", "y", "z", "w"};
    static constexpr const char* kRgba[] = {"r", "g", "b", "a"};
    static constexpr const char* kRect[] = {"x", "y", "width", "height"};
    // bool must be caught here, before the integral branch below, which would pass it on as a
    // number.
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, float> || std::is_same_v<T, double> ||
                  std::is_same_v<T, std::string> || std::is_same_v<T, std::int64_t>) {
        Value(value);
    } else if constexpr (std::is_enum_v<T>) {
        // Starts from the current value: that is what gets written, and what stays if reading
        // leaves the number alone.
        auto number = static_cast<std::int64_t>(value);
        Enumeration(number, EnumNames(value));
        // Checked before the cast, so a number that does not fit leaves the field as it was: 300
        // is refused for an enum stored in a std::uint8_t. The check is against the underlying
        // type, not against the named values.
        if (!std::in_range<std::underlying_type_t<T>>(number)) return OutOfRange();
        value = static_cast<T>(number);
    } else if constexpr (std::is_integral_v<T>) {
        auto number = static_cast<std::int64_t>(value);
        Value(number);
        if (!std::in_range<T>(number)) return OutOfRange();
        value = static_cast<T>(number);
    } else if constexpr (std::is_same_v<T, Vec2>) {
        // Numbers gets the address of the first component and a count, so the components must lie
        // side by side in the order of the names.
        Numbers(&value.x, 2, kXyzw);
    } else if constexpr (std::is_same_v<T, Vec3>) {
        Numbers(&value.x, 3, kXyzw);
    } else if constexpr (std::is_same_v<T, Vec4>) {
        Numbers(&value.x, 4, kXyzw);
    } else if constexpr (std::is_same_v<T, Color>) {
        Numbers(&value.r, 4, kRgba);
    } else if constexpr (std::is_same_v<T, Rect>) {
        Numbers(&value.x, 4, kRect);
    } else if constexpr (std::is_base_of_v<WiredCalls, T>) {
        Event(value);
    } else if constexpr (detail::IsRef<T>::value) {
        using Target = typename detail::IsRef<T>::Target;
        Ref<Object> target = value;
        Reference(target, detail::KindOf<Target>());
        // Reference works on a plain Ref<Object>, and this cast back is unchecked. It relies on
        // Reference leaving only an object that passes the kind's test, or null.
        if (IsReading()) value = Ref<Target>(static_cast<Target*>(target.Get()));
    } else if constexpr (detail::IsOptional<T>::value) {
        // Optional is told whether there is a value and answers whether there shall be one. On a
        // yes, an empty field first gets a default value for Visit to fill.
        if (!Optional(value.has_value())) return value.reset();
        if (!value) value.emplace();
        Visit(*value);
    } else if constexpr (detail::MapOf<T>::value) {
        VisitMap<typename detail::MapOf<T>::Key, typename detail::MapOf<T>::Value>(value);
    } else if constexpr (detail::IsVector<T>::value || detail::IsArray<T>::value) {
        std::size_t size = BeginList(value.size());
        if constexpr (detail::IsVector<T>::value) value.resize(size);
        // An array cannot be resized, hence the second bound: of 5 stored items an array of 3
        // takes the first three, and with 2 stored items its third slot keeps its value.
        for (std::size_t i = 0; i < size && i < value.size(); ++i) {
            Item(i);
            if constexpr (std::is_same_v<T, std::vector<bool>>) {
                // A std::vector<bool> hands out proxies instead of bool references, so the item
                // takes a detour through a local.
                bool item = value[i];
                Visit(item);
                value[i] = item;
            } else {
                Visit(value[i]);
            }
        }
        EndList();
    } else {
        static_assert(Record<T>, "a field needs a Fields operation or one of the plain kinds");
        BeginRecord();
        value.Fields(*this);
        EndRecord();
    }
}

}  // namespace engine
