#pragma once
// Reads authored JSON (content/SCENES.md) into objects. Faults are logged with file, object and field.

#include <chrono>
#include <map>
#include <string>
#include <vector>

#include "engine/core/world.h"
#include "engine/data/jsonreader.h"

namespace engine {

void RegisterAuthoredContent();  // scenes, prefabs and data assets out of the shipped folder; called when an app starts

// With one object for each word of an "each". Throws when the file is missing or no JSON object.
Json ReadAuthored(const std::string& file);

class AuthoredReader : public JsonReader {
public:
    AuthoredReader() : JsonReader(true) {}
    std::string where;  // file and object

protected:
    void Problem(const std::string& text) override;
};

// Makes objects first and reads the fields of their components afterwards, when all that they refer to exists.
class ObjectBuilder final : JsonReader {
public:
    // `scene` is the parent of the objects that "/" paths begin with; null within a prefab.
    explicit ObjectBuilder(GameObject* scene) : JsonReader(true), scene(scene) {}

    // `json` must live until the fields are read.
    GameObject& Build(const Json& json, GameObject& parent, const std::string& file);
    // Goes on with the fields until the moment given; the finished share.
    float ReadFields(std::chrono::steady_clock::time_point until);

    struct Origin {
        const std::string* file;
        GameObject* top;  // where relative paths begin
    };
    // What a file says about an object or component, over what others said before.
    struct Layer {
        const Json* json;
        Origin origin;
        int below = -1;  // index of the next lower layer; -1: none
    };
    // For tools, which set it before they build: who wrote what of each object and component, the lowest layer first.
    std::map<const engine::Object*, std::vector<Layer>>* written = nullptr;

private:
    struct Job {
        Component* component;
        int layer;  // the highest
    };

    using Kinds = std::map<std::string, std::string>;  // component type of a prefab -> the kind of it that is wanted

    void Apply(const Json& json, GameObject& object, const Origin& origin, Kinds kinds = {});
    void ApplyMember(const std::string& name, const Json& value, GameObject& object, const Origin& origin,
                     const Kinds& kinds);
    void ApplyComponents(const Json& json, GameObject& object, const Origin& origin, const Kinds& kinds);
    std::vector<Component*>::iterator Exchange(const std::string& plain, const ComponentType& kind, GameObject& object,
                                               std::vector<Component*>& present);
    void AddLayer(Component& component, bool isNew, Layer layer);
    void ApplyChildren(const Json& json, GameObject& object, const Origin& origin);
    void Read(const Job& job);
    const Origin& OriginOfValue() const;
    void Problem(const std::string& text) override;
    Object* FindObject(const std::string& path, const RefKind& kind) override;
    GameObject* FindGameObject(std::string_view path) const;
    static void Fault(const GameObject& object, const Origin& origin, const std::string& text);

    GameObject* scene;
    std::vector<Layer> layers;
    std::vector<Job> jobs;
    std::size_t nextJob = 0;
    const Job* reading = nullptr;
    std::vector<std::string_view> prefabs;  // that are being put together, each inside the one before
};

// The parts of a scene, put together below any object. For tools also who wrote what, see ObjectBuilder.
std::unique_ptr<SceneSource> OpenSceneFolder(
    const std::string& name, std::map<const Object*, std::vector<ObjectBuilder::Layer>>* written = nullptr);

}  // namespace engine
