/*
 * Keeps one store per asset kind, with the kind's loader and the assets it owns. A lookup asks the
 * loader when a name is not stored yet and remembers the outcome, found or not, until Put replaces
 * it or Clear empties the stores. Callers get plain pointers.
 */
#include "engine/core/asset.h"

#include <map>
#include <memory>

#include "engine/core/log.h"

namespace engine {

namespace {

struct Kind {
    Assets::Loader load = nullptr;
    std::map<std::string, std::unique_ptr<Asset>, std::less<>> assets;  // null: known to be missing
};

std::map<std::string, Kind, std::less<>>& Kinds() {
    // Never freed, so the stores can still be used while other statics are destroyed at exit.
    static auto& kinds = *new std::map<std::string, Kind, std::less<>>;
    return kinds;
}

Kind& KindOf(std::string_view name) {
    auto found = Kinds().find(name);
    if (found == Kinds().end()) found = Kinds().emplace(name, Kind()).first;
    return found->second;
}

}  // namespace

void Assets::AddLoader(std::string_view kind, Loader loader) {
    KindOf(kind).load = loader;
}

void Assets::Put(std::string_view kind, std::string_view name, Asset* asset) {
    asset->name = name;
    KindOf(kind).assets.insert_or_assign(std::string(name), std::unique_ptr<Asset>(asset));
}

void Assets::Clear() {
    // Loaders stay registered but remembered misses go too, so a later lookup asks the loader
    // again.
    for (auto& [name, kind] : Kinds()) kind.assets.clear();
}

Asset* Assets::Find(std::string_view kindName, std::string_view name, bool logMissing) {
    if (name.empty()) return nullptr;
    Kind& kind = KindOf(kindName);
    auto found = kind.assets.find(name);
    if (found == kind.assets.end()) {
        // Stays null when the kind has no loader or the loader throws; that is stored as a miss
        // like any other.
        std::unique_ptr<Asset> asset;
        try {
            if (kind.load) asset.reset(kind.load(name));
        } catch (...) {
            LogException(Format("{} \"{}\"", kindName, name));
        }
        if (asset) asset->name = name;
        found = kind.assets.insert_or_assign(std::string(name), std::move(asset)).first;  // loading may load others
    }
    if (!found->second && logMissing)
        LogOnce(LogLevel::Error,
                Format("there is no {} named \"{}\": nothing is shown or heard in its place", kindName, name));
    return found->second.get();
}

}  // namespace engine
