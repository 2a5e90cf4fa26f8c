/*
 * Turns the JSON files of the shipped folder into scenes, prefabs and data assets. A scene is read
 * in slices: first the objects of each file, then the parents that lie in other files, and last
 * the component fields, which may refer to any of those objects. Prefabs and data assets are read
 * in one go. RegisterAuthoredContent hands the entry points to World and Assets and has to run
 * before the first load; data types must be added before an asset of that type is loaded.
 */
#include "engine/data/authored.h"

#include <algorithm>
#include <filesystem>
#include <list>
#include <map>

#include "engine/core/log.h"
#include "engine/data/dataasset.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

// --- scenes ----------------------------------------------------------------------------------------------------------

class SceneFolder final : public SceneSource {
public:
    using Written = std::map<const Object*, std::vector<ObjectBuilder::Layer>>;

    SceneFolder(const std::string& name, Written* written) : written(written) {
        for (const auto& entry : std::filesystem::directory_iterator(ShippedFolder() / "scenes" / name))
            if (entry.path().extension() == ".json")
                files.push_back("scenes/" + name + "/" + entry.path().filename().string());
        // A directory is listed in no particular order; sorting makes the objects come out in the
        // same order everywhere.
        std::sort(files.begin(), files.end());
    }

    float Advance(GameObject& parent, double seconds) override {
        // A limit of 0.004 becomes 4000 microseconds. Long or infinite times must not reach the
        // cast, since they would not fit into an int.
        const auto until = seconds < 1000 ? Clock::now() + std::chrono::microseconds(static_cast<int>(seconds * 1e6))
                                          : Clock::time_point::max();
        if (!builder) {
            builder = std::make_unique<ObjectBuilder>(&parent);
            builder->written = written;
        }
        // The clock is asked only after a file, so each call gets at least one done, however short
        // its time. Hang has to wait for the last file.
        while (parts.size() < files.size()) {
            ReadPart(parent);
            if (parts.size() == files.size()) Hang(parent);
            if (Clock::now() >= until) return kShareOfObjects * Share(parts.size(), files.size());
        }
        // With half of the fields read this gives about 0.3 + 0.7 * 0.5 = 0.65.
        return kShareOfObjects + (1 - kShareOfObjects) * builder->ReadFields(until);
    }

private:
    static constexpr float kShareOfObjects = 0.3f;  // of the time, about
    static float Share(std::size_t done, std::size_t all) { return static_cast<float>(done) / static_cast<float>(all); }

    void ReadPart(GameObject& parent) {
        const std::string& file = files[parts.size()];
        const Json& part = parts.emplace_back(ReadAuthored(file));
        for (const Json& object : part["objects"].Items()) {
            GameObject& built = builder->Build(object, parent, file);
            // The parent may be in a file that is not read yet, so the object is built directly
            // below the scene's parent for now and moved by Hang.
            if (const std::string& path = object["parent"].Text(); !path.empty()) hanging.emplace_back(&built, path);
        }
    }

    // Below objects of other parts, now that all are there.
    void Hang(GameObject& parent) {
        for (const auto& [object, path] : hanging) {
            GameObject* other = parent.Child(path.starts_with('/') ? path.substr(1) : path);
            // The second check prevents a ring, in which an object would hang below its own
            // descendant. An object that fails either check stays where it was built.
            if (other && !other->IsChildOf(*object))
                object->SetParent(other, false);
            else
                LogError(Format("{}: the parent \"{}\" of {} does not exist", files.front(), path, object->name));
        }
    }

    Written* written;
    // Filled by the constructor and unchanged afterwards, because an ObjectBuilder::Origin holds
    // only a pointer to the file name.
    std::vector<std::string> files;
    std::list<Json> parts;  // stay in place: the builder reads them later
    std::vector<std::pair<GameObject*, std::string>> hanging;
    std::unique_ptr<ObjectBuilder> builder;
};

bool SceneExists(std::string_view name) {
    std::error_code error;
    // An empty name would find the "scenes" folder itself. The error code keeps a failing lookup
    // from throwing: it counts as no scene.
    return !name.empty() && std::filesystem::is_directory(ShippedFolder() / "scenes" / name, error);
}

// --- data assets -----------------------------------------------------------------------------------------------------

std::map<std::string, DataAsset* (*)(), std::less<>>& DataTypes() {
    static std::map<std::string, DataAsset* (*)(), std::less<>> types;
    return types;
}

Asset* LoadData(std::string_view name) {
    const std::string file = "data/" + std::string(name) + ".json";
    if (!std::filesystem::exists(ShippedFolder() / file)) return nullptr;
    const Json json = ReadAuthored(file);
    const auto type = DataTypes().find(json["type"].Text());
    if (type == DataTypes().end()) throw std::runtime_error("there is no data type \"" + json["type"].Text() + "\"");
    std::unique_ptr<DataAsset> asset(type->second());
    // Owned here until the end, so the asset is freed when reading its fields throws.
    AuthoredReader reader;
    reader.where = file;
    reader.Begin(json);
    asset->Fields(reader);
    // "type" was used above to choose the class and is not one of its fields, so it is named here
    // to keep it from being reported.
    reader.ReportUnknown({"type"});
    return asset.release();
}

}  // namespace

void AddDataType(std::string_view typeName, DataAsset* (*make)()) {
    // Adding the same name again replaces the earlier maker.
    DataTypes()[std::string(typeName)] = make;
}

// --- prefabs ---------------------------------------------------------------------------------------------------------

class PrefabLoader {
public:
    static Asset* Load(std::string_view name) {
        const std::string file = "prefabs/" + std::string(name) + ".json";
        if (!std::filesystem::exists(ShippedFolder() / file)) return nullptr;
        const Json json = ReadAuthored(file);
        auto prefab = std::make_unique<Prefab>();
        ObjectBuilder builder(nullptr);
        // The original stays below the inactive workshop, as the pattern that Instantiate clones.
        // The builder still needs json for the fields, so both steps are done before this function
        // returns.
        prefab->original = &builder.Build(json, World::Workshop(), file);
        builder.ReadFields(Clock::time_point::max());
        return prefab.release();
    }
};

GameObject& Prefab::Instantiate(GameObject* parent) const {
    return original->Clone(parent);
}

GameObject& Prefab::Instantiate(Vec3 position, Vec3 euler, GameObject* parent) const {
    return original->Clone(position, euler, parent);
}

std::unique_ptr<SceneSource> OpenSceneFolder(const std::string& name, SceneFolder::Written* written) {
    return std::make_unique<SceneFolder>(name, written);
}

void RegisterAuthoredContent() {
    // The lambda gives OpenSceneFolder the signature World expects: a plain function pointer
    // cannot carry its default argument.
    World::SetSceneSource(
        [](std::string_view name) -> std::unique_ptr<SceneSource> { return OpenSceneFolder(std::string(name)); },
        SceneExists);
    Assets::AddLoader(Prefab::kKind, PrefabLoader::Load);
    Assets::AddLoader(DataAsset::kKind, LoadData);
}

}  // namespace engine
