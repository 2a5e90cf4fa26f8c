/*
 * Turns the JSON of scenes and prefabs into game objects in two passes. `Build` starts the first:
 * `Apply` lays down a prefab's text, then the members of the entry that uses it, and comes back
 * for each child. Component fields wait: `AddLayer` notes a job for each component and chains the
 * entries that describe it. `ReadFields` then works through the jobs in slices, when references
 * can also find objects that come later in the text. Layers point into the JSON and at the file
 * names, so both must outlive the second pass.
 */
#include <algorithm>
#include <cctype>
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
// A map keeps its entries in place when others are added, so the text and file name that layers
// point at stay valid.
AppStatic<std::map<std::string, PrefabText, std::less<>>> prefabTexts;

// The text is read before anything is inserted: a read that throws leaves no entry, and the next
// use tries again.
const PrefabText& PrefabNamed(const std::string& name) {
    auto found = prefabTexts->find(name);
    if (found == prefabTexts->end()) {
        const std::string file = "prefabs/" + name + ".json";
        found = prefabTexts->emplace(name, PrefabText{file, ReadAuthored(file)}).first;
    }
    return found->second;
}

// Of an object itself. None when there is no property of that name, false when it cannot have that value.
std::optional<bool> SetProperty(GameObject& object, const std::string& name, const Json& value) {
    if (name == "active") {
        if (value.IsBool()) object.SetActive(value.Bool());
        return value.IsBool();
    }
    if (name == "layer") {
        const bool isKnown = value.IsText() && IsKnownLayer(value.Text());
        if (isKnown) object.layer = LayerIndex(value.Text());
        return isKnown;
    }
    if (name == "tag") {
        const bool isKnown = value.IsText() && IsKnownTag(value.Text());
        if (isKnown) object.tag = value.Text();
        return isKnown;
    }
    struct Place {
        const char* name;
        Vec3 (GameObject::*get)() const;
        void (GameObject::*set)(Vec3);
    };
    static constexpr Place kPlaces[] = {{"position", &GameObject::LocalPosition, &GameObject::SetLocalPosition},
                                        {"rotation", &GameObject::LocalEuler, &GameObject::SetLocalEuler},
                                        {"scale", &GameObject::LocalScale, &GameObject::SetLocalScale}};
    for (const Place& place : kPlaces) {
        if (name != place.name) continue;
        // Starts as the present value and goes back to the object only if `ReadVector` took the
        // JSON for a vector.
        Vec3 vector = (object.*place.get)();
        const bool fits = ReadVector(value, vector);
        if (fits) (object.*place.set)(vector);
        return fits;
    }
    return std::nullopt;
}

// One letter too many, too few, wrong, or two exchanged. Numbers are meant: "Star2" is not "Star1".
bool IsSlipOf(std::string_view name, std::string_view meant) {
    constexpr std::size_t kShort = 4;  // letters: "Film" and "Fill" are two words
    if (std::min(name.size(), meant.size()) <= kShort) return false;
    // What the names share at both ends is cut off, and the rest decides. "Tabel" and "Table"
    // leave "el" and "le", two letters exchanged; "Tables" and "Table" leave "s" and nothing.
    // Equal names leave nothing on either side, which is no slip.
    while (!name.empty() && !meant.empty() && name.front() == meant.front())
        name.remove_prefix(1), meant.remove_prefix(1);
    while (!name.empty() && !meant.empty() && name.back() == meant.back())
        name.remove_suffix(1), meant.remove_suffix(1);
    // `isalpha` is undefined for negative values other than EOF, hence the unsigned parameter.
    const auto isLetter = [](unsigned char c) { return std::isalpha(c) != 0; };
    if (!std::ranges::all_of(name, isLetter) || !std::ranges::all_of(meant, isLetter)) return false;
    return std::max(name.size(), meant.size()) == 1 ||
           (name.size() == 2 && meant.size() == 2 && name[0] == meant[1] && name[1] == meant[0]);
}

}  // namespace

void AuthoredReader::Problem(const std::string& text) {
    LogError(where + ": " + text);
}

void ObjectBuilder::Fault(const GameObject& object, const Origin& origin, const std::string& text) {
    // A prefab's fault is one fault, however many instances there are and whatever they are called.
    const GameObject* outside = origin.file->starts_with("prefabs/") ? origin.top : origin.top->Parent();
    // `object` must be `outside` or lie below it, as its path is cut by the length of the other's.
    const std::string path = object.Path().substr(outside->Path().size());
    LogOnce(LogLevel::Error, *origin.file + ": " + (path.empty() ? "/" : path) + ": " + text);
}

// --- objects ---------------------------------------------------------------------------------------------------------

GameObject& ObjectBuilder::Build(const Json& json, GameObject& parent, const std::string& file) {
    GameObject& object = GameObject::Create(json["name"].Text(), &parent);
    Apply(json, object, {&file, &object});
    return object;
}

// `kinds` maps a type that a prefab names to the one made in its place. It is a copy for this
// object, and `emplace` keeps what is there, so outer entries win: if the instance says "Door" as
// "IronDoor" and a prefab further in says "Door" as "WoodDoor", an IronDoor is made.
void ObjectBuilder::Apply(const Json& json, GameObject& object, const Origin& origin, Kinds kinds) {
    for (const Json& entry : json["components"].Items())
        if (const std::string& kind = entry["as"].Text(); !kind.empty()) kinds.emplace(entry["type"].Text(), kind);
    if (const std::string& prefab = json["prefab"].Text(); !prefab.empty()) {
        // `prefabs` holds the chain that is open now, not all that were used, so one prefab may
        // appear twice side by side.
        const std::size_t depth = prefabs.size();
        // An exception from the prefab ends here: the object stays, and its own members are still
        // applied below.
        try {
            if (std::find(prefabs.begin(), prefabs.end(), prefab) != prefabs.end())
                throw std::runtime_error("the prefab \"" + prefab + "\" contains itself");
            const PrefabText& text = PrefabNamed(prefab);
            prefabs.push_back(prefab);
            Apply(text.json, object, {&text.file, &object}, kinds);
        } catch (...) {
            LogException(*origin.file + ": " + object.Path());
        }
        prefabs.resize(depth);
    }
    // The prefab's `Apply` has already run, so an object's list goes from the lowest layer to the
    // highest.
    if (written) (*written)[&object].push_back({&json, origin});
    for (const auto& [name, value] : json.Members()) ApplyMember(name, value, object, origin, kinds);
}

// "prefab" is passed over here because `Apply` has dealt with it before any member, which lets the
// members override it.
void ObjectBuilder::ApplyMember(const std::string& name, const Json& value, GameObject& object, const Origin& origin,
                                const Kinds& kinds) {
    // "Room/Lamp" gives "Lamp". Without a slash `rfind` gives npos, which plus one is 0, so the
    // whole text is kept.
    if (name == "name")
        object.name = value.Text().substr(value.Text().rfind('/') + 1);
    else if (name == "components")
        ApplyComponents(value, object, origin, kinds);
    else if (name == "children")
        ApplyChildren(value, object, origin);
    else if (name == "prefab" || name == "parent")
        return;
    else if (const auto fits = SetProperty(object, name, value); !fits)
        Fault(object, origin, "objects have no \"" + name + "\"");
    else if (!*fits)
        Fault(object, origin, Format("\"{}\" cannot be {}", name, value.Write()));
}

void ObjectBuilder::ApplyComponents(const Json& json, GameObject& object, const Origin& origin, const Kinds& kinds) {
    std::vector<Component*> present = object.Components();  // of the prefab, each changed at most once
    for (const Json& entry : json.Items()) {
        const auto kind = kinds.find(entry["type"].Text());
        const std::string& name = kind == kinds.end() ? entry["type"].Text() : kind->second;
        const ComponentType* type = FindType(name);
        // A type without `create` is refused like an unknown one; the entries after it still
        // count.
        if (!type || !type->create) {
            Fault(object, origin, "there is no component type \"" + name + "\"");
            continue;
        }
        // Looks for exactly this type among those not yet changed. With two Lights in the prefab,
        // the first Light entry changes the first, the second the other, and a third adds one.
        auto same = std::find_if(present.begin(), present.end(), [&](Component* c) { return c && &c->Type() == type; });
        if (same == present.end() && entry.Find("as")) same = Exchange(entry["type"].Text(), *type, object, present);
        Component& component = same == present.end() ? object.Add(*type) : **same;
        AddLayer(component, same == present.end(), {&entry, origin});
        // Takes the component out of the search. `component` refers to what the slot pointed at,
        // not to the slot, so it stays valid.
        if (same != present.end()) *same = nullptr;
        // Applied now and not with the fields, which is why `Read` has to list the name as known.
        const Json* enabled = entry.Find("enabled");
        if (enabled && enabled->IsBool())
            component.SetEnabled(enabled->Bool());
        else if (enabled)
            Fault(object, origin, Format("{}: enabled cannot be {}", name, enabled->Write()));
    }
}

// The prefab's object was made already: a child that is named by its path.
std::vector<Component*>::iterator ObjectBuilder::Exchange(const std::string& plain, const ComponentType& kind,
                                                          GameObject& object, std::vector<Component*>& present) {
    // An unknown plain type is null and matches no component; the caller then gets the end and
    // adds a new one.
    const ComponentType* type = FindType(plain);
    const auto found =
        std::find_if(present.begin(), present.end(), [&](Component* c) { return c && &c->Type() == type; });
    if (found == present.end()) return found;
    // After the exchange only the address is used, to find the jobs that still point at the old
    // component.
    Component* const before = *found;
    std::vector<Layer> layersBefore;
    // The component is the key, so its layers are taken out and filed again under the new one.
    if (written) layersBefore = std::move(written->extract(before).mapped());
    *found = &object.Exchange(*before, kind);
    if (written) (*written)[*found] = std::move(layersBefore);
    for (Job& job : jobs)
        if (job.component == before) job.component = *found;
    return found;
}

// A component that is not new must already have a job of this builder, as its layers hang on that
// job.
void ObjectBuilder::AddLayer(Component& component, bool isNew, Layer layer) {
    if (written) (*written)[&component].push_back(layer);
    const int index = static_cast<int>(layers.size());
    if (isNew) {
        jobs.push_back({&component, index});
    } else {  // of this prefab, so it is not far back
        const auto job =
            std::find_if(jobs.rbegin(), jobs.rend(), [&](const Job& j) { return j.component == &component; });
        // The job points at the highest layer, and each layer at the one below. If the prefab's
        // entry is layer 0 and the instance's is 1, the job goes from 0 to 1 and the new layer
        // gets 0 as `below`.
        layer.below = std::exchange(job->layer, index);
    }
    layers.push_back(layer);
}

void ObjectBuilder::ApplyChildren(const Json& json, GameObject& object, const Origin& origin) {
    // A copy made before the loop, so a child created here is not taken for the one a later entry
    // of the same name means.
    const std::vector<GameObject*> present = object.Children();  // of the prefab
    // Keeps plain names from matching a child twice: two "Coin" entries change two children of
    // that name, in order.
    std::vector<GameObject*> changed;
    for (const Json& entry : json.Items()) {
        const std::string& path = entry["name"].Text();
        GameObject* child = nullptr;
        // A path can reach a deeper child, which is not in `present`.
        if (path.find('/') != path.npos) child = object.Child(path);
        for (GameObject* candidate : present)
            if (!child && candidate->name == path &&
                std::find(changed.begin(), changed.end(), candidate) == changed.end())
                child = candidate;
        // A new one has something in it, or marks a place.
        const bool isNew =
            entry.Find("prefab") || entry.Find("components") || entry.Find("children") || entry.Find("position");
        if (!child)
            for (const GameObject* other : present)
                if (IsSlipOf(path, other->name))
                    Fault(object, origin, Format("is the child \"{}\" new, or \"{}\" misspelt?", path, other->name));
        // An object without earlier children accepts an entry with just a name and a scale;
        // otherwise that is reported.
        if (!child && !present.empty() && (!isNew || path.find('/') != path.npos))
            Fault(object, origin, "there is no child \"" + path + "\" to change");
        // Made even after the faults above. A path used as the name is shortened when `Apply`
        // comes to "name".
        if (!child) child = &GameObject::Create(path, &object);
        changed.push_back(child);
        // The origin is handed on: the same file describes the child, and its paths start from the
        // same top.
        Apply(entry, *child, origin);
    }
}

// --- fields ----------------------------------------------------------------------------------------------------------

float ObjectBuilder::ReadFields(std::chrono::steady_clock::time_point until) {
    // A call stops early only when `nextJob` is a multiple of this, so it can overrun `until` by
    // some jobs but always advances. With 40 jobs and no time left, three calls return 0.4, 0.8
    // and 1.
    constexpr std::size_t kBetweenLooks = 16;  // at the clock
    while (nextJob < jobs.size()) {
        // `Read` keeps a pointer to the job, so `jobs` must not grow before it returns.
        Read(jobs[nextJob++]);
        if (nextJob % kBetweenLooks == 0 && std::chrono::steady_clock::now() >= until) break;
    }
    return jobs.empty() ? 1 : static_cast<float>(nextJob) / static_cast<float>(jobs.size());
}

void ObjectBuilder::Read(const Job& job) {
    reading = &job;
    Begin(*layers[static_cast<std::size_t>(job.layer)].json);
    // Goes from the highest layer down; a negative index ends the chain.
    for (int layer = layers[static_cast<std::size_t>(job.layer)].below; layer >= 0;
         layer = layers[static_cast<std::size_t>(layer)].below)
        AddBelow(*layers[static_cast<std::size_t>(layer)].json);
    Guard(*job.component, "Fields", [&] { job.component->Fields(*this); });
    // Comes after `Fields`, when the names asked for are known. `ApplyComponents` has used the
    // three given here.
    ReportUnknown({"type", "as", "enabled"});
}

// Of the file that wrote the value that is read now.
const ObjectBuilder::Origin& ObjectBuilder::OriginOfValue() const {
    const Layer* layer = &layers[static_cast<std::size_t>(reading->layer)];
    // 0 is the job's own layer. For an instance's entry over its prefab's, 1 takes one step and
    // gives the prefab's origin.
    for (int down = LayerOfValue(); down > 0; --down) layer = &layers[static_cast<std::size_t>(layer->below)];
    return layer->origin;
}

void ObjectBuilder::Problem(const std::string& text) {
    Fault(reading->component->object(), OriginOfValue(), reading->component->Type().name + ": " + text);
}

GameObject* ObjectBuilder::FindGameObject(std::string_view path) const {
    // Needs a scene, which `FindObject` checks first. Other paths start at the top of the file
    // that wrote the value, so "." in a prefab is the instance's root.
    if (path.starts_with('/')) return scene->Child(path.substr(1));
    GameObject* top = OriginOfValue().top;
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
        // "Lamp#Light[1]" has its hash at 4 and its bracket at 10, which gives the type "Light"
        // and a `skip` of 1. Without a hash the type is empty and the first component that the
        // reference accepts is taken.
        const std::size_t bracket = path.find('[', hash == path.npos ? path.size() : hash);
        const std::string type = hash == path.npos ? "" : path.substr(hash + 1, bracket - hash - 1);
        int skip = bracket == path.npos ? 0 : std::atoi(path.c_str() + bracket + 1);
        // Only matching components count `skip` down: from 1, the first match makes it 0 and the
        // second is found.
        for (Component* component : object->Components())
            if (!found && (type.empty() ? kind.accepts(*component) : component->Type().name == type) && skip-- == 0)
                found = component;
    }
    // A component picked by its type name has not yet been checked against the kind of the
    // reference.
    if (found && kind.accepts(*found)) return found;
    Problem(Place(Format("\"{}\" is no {} of this scene or prefab", path, detail::TypeName(kind.typeName()))));
    return nullptr;
}

}  // namespace engine
