/*
 * Builds a query string in text: the overloads of Add turn their value into text and end in the
 * first one, which escapes it and joins it on with '&'. AppendTo puts the result behind an
 * address.
 */
#include "services/base/webquery.h"

#include <cmath>
#include <cstdio>

#include "engine/core/format.h"
#include "engine/net/web.h"

namespace services {

WebQuery& WebQuery::Add(std::string_view name, std::string_view value, Empty empty) {
    if (name.empty() || (value.empty() && empty == Empty::Skip)) return *this;
    if (!text.empty()) text += '&';
    text += engine::Web::Escape(name) + "=" + engine::Web::Escape(value);
    return *this;
}

WebQuery& WebQuery::Add(std::string_view name, double value) {
    std::string number = engine::ToText(value);
    if (number.ends_with(".0")) number.resize(number.size() - 2);
    return Add(name, number);
}

WebQuery& WebQuery::Add(std::string_view name, const engine::DateTime& value) {
    char date[100];
    // The fraction is cut, not rounded, to seven digits and keeps its leading zeros: 5.0625
    // seconds become "05.0625000".
    std::snprintf(date, sizeof date, "%04d-%02d-%02dT%02d:%02d:%02d.%07d", value.date.year, value.date.month,
                  value.date.day, value.hour, value.minute, static_cast<int>(value.second),
                  static_cast<int>(std::fmod(value.second, 1) * 1e7));
    return Add(name, date);
}

std::string WebQuery::AppendTo(std::string address) const {
    if (text.empty()) return address;
    // "a" gets '?', "a?b=1" gets '&', and "a?" gets nothing.
    if (!address.ends_with('?') && !address.ends_with('&')) address += address.find('?') == address.npos ? '?' : '&';
    return address + text;
}

}  // namespace services
