#include "engine/data/jsonreader.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"

namespace engine {

namespace {

const Json kMissing;

// The component that knows the operation, for calls that name only the object.
Component* ThatCan(const GameObject& object, const std::string& operation) {
    if (operation == "SetActive") return nullptr;
    for (Component* component : object.Components())
        if (component->Type().Operations().Find(operation)) return component;
    return nullptr;
}

// Whether they are as an author writes them: one for all, a whole list, or some by their names.
bool AreNumbers(const Json& json, int count, const char* const* names) {
    const Json::List& items = json.Items();
    if (json.IsList())
        return items.size() == static_cast<std::size_t>(count) &&
               std::all_of(items.begin(), items.end(), [](const Json& item) { return item.IsNumber(); });
    for (const auto& [name, number] : json.Members())
        if (!number.IsNumber() || std::find(names, names + count, name) == names + count) return false;
    return json.IsNumber() || json.IsObject();
}

// What is no number keeps its value.
void ReadNumbers(const Json& json, float* values, int count, const char* const* names) {
    for (int i = 0; i < count; ++i) {
        const auto index = static_cast<std::size_t>(i);
        const Json& number = json.IsNumber()               ? json
                             : json.IsObject()             ? json[names[i]]
                             : index < json.Items().size() ? json.Items()[index]
                                                           : kMissing;
        values[i] = static_cast<float>(number.Number(values[i]));
    }
}

OperationArgument ArgumentOf(const Json& value) {
    if (value.IsBool()) return value.Bool();
    if (value.IsInteger()) return value.Int();
    if (value.IsNumber()) return value.Number();
    return value.Text();
}

}  // namespace

bool ReadVector(const Json& json, Vec3& value) {
    static constexpr const char* kNames[] = {"x", "y", "z"};
    if (!AreNumbers(json, 3, kNames)) return false;
    ReadNumbers(json, &value.x, 3, kNames);
    return true;
}

void JsonReader::Begin(const Json& object) {
    levels.assign(1, {0, 0});
    views.clear();
    met.clear();
    records.assign(1, 0);
    grows = false;
    AddBelow(object);
}

void JsonReader::AddBelow(const Json& object) {
    views.push_back({&object, static_cast<int>(levels[0].count++)});
    if (strict)
        for (const auto& [name, member] : object.Members()) grows |= name.ends_with('+');
}

std::string JsonReader::Place(std::string_view text) const {
    std::string place;
    for (const Level& level : levels) {
        if (level.name)
            place += (place.empty() ? "" : ".") + std::string(level.name);
        else if (&level != &levels.front())
            place += "[" + std::to_string(level.index) + "]";
    }
    return (place.empty() ? "" : place + ": ") + std::string(text);
}

bool JsonReader::Expect(bool fits, const char* what) {
    if (!fits && !Now().IsNull()) Problem(Place(Format("expected {}, the value stays as it was", what)));
    return fits;
}

void JsonReader::ReportUnknown(std::initializer_list<std::string_view> known) {
    if (!strict) return;
    const auto isKnown = [&](std::string_view name) {
        if (std::find(known.begin(), known.end(), name) != known.end()) return true;
        if (name.ends_with('+') && levels.size() == 1) name.remove_suffix(1);
        return std::find(met.begin() + static_cast<std::ptrdiff_t>(records.back()), met.end(), name) != met.end();
    };
    for (const View& view : ViewsOf(levels.back())) {
        blamed = view.layer;
        for (const auto& [name, member] : view.value->Members())
            if (!isKnown(name)) Problem(Place(Format("there is no field named \"{}\"", name)));
        blamed.reset();
    }
}

// --- where it stands -------------------------------------------------------------------------------------------------

bool JsonReader::Enter(const char* name) {
    const Level around = levels.back();
    const std::size_t first = views.size();
    for (std::size_t i = 0; i < around.count; ++i) {
        const View view = views[around.first + i];
        if (grows && levels.size() == 1)
            if (const Json* more = view.value->Find(std::string(name) + '+')) views.push_back({more, view.layer});
        const Json* member = view.value->Find(name);
        if (member) views.push_back({member, view.layer});
        if (member && !member->IsObject()) break;  // it hides what lies below
    }
    if (views.size() == first) return false;
    if (strict) met.push_back(name);
    levels.push_back({first, views.size() - first, name});
    return true;
}

void JsonReader::LeaveLevel() {
    views.resize(levels.back().first);
    levels.pop_back();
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

bool JsonReader::HasLists() const {
    const std::span<const View> parts = ViewsOf(levels.back());
    return std::all_of(parts.begin(), parts.end(), [](const View& part) { return part.value->IsList(); });
}

std::size_t JsonReader::BeginList(std::size_t size) {
    if (Expect(HasLists(), "a list")) {
        size = 0;
        for (const View& part : ViewsOf(levels.back())) size += part.value->Items().size();
    }
    levels.push_back({views.size(), 1});
    views.push_back({&kMissing, 0});
    return size;
}

// The lowest layer has the first items.
void JsonReader::Item(std::size_t index) {
    View item{&kMissing, 0};
    levels.back().name = nullptr;
    levels.back().index = index;
    const Level& list = levels[levels.size() - 2];
    for (std::size_t part = list.count; part-- && item.value == &kMissing;) {
        const View& view = views[list.first + part];
        if (index < view.value->Items().size())
            item = {&view.value->Items()[index], view.layer};
        else
            index -= view.value->Items().size();
    }
    views.back() = item;
}

std::size_t JsonReader::BeginMap(std::size_t) {
    Expect(Now().IsObject(), "an object");
    const View map = views[levels.back().first];
    levels.push_back({views.size(), 1});
    views.push_back({&kMissing, map.layer});
    return map.value->Members().size();
}

void JsonReader::Key(std::size_t index, std::string& key) {
    const auto& [name, member] = views[levels[levels.size() - 2].first].value->Members()[index];
    levels.back().name = name.c_str();
    views.back().value = &member;
    key = name;
}

bool JsonReader::Optional(bool) {
    return !Now().IsNull();
}

void JsonReader::OutOfRange() {
    Problem(Place("the number does not fit, the value stays as it was"));
}

// --- values ----------------------------------------------------------------------------------------------------------

void JsonReader::Value(bool& value) {
    if (Expect(Now().IsBool(), "true or false")) value = Now().Bool();
}

void JsonReader::Value(std::int64_t& value) {
    if (!Expect(Now().IsNumber(), "a number")) return;
    if (Now().IsInteger() || std::abs(Now().Number()) < 9.2e18)
        value = Now().Int();
    else
        OutOfRange();
}

void JsonReader::Value(float& value) {
    if (!Expect(Now().IsNumber(), "a number")) return;
    if (std::abs(Now().Number()) <= std::numeric_limits<float>::max())
        value = static_cast<float>(Now().Number());
    else
        OutOfRange();
}

void JsonReader::Value(double& value) {
    if (Expect(Now().IsNumber(), "a number")) value = Now().Number();
}

void JsonReader::Value(std::string& value) {
    if (Expect(Now().IsText(), "a text")) value = Now().Text();
}

void JsonReader::Enumeration(std::int64_t& value, const EnumTable& names) {
    if (!Now().IsText()) {
        const std::int64_t before = value;
        Value(value);
        if (value == before || !names.NameOf(value).empty()) return;
        value = before;
        return OutOfRange();
    }
    if (const auto number = names.ValueOf(Now().Text()))
        value = *number;
    else
        Problem(Place(Format("there is no value named \"{}\"", Now().Text())));
}

void JsonReader::Numbers(float* values, int count, const char* const* names) {
    const std::span<const View> layers = ViewsOf(levels.back());
    for (auto view = layers.rbegin(); view != layers.rend(); ++view) {
        const bool fits =
            strict ? AreNumbers(*view->value, count, names) : !view->value->IsText() && !view->value->IsBool();
        if (Expect(fits, "an object or list of numbers")) ReadNumbers(*view->value, values, count, names);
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
    if (!Expect(HasLists(), "a list of calls")) return;
    static const RefKind kAnyObject{RefKind::kGameObject, [](Object&) { return true; }, [] { return "object"; },
                                    nullptr};
    event.calls.clear();
    for (std::size_t i = 0, count = BeginList(0); i < count; ++i) {
        Item(i);
        const Json& entry = Now();
        WiredCalls::Call call{.operation = entry["call"].Text()};
        call.target = FindObject(entry["target"].Text(), kAnyObject);
        if (const GameObject* object = dynamic_cast<GameObject*>(call.target.Get()))
            if (Component* component = ThatCan(*object, call.operation)) call.target = component;
        if (!call.target) continue;
        call.argument = ReadArgument(entry["value"], call);
        for (const auto& [name, member] : entry.Members())
            if (name != "target" && name != "call" && name != "value")
                Problem(Place(Format("calls have no \"{}\"", name)));
        event.calls.push_back(std::move(call));
    }
    EndList();
}

// The operation tells what a text means: a text, the name of an asset or the path of an object.
OperationArgument JsonReader::ReadArgument(const Json& value, const WiredCalls::Call& call) {
    const Component* component = dynamic_cast<Component*>(call.target.Get());
    const OperationList::Entry* operation = component ? component->Type().Operations().Find(call.operation) : nullptr;
    if (!operation && (component || call.operation != "SetActive"))
        Problem(Place(Format("the target has no operation \"{}\"", call.operation)));
    if (value.IsNull()) return {};  // the event's own value

    const OperationArgument argument = operation && operation->reference && value.IsText()
                                           ? ReadTarget(value, *operation->reference)
                                           : ArgumentOf(value);
    if (operation ? !operation->takes(argument) : !value.IsBool())
        Problem(Place(Format("\"{}\" cannot be called with {}", call.operation, value.Write())));
    return argument;
}

Ref<Object> JsonReader::ReadTarget(const Json& value, const RefKind& kind) {
    Ref<Object> target;
    levels.push_back({views.size(), 1, "value"});
    views.push_back({&value, views.back().layer});
    Reference(target, kind);
    LeaveLevel();
    return target;
}

}  // namespace engine
