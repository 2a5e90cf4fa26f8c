#include "engine/data/json.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/core/format.h"

namespace engine {

namespace {

constexpr std::size_t kDeepest = 500;

// Builds the tree while the library reads the text.
class Builder final : public nlohmann::json_sax<nlohmann::json> {
public:
    Json root;
    std::string error;

    bool null() override { return Put(Json()); }
    bool boolean(bool value) override { return Put(Json(value)); }
    bool number_integer(std::int64_t value) override { return Put(Json(value)); }
    bool number_unsigned(std::uint64_t value) override {
        const auto number = static_cast<std::int64_t>(value);
        return Put(number >= 0 ? Json(number) : Json(static_cast<double>(value)));
    }
    bool number_float(double value, const std::string&) override { return Put(Json(value)); }
    bool string(std::string& value) override { return Put(Json(std::move(value))); }
    bool binary(nlohmann::json::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json(Json::Object())); }
    bool key(std::string& name) override {
        names.back() = std::move(name);
        return true;
    }
    bool end_object() override { return Close(); }
    bool start_array(std::size_t) override { return Open(Json(Json::List())); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::json::exception& problem) override {
        error = problem.what();
        return false;
    }

private:
    bool Put(Json value) {
        if (open.empty())
            root = std::move(value);
        else if (open.back().IsList())
            open.back().Append(std::move(value));
        else
            open.back().Append(std::move(names.back()), std::move(value));
        return true;
    }
    bool Open(Json value) {
        if (open.size() == kDeepest) {
            error = "nested too deeply";
            return false;
        }
        open.push_back(std::move(value));
        names.emplace_back();
        return true;
    }
    bool Close() {
        Json closed = std::move(open.back());
        open.pop_back();
        names.pop_back();
        return Put(std::move(closed));
    }

    std::vector<Json> open;
    std::vector<std::string> names;  // of the member that is being read, for each open object
};

const Json kNone;
const std::string kNoText;
const Json::List kNoItems;
const Json::Object kNoMembers;

void WriteText(const std::string& value, std::string& text) {
    text += '"';
    for (const char c : AsUtf8(value)) {  // one bad byte, and nobody could read the file
        if (c == '"' || c == '\\')
            (text += '\\') += c;
        else if (c == '\n')
            text += "\\n";
        else if (c == '\t')
            text += "\\t";
        else if (c == '\r')
            text += "\\r";
        else if (static_cast<unsigned char>(c) >= 0x20)
            text += c;
        else {
            char code[8];
            std::snprintf(code, sizeof code, "\\u%04x", static_cast<unsigned>(c));
            text += code;
        }
    }
    text += '"';
}

void WriteValue(const Json& value, bool indented, std::size_t depth, std::string& text) {
    auto newLine = [&](std::size_t level) {
        if (indented) text.append(1, '\n').append(level * 2, ' ');
    };
    auto separate = [&, first = true]() mutable {
        if (!std::exchange(first, false)) text += ',';
        newLine(depth + 1);
    };
    if (value.IsObject()) {
        text += '{';
        for (const auto& [name, member] : value.Members()) {
            separate();
            WriteText(name, text);
            text += indented ? ": " : ":";
            WriteValue(member, indented, depth + 1, text);
        }
        if (!value.Members().empty()) newLine(depth);
        text += '}';
    } else if (value.IsList()) {
        text += '[';
        for (const Json& item : value.Items()) {
            separate();
            WriteValue(item, indented, depth + 1, text);
        }
        if (!value.Items().empty()) newLine(depth);
        text += ']';
    } else if (value.IsText()) {
        WriteText(value.Text(), text);
    } else if (value.IsInteger()) {
        text += std::to_string(value.Int());
    } else if (value.IsNumber()) {
        text += ToText(value.Number());
    } else {
        text += value.IsNull() ? "null" : value.Bool() ? "true" : "false";
    }
}

}  // namespace

// By way of its shortest text, so that 0.1f is written as 0.1 again.
Json::Json(float number) {
    const std::string text = ToText(number);
    double shortest = 0;
    std::from_chars(text.data(), text.data() + text.size(), shortest);
    value = shortest;
}

Json Json::Parse(std::string_view text, std::string* error) {
    Builder builder;
    const bool whole = nlohmann::json::sax_parse(text, &builder);
    if (error) *error = builder.error;
    return whole ? std::move(builder.root) : Json();
}

std::string Json::Write(bool indented) const {
    std::string text;
    WriteValue(*this, indented, 0, text);
    if (indented) text += '\n';
    return text;
}

bool Json::Bool(bool otherwise) const {
    return IsBool() ? std::get<bool>(value) : otherwise;
}

std::int64_t Json::Int(std::int64_t otherwise) const {
    if (IsInteger()) return std::get<std::int64_t>(value);
    const double number = Number(static_cast<double>(otherwise));
    return std::abs(number) < 9e18 ? static_cast<std::int64_t>(number) : otherwise;
}

double Json::Number(double otherwise) const {
    if (IsInteger()) return static_cast<double>(std::get<std::int64_t>(value));
    return Is<double>() ? std::get<double>(value) : otherwise;
}

const std::string& Json::Text() const {
    return IsText() ? std::get<std::string>(value) : kNoText;
}
const Json::List& Json::Items() const {
    return IsList() ? std::get<List>(value) : kNoItems;
}
const Json::Object& Json::Members() const {
    return IsObject() ? std::get<Object>(value) : kNoMembers;
}

const Json* Json::Find(std::string_view key) const {
    for (const auto& [name, member] : Members())
        if (name == key) return &member;
    return nullptr;
}

const Json& Json::operator[](std::string_view key) const {
    const Json* member = Find(key);
    return member ? *member : kNone;
}

void Json::Set(std::string_view key, Json member) {
    if (Json* present = const_cast<Json*>(Find(key)))
        *present = std::move(member);
    else
        Append(std::string(key), std::move(member));
}

void Json::Append(std::string key, Json member) {
    if (IsNull()) value = Object();
    std::get<Object>(value).emplace_back(std::move(key), std::move(member));
}

void Json::Append(Json item) {
    if (IsNull()) value = List();
    std::get<List>(value).push_back(std::move(item));
}

}  // namespace engine
