#pragma once
// JSON text as a tree of values, members in their order.
//
//   std::string error;
//   Json config = Json::Parse(text, &error);
//   int weight = config["ads"]["weight"].Int(10);      // what is missing or of another kind gives the default
//   for (const Json& item : config["items"].Items()) ...

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Json {
public:
    using List = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;

    Json() = default;  // null
    Json(bool value) : value(value) {}
    Json(int value) : value(static_cast<std::int64_t>(value)) {}
    Json(std::int64_t value) : value(value) {}
    Json(float value);
    Json(double value) : value(value) {}
    Json(const char* text) : value(std::string(text)) {}
    Json(std::string_view text) : value(std::string(text)) {}
    Json(std::string text) : value(std::move(text)) {}
    Json(List items) : value(std::move(items)) {}
    Json(Object members) : value(std::move(members)) {}

    // Null and a message with line and column for text that is no JSON.
    static Json Parse(std::string_view text, std::string* error = nullptr);
    std::string Write(bool indented = false) const;

    bool IsNull() const { return Is<std::monostate>(); }
    bool IsBool() const { return Is<bool>(); }
    bool IsInteger() const { return Is<std::int64_t>(); }
    bool IsNumber() const { return Is<std::int64_t>() || Is<double>(); }
    bool IsText() const { return Is<std::string>(); }
    bool IsList() const { return Is<List>(); }
    bool IsObject() const { return Is<Object>(); }

    bool Bool(bool otherwise = false) const;
    std::int64_t Int(std::int64_t otherwise = 0) const;  // numbers with a fraction are cut
    double Number(double otherwise = 0) const;
    const std::string& Text() const;  // empty for other kinds
    const List& Items() const;        // empty for other kinds
    const Object& Members() const;

    const Json* Find(std::string_view key) const;        // null when there is no such member
    const Json& operator[](std::string_view key) const;  // a null value when there is none
    void Set(std::string_view key, Json member);         // makes an object of a null value; replaces or appends
    void Append(std::string key, Json member);           // the same without looking for an old one
    void Append(Json item);                              // makes a list of a null value

private:
    template <class T>
    bool Is() const {
        return std::holds_alternative<T>(value);
    }
    std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object> value;
};

}  // namespace engine
