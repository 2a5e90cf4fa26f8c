#pragma once
// A template for objects: content/prefabs/room/Coin.json, loaded as Assets::Load<Prefab>("room/Coin").
//
// Created and Enabled run inside Instantiate when the parent is active; fields written right after it are seen by
// Started. An object whose own activity flag is off in the file can be filled before it is switched on.

#include <string>

#include "engine/core/asset.h"
#include "engine/core/math.h"

namespace engine {

class GameObject;

class Prefab : public Asset {
public:
    static constexpr const char* kKind = "prefab";

    GameObject& Instantiate(GameObject* parent = nullptr) const;  // at the template's own place below the parent
    GameObject& Instantiate(Vec3 position, Vec3 euler, GameObject* parent = nullptr) const;  // at a place in the world

private:
    friend class PrefabLoader;
    // The template itself: complete, never active, copied for each instance.
    Ref<GameObject> original;
};

}  // namespace engine
