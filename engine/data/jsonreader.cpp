#include "engine/data/jsonreader.h"

#include <algorithm>

#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"

namespace engine {

namespace {

const Json kNone;

// The component that knows the operation, for calls that name only the object.
Component* ThatCan(const GameObject& object, const std::string& operation) {
    if (operation == "SetActive") return nullptr;
    for (Component* component : object.Components())
        if (component->Type().Operations().Find(operation)) return component;
    return nullptr;
}

}  // namespace

void JsonReader::Begin(const Json& object) {
    levels.assign(1, {&object});
    met.clear();
    records.assign(1, 0);
}

std::string JsonReader::Place(std::string_view text) const {
    std::string place;
    for (const Level& level : levels) {
        if (level.name) place += (place.empty() ? "" : ".") + std::string(level.name);
        else if (&level != &levels.front()) place += "[" + std::to_string(level.index) + "]";
    }
    return (place.empty() ? "" : place + ": ") + std::string(text);
}

bool JsonReader::Expect(bool fits, const char* what) {
    if (!fits && !Now().IsNull()) Problem(Place(Format("expected {}, the value stays as it was", what)));
    return fits;
}

void JsonReader::ReportUnknown(std::initializer_list<std::string_view> known) {
    if (!strict) return;
    for (const auto& [name, member] : Now().Members()) {
        if (std::find(known.begin(), known.end(), name) != known.end()) continue;
        if (std::find(met.begin() + static_cast<std::ptrdiff_t>(records.back()), met.end(), name) != met.end()) continue;
        Problem(Place(Format("there is no field named \"{}\"", name)));
    }
}

// --- where it stands -------------------------------------------------------------------------------------------------

bool JsonReader::Enter(const char* name) {
    const Json* member = Now().Find(name);
    if (!member) return false;
    if (strict) met.push_back(name);
    levels.push_back({member, name});
    return true;
}

void JsonReader::BeginRecord() {
    Expect(Now().IsObject(), "an object");
    records.push_back(met.size());
}

void JsonReader::EndRecord() {
    ReportUnknown({});
    met.resize(records.back());
    records.pop_back();
}

std::size_t JsonReader::BeginList(std::size_t size) {
    const bool fits = Expect(Now().IsList(), "a list");
    const std::size_t present = Now().Items().size();
    levels.push_back({&kNone});
    return fits ? present : size;
}

void JsonReader::Item(std::size_t index) {
    const Json::List& items = levels[levels.size() - 2].value->Items();
    levels.back() = {index < items.size() ? &items[index] : &kNone, nullptr, index};
}

std::size_t JsonReader::BeginMap(std::size_t) {
    Expect(Now().IsObject(), "an object");
    const std::size_t present = Now().Members().size();
    levels.push_back({&kNone});
    return present;
}

void JsonReader::Key(std::size_t index, std::string& key) {
    const auto& [name, member] = levels[levels.size() - 2].value->Members()[index];
    levels.back() = {&member, name.c_str()};
    key = name;
}

bool JsonReader::Optional(bool) { return !Now().IsNull(); }

// --- values ----------------------------------------------------------------------------------------------------------

void JsonReader::Value(bool& value) {
    if (Expect(Now().IsBool(), "true or false")) value = Now().Bool();
}

void JsonReader::Value(std::int64_t& value) {
    if (Expect(Now().IsNumber(), "a number")) value = Now().Int(value);
}

void JsonReader::Value(float& value) {
    if (Expect(Now().IsNumber(), "a number")) value = static_cast<float>(Now().Number());
}

void JsonReader::Value(double& value) {
    if (Expect(Now().IsNumber(), "a number")) value = Now().Number();
}

void JsonReader::Value(std::string& value) {
    if (Expect(Now().IsText(), "a text")) value = Now().Text();
}

void JsonReader::Enumeration(std::int64_t& value, const EnumTable* names) {
    if (!names || !Now().IsText()) return Value(value);
    if (const auto number = names->ValueOf(Now().Text())) value = *number;
    else Problem(Place(Format("there is no value named \"{}\"", Now().Text())));
}

void JsonReader::Numbers(float* values, int count, const char* const* names) {
    if (Now().IsNumber()) {  // the same for all
        std::fill(values, values + count, static_cast<float>(Now().Number()));
        return;
    }
    if (!Expect(Now().IsObject() || Now().IsList(), "an object or list of numbers")) return;
    for (int i = 0; i < count; ++i) {
        const auto index = static_cast<std::size_t>(i);
        const Json& number = Now().IsObject()                ? Now()[names[i]]
                             : index < Now().Items().size() ? Now().Items()[index]
                                                             : kNone;
        values[i] = static_cast<float>(number.Number(values[i]));
    }
}

// --- references ------------------------------------------------------------------------------------------------------

Object* JsonReader::FindObject(const std::string& path, const RefKind&) {
    Problem(Place(Format("\"{}\": records hold no references to objects", path)));
    return nullptr;
}

void JsonReader::Reference(Ref<Object>& target, const RefKind& kind) {
    if (Now().IsNull() || (Now().IsText() && Now().Text().empty())) {
        target = nullptr;
        return;
    }
    if (!Expect(Now().IsText(), "a name or path")) return;
    if (kind.category != RefKind::kAsset) {
        target = FindObject(Now().Text(), kind);
        return;
    }
    target = kind.loadAsset(Now().Text());
    if (!target) Problem(Place(Format("there is no {} named \"{}\"", detail::TypeName(kind.typeName()), Now().Text())));
}

void JsonReader::Event(WiredCalls& event) {
    if (!Expect(Now().IsList(), "a list of calls")) return;
    static const RefKind kAnyObject{RefKind::kGameObject, [](Object&) { return true; }, [] { return "object"; }, nullptr};
    event.calls.clear();
    levels.push_back({&kNone});
    for (std::size_t i = 0; i < levels[levels.size() - 2].value->Items().size(); ++i) {
        Item(i);
        const Json& entry = Now();
        WiredCalls::Call call{.operation = entry["call"].Text()};
        call.target = FindObject(entry["target"].Text(), kAnyObject);
        if (const GameObject* object = dynamic_cast<GameObject*>(call.target.Get()))
            if (Component* component = ThatCan(*object, call.operation)) call.target = component;
        if (!call.target) continue;
        call.argument = ReadArgument(entry["value"], call);
        event.calls.push_back(std::move(call));
    }
    levels.pop_back();
}

// The operation tells what a text means: a text, the name of an asset or the path of an object.
OperationArgument JsonReader::ReadArgument(const Json& value, const WiredCalls::Call& call) {
    const Component* component = dynamic_cast<Component*>(call.target.Get());
    const OperationList::Entry* operation = component ? component->Type().Operations().Find(call.operation) : nullptr;
    if (!operation && (component || call.operation != "SetActive"))
        Problem(Place(Format("the target has no operation \"{}\"", call.operation)));

    if (value.IsBool()) return value.Bool();
    if (value.IsInteger()) return value.Int();
    if (value.IsNumber()) return value.Number();
    if (!value.IsText()) return {};
    if (!operation || !operation->reference) return value.Text();
    Ref<Object> target;
    levels.push_back({&value, "value"});
    Reference(target, *operation->reference);
    levels.pop_back();
    return target;
}

}  // namespace engine
