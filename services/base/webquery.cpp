#include "services/base/webquery.h"

#include "engine/net/web.h"

namespace services {

WebQuery& WebQuery::Add(std::string_view name, std::string_view value, Empty empty) {
    if (name.empty() || (value.empty() && empty == Empty::Skip)) return *this;
    if (!text.empty()) text += '&';
    text += engine::Web::Escape(name) + "=" + engine::Web::Escape(value);
    return *this;
}

std::string WebQuery::AppendTo(std::string address) const {
    if (text.empty()) return address;
    if (!address.ends_with('?') && !address.ends_with('&')) address += address.find('?') == address.npos ? '?' : '&';
    return address + text;
}

}  // namespace services
