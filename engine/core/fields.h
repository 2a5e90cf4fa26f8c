#pragma once
// A type names its saved or authored fields once; readers, writers and checkers of every file kind visit that list.
//
//   void Feeder::Fields(FieldList& f) {
//       ActionWithObject::Fields(f);
//       f("refillTime", refillTime);
//       f("bowl", bowl);                 // Ref<GameObject>, Ref<Bowl>, Ref<Sprite> ...
//   }
//
// Fields may be: bool, numbers, strings, enumerations that know their names (enum.h), Vec2 Vec3 Color Rect, Ref to an
// object, component or asset, std::vector, std::array, std::map or OrderedMap with string, number or enumeration keys,
// std::optional, any type with a Fields operation of its own, and wired events. A missing member keeps its value;
// unknown members are ignored.

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

class Asset;
class Component;
class FieldList;
class GameObject;
class WiredCalls;

template <class K, class V>
using OrderedMap = std::vector<std::pair<K, V>>;  // written as an object, in this order

template <class T>
concept Record = requires(T& t, FieldList& f) {
    t.Fields(f);
};

// What a Ref<T> field accepts.
struct RefKind {
    enum Category { kGameObject, kComponent, kAsset } category;
    bool (*accepts)(Object&);                     // dynamic type test
    const char* (*typeName)();                    // for messages; for assets the name of their kind
    Object* (*loadAsset)(std::string_view name);  // null unless an asset
};

class FieldList {
public:
    virtual ~FieldList() = default;

    template <class T>
    void operator()(const char* name, T& value) {
        if (!Enter(name)) return;
        Visit(value);
        Leave();
    }

    virtual bool IsReading() const = 0;

    // One value, wherever the visitor stands now.
    template <class T>
    void Visit(T& value);

protected:
    virtual bool Enter(const char* name) = 0;  // false: there is no such member, leave the value alone
    virtual void Leave() = 0;

    virtual void Value(bool& value) = 0;
    virtual void Value(std::int64_t& value) = 0;
    virtual void Value(float& value) = 0;
    virtual void Value(double& value) = 0;
    virtual void Value(std::string& value) = 0;
    virtual void Enumeration(std::int64_t& value, const EnumTable& names) = 0;
    virtual void Numbers(float* values, int count, const char* const* names) = 0;  // vectors and colours
    virtual void Reference(Ref<Object>& target, const RefKind& kind) = 0;
    virtual void Event(WiredCalls& event) = 0;

    virtual void BeginRecord() = 0;
    virtual void EndRecord() = 0;
    virtual std::size_t BeginList(std::size_t size) = 0;  // the size to use
    virtual void Item(std::size_t index) = 0;             // before each element
    virtual void EndList() = 0;
    virtual std::size_t BeginMap(std::size_t size) = 0;
    virtual void Key(std::size_t index, std::string& key) = 0;  // before each value
    virtual void EndMap() = 0;
    virtual bool Optional(bool present) = 0;  // false: null
    virtual void OutOfRange() {}              // the number just read does not fit the field

private:
    template <class K>
    static std::string KeyText(const K& key);
    template <class K>
    static K KeyFrom(const std::string& text);
    template <class K, class V, class Entries>
    void VisitMap(Entries& entries);
};

}  // namespace engine

#include "engine/core/fields_visit.h"
