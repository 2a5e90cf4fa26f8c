#pragma once
// Things that are loaded by name and shared: pictures, rigs, sounds, prefabs, data assets.
//
// An asset kind is a class with `static constexpr const char* kKind = "sprite";` and a loader registered once at
// start-up (Assets::AddLoader). Load answers the same object for the same name while it is held in the store; an
// unknown name is logged once as a content fault and gives none.

#include <string>
#include <string_view>

#include "engine/core/object.h"

namespace engine {

class Asset : public Object {
public:
    std::string name;
};

class Assets {
public:
    using Loader = Asset* (*)(std::string_view name);  // a new asset, or null when there is no such name

    static void AddLoader(std::string_view kind, Loader loader);

    template <class T>
    static Ref<T> Load(std::string_view name) {
        return Ref<T>(dynamic_cast<T*>(Find(T::kKind, name)));
    }
    template <class T>
    static bool Exists(std::string_view name) {
        return Find(T::kKind, name, false) != nullptr;
    }
    // Keeps an asset made by code under a name (until the app ends), so that Load finds it.
    static void Put(std::string_view kind, std::string_view name, Asset* asset);
    static void Clear();  // all assets go; called when the app ends

private:
    static Asset* Find(std::string_view kind, std::string_view name, bool logMissing = true);
};

}  // namespace engine
