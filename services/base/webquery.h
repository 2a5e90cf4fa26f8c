#pragma once
// The parameters of a web address: escaped, in order, and without those that have no value.
//
//   WebQuery().Add("lang", "de").Add("id", {1, 2}).AppendTo("https://.../info")     // .../info?lang=de&id=1&id=2

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace services {

class WebQuery {
public:
    enum class Empty { Skip, Include };

    WebQuery& Add(std::string_view name, std::string_view value, Empty empty = Empty::Skip);
    WebQuery& Add(std::string_view name, const char* value) { return Add(name, std::string_view(value)); }
    WebQuery& Add(std::string_view name, bool value) { return Add(name, value ? "true" : "false"); }
    template <std::integral Number>
    WebQuery& Add(std::string_view name, Number value) {
        return Add(name, std::to_string(value));
    }
    template <class Value>
    WebQuery& Add(std::string_view name, std::initializer_list<Value> values) {
        for (const Value& value : values) Add(name, value);
        return *this;
    }

    const std::string& Text() const { return text; }
    std::string AppendTo(std::string address) const;  // which may have a query already

private:
    std::string text;
};

}  // namespace services
