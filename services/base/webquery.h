#pragma once
// The parameters of a web address: escaped, in order, and without those that have no value.
//
//   WebQuery().Add("lang", "de").Add("id", std::vector{1, 2}).AppendTo("https://.../info")
//
// is https://.../info?lang=de&id=1&id=2

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/time.h"

namespace services {

class WebQuery {
public:
    enum class Empty { Skip, Include };

    WebQuery& Add(std::string_view name, std::string_view value, Empty empty = Empty::Skip);
    WebQuery& Add(std::string_view name, const char* value) { return Add(name, std::string_view(value)); }
    WebQuery& Add(std::string_view name, bool value) { return Add(name, value ? "true" : "false"); }
    WebQuery& Add(std::string_view name, double value);
    WebQuery& Add(std::string_view name, const engine::DateTime& value);  // 2026-06-10T12:30:00.0000000
    template <std::integral Number>
    WebQuery& Add(std::string_view name, Number value) {
        return Add(name, std::to_string(value));
    }
    template <class Value>
    WebQuery& Add(std::string_view name, const std::vector<Value>& values) {
        for (const Value& value : values) Add(name, value);
        return *this;
    }
    template <class Value>
    WebQuery& AddIf(bool condition, std::string_view name, const Value& value) {
        return condition ? Add(name, value) : *this;
    }

    const std::string& Text() const { return text; }
    std::string AppendTo(std::string address) const;  // which may have a query already

private:
    std::string text;
};

}  // namespace services
