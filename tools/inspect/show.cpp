/*
 * Shows which file each value of a prefab or scene object comes from. The object is built in the
 * workshop world while the builder notes, for each object and component, the layers of JSON that
 * wrote it. The finished tree is then walked from the top and each node is looked up in those
 * notes by its address, so the notes fit only the objects of this one build.
 */
#include "tools/inspect/show.h"

#include <cstdio>
#include <limits>
#include <map>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/authored.h"
#include "engine/data/files.h"

using namespace engine;

namespace inspect {

namespace {

using Written = std::map<const Object*, std::vector<ObjectBuilder::Layer>>;

// Text is padded to 100 places so that the files line up; a longer text pushes its file to the
// right.
void Print(int depth, const std::string& text, const std::string& file) {
    std::printf("%-100s %s\n", (std::string(static_cast<std::size_t>(depth) * 2, ' ') + text).c_str(), file.c_str());
}

// Each value as the highest layer has it; what grows a list stands beside it.
void PrintMembers(const std::vector<ObjectBuilder::Layer>& layers, int depth) {
    // Layers are read from lowest to highest. If one sets speed to 2 and a later one to 3, only
    // the 3 stays, with the later file.
    std::vector<std::pair<std::string, const ObjectBuilder::Layer*>> last;
    for (const ObjectBuilder::Layer& layer : layers)
        for (const auto& [name, value] : layer.json->Members()) {
            // Components and children have layers of their own, which PrintObject prints.
            if (name == "components" || name == "children" || name == "type" || name == "as") continue;
            // Two objects under one name both stay, and so does each name that ends with "+".
            std::erase_if(last, [&](const auto& entry) {
                const Json& before = *entry.second->json->Find(entry.first);
                return entry.first == name && !name.ends_with('+') && !(before.IsObject() && value.IsObject());
            });
            last.emplace_back(name, &layer);
        }
    for (const auto& [name, layer] : last) Print(depth, name + " " + (*layer->json)[name].Write(), *layer->origin.file);
}

void PrintObject(const GameObject& object, const Written& written, int depth) {
    Print(depth, object.name, "");
    // An object without layers is printed by its name alone, whereas a component without them
    // makes at() throw below.
    if (const auto found = written.find(&object); found != written.end()) PrintMembers(found->second, depth + 1);
    for (const Component* component : object.Components()) {
        Print(depth + 1, "#" + component->Type().name, "");
        PrintMembers(written.at(component), depth + 2);
    }
    for (const GameObject* child : object.Children()) PrintObject(*child, written, depth + 1);
}

}  // namespace

int Show(const std::string& name) {
    Written written;
    GameObject& top = GameObject::Create("", &World::Workshop());
    // "DogRoom/Toys/Piano" gives the scene "DogRoom"; a name without a slash is taken whole.
    const std::string prefab = "prefabs/" + name + ".json", scene = name.substr(0, name.find('/'));
    // A prefab wins over a scene of the same name.
    if (std::filesystem::exists(ShippedFolder() / prefab)) {
        const Json json = ReadAuthored(prefab);
        ObjectBuilder builder(nullptr);
        builder.written = &written;
        PrintObject(builder.Build(json, top, prefab), written, 0);
        return 0;
    }
    if (!World::HasScene(scene)) {
        LogError("there is neither a prefab nor a scene named \"" + name + "\"");
        return 1;
    }
    const std::unique_ptr<SceneSource> source = OpenSceneFolder(scene, &written);
    source->Advance(top, std::numeric_limits<double>::infinity());
    // A bare scene name must not reach substr, which throws when it starts beyond the end.
    const GameObject* object = scene == name ? &top : top.Child(name.substr(scene.size() + 1));
    if (object)
        PrintObject(*object, written, 0);
    else
        LogError("the scene " + scene + " has no object \"" + name.substr(scene.size() + 1) + "\"");
    return object ? 0 : 1;
}

}  // namespace inspect
