#include <algorithm>
#include <map>

#include "engine/core/appstatic.h"
#include "engine/core/guard.h"
#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/data/authored.h"
#include "engine/data/files.h"

namespace engine {

namespace {

// Prefabs are read once; their text serves every scene that uses them.
struct PrefabText {
    std::string file;
    Json json;
};
AppStatic<std::map<std::string, PrefabText, std::less<>>> prefabs;

const PrefabText& PrefabNamed(const std::string& name) {
    auto found = prefabs->find(name);
    if (found == prefabs->end()) {
        const std::string file = "prefabs/" + name + ".json";
        found = prefabs->emplace(name, PrefabText{file, ReadAuthored(file)}).first;
    }
    return found->second;
}

Vec3 ReadVector(const Json& json, Vec3 otherwise) {
    if (json.IsObject())
        return {json["x"].Number(otherwise.x), json["y"].Number(otherwise.y), json["z"].Number(otherwise.z)};
    if (json.Items().size() != 3) return otherwise;
    return {json.Items()[0].Number(), json.Items()[1].Number(), json.Items()[2].Number()};
}

}  // namespace

Json ReadAuthored(const std::string& file) {
    const std::optional<std::string> text = ReadFile(ShippedFolder() / file);
    if (!text) throw std::runtime_error(file + " does not exist");
    std::string error;
    Json json = Json::Parse(*text, &error);
    if (!json.IsObject()) throw std::runtime_error(file + ": " + (error.empty() ? "no JSON object" : error));
    return json;
}

void AuthoredReader::Problem(const std::string& text) { LogError(where + ": " + text); }

void ObjectBuilder::Fault(const GameObject& object, const Origin& origin, const std::string& text) {
    // A prefab's fault is one fault, however many instances there are and whatever they are called.
    const GameObject* outside = origin.file->starts_with("prefabs/") ? origin.top : origin.top->Parent();
    const std::string path = object.Path().substr(outside->Path().size());
    LogOnce(LogLevel::Error, *origin.file + ": " + (path.empty() ? "/" : path) + ": " + text);
}

// --- objects ---------------------------------------------------------------------------------------------------------

GameObject& ObjectBuilder::Build(const Json& json, GameObject& parent, const std::string& file) {
    GameObject& object = GameObject::Create(json["name"].Text(), &parent);
    Apply(json, object, {&file, &object});
    return object;
}

void ObjectBuilder::Apply(const Json& json, GameObject& object, const Origin& origin, Kinds kinds) {
    for (const Json& entry : json["components"].Items())
        if (const std::string& kind = entry["as"].Text(); !kind.empty()) kinds.emplace(entry["type"].Text(), kind);
    if (const std::string& prefab = json["prefab"].Text(); !prefab.empty()) {
        try {
            const PrefabText& text = PrefabNamed(prefab);
            Apply(text.json, object, {&text.file, &object}, kinds);
        } catch (...) {
            LogException(*origin.file + ": " + object.Path());
        }
    }
    for (const auto& [key, value] : json.Members()) {
        if (key == "name") object.name = value.Text().substr(value.Text().rfind('/') + 1);
        else if (key == "active") object.SetActive(value.Bool(true));
        else if (key == "layer") object.layer = LayerIndex(value.Text());
        else if (key == "tag") object.tag = value.Text();
        else if (key == "position") object.SetLocalPosition(ReadVector(value, object.LocalPosition()));
        else if (key == "rotation") object.SetLocalEuler(ReadVector(value, object.LocalEuler()));
        else if (key == "scale") object.SetLocalScale(ReadVector(value, object.LocalScale()));
        else if (key == "components") ApplyComponents(value, object, origin, kinds);
        else if (key == "children") ApplyChildren(value, object, origin);
        else if (key != "prefab" && key != "parent") Fault(object, origin, "objects have no \"" + key + "\"");
    }
}

void ObjectBuilder::ApplyComponents(const Json& json, GameObject& object, const Origin& origin, const Kinds& kinds) {
    std::vector<Component*> present = object.Components();  // of the prefab, each changed at most once
    for (const Json& entry : json.Items()) {
        const auto kind = kinds.find(entry["type"].Text());
        const std::string& name = kind == kinds.end() ? entry["type"].Text() : kind->second;
        const ComponentType* type = FindType(name);
        if (!type || !type->create) {
            Fault(object, origin, "there is no component type \"" + name + "\"");
            continue;
        }
        auto same = std::find_if(present.begin(), present.end(), [&](Component* c) { return c && &c->Type() == type; });
        Component& component = same == present.end() ? object.Add(*type) : **same;
        if (same != present.end()) *same = nullptr;
        if (const Json* enabled = entry.Find("enabled")) component.SetEnabled(enabled->Bool(true));
        jobs.push_back({&component, &entry, origin});
    }
}

void ObjectBuilder::ApplyChildren(const Json& json, GameObject& object, const Origin& origin) {
    const std::vector<GameObject*> present = object.Children();  // of the prefab
    std::vector<GameObject*> changed;
    for (const Json& entry : json.Items()) {
        const std::string& path = entry["name"].Text();
        GameObject* child = nullptr;
        if (path.find('/') != path.npos) child = object.Child(path);
        for (GameObject* candidate : present)
            if (!child && candidate->name == path && std::find(changed.begin(), changed.end(), candidate) == changed.end())
                child = candidate;
        if (!child) child = &GameObject::Create(path, &object);
        changed.push_back(child);
        Apply(entry, *child, origin);
    }
}

// --- fields ----------------------------------------------------------------------------------------------------------

float ObjectBuilder::ReadFields(std::chrono::steady_clock::time_point until) {
    constexpr std::size_t kBetweenLooks = 16;  // at the clock
    while (nextJob < jobs.size()) {
        Read(jobs[nextJob++]);
        if (nextJob % kBetweenLooks == 0 && std::chrono::steady_clock::now() >= until) break;
    }
    return jobs.empty() ? 1 : static_cast<float>(nextJob) / static_cast<float>(jobs.size());
}

void ObjectBuilder::Read(const Job& job) {
    reading = &job;
    Begin(*job.fields);
    Guard(*job.component, "Fields", [&] { job.component->Fields(*this); });
    ReportUnknown({"type", "as", "enabled"});
}

void ObjectBuilder::Problem(const std::string& text) {
    Fault(reading->component->object(), reading->origin, reading->component->Type().name + ": " + text);
}

GameObject* ObjectBuilder::FindGameObject(std::string_view path) const {
    if (path.starts_with('/')) return scene->Child(path.substr(1));
    GameObject* top = reading->origin.top;
    return path.empty() || path == "." ? top : top->Child(path);
}

// "Path#Type" names one component of the object, "Path#Type[1]" the second one of that type.
Object* ObjectBuilder::FindObject(const std::string& path, const RefKind& kind) {
    if (!scene && path.starts_with('/')) return nullptr;  // a prefab that is not read as part of a scene
    const std::size_t hash = path.find('#');
    const GameObject* object = FindGameObject(std::string_view(path).substr(0, hash));
    Object* found = nullptr;
    if (object && hash == path.npos && kind.category == RefKind::kGameObject) {
        found = const_cast<GameObject*>(object);
    } else if (object) {
        const std::size_t bracket = path.find('[', hash == path.npos ? path.size() : hash);
        const std::string type = hash == path.npos ? "" : path.substr(hash + 1, bracket - hash - 1);
        int skip = bracket == path.npos ? 0 : std::atoi(path.c_str() + bracket + 1);
        for (Component* component : object->Components())
            if (!found && (type.empty() ? kind.accepts(*component) : component->Type().name == type) && skip-- == 0)
                found = component;
    }
    if (found && kind.accepts(*found)) return found;
    Problem(Place(Format("\"{}\" is no {} of this scene or prefab", path, detail::TypeName(kind.typeName()))));
    return nullptr;
}

}  // namespace engine
