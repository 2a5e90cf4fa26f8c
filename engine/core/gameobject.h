#pragma once
// A node of the scene tree: name, place, activity, children and components.
//
// Places: local values are relative to the parent. Euler angles read back as they were written, wrapped to 0..360.
// Activity: an object is active in the hierarchy when it and all its ancestors are. Setting the state that it already
// has does nothing. Deactivating ends its routines and frame calls; tweens and subscriptions go on.
// Destruction: Destroy marks the object; it and its references stay usable until the end of the frame.

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/componenttype.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

class Component;

class GameObject final : public Object {
public:
    // --- making and removing -------------------------------------------------------------------------------------
    static GameObject& Create(std::string name, GameObject* parent = nullptr);
    // A copy of the object with its children, references inside it pointing to the copies. Keeps the template's own
    // activity flag, so that a copy of an inactive template can be filled before it is switched on. A position is one
    // in the world.
    GameObject& Clone(GameObject* parent = nullptr) const;
    GameObject& Clone(Vec3 position, Vec3 euler, GameObject* parent = nullptr) const;
    void Destroy();                             // at the end of this frame
    void DestroyNow();                          // inside this call
    bool IsDestroyed() const { return dying; }  // it or an ancestor is marked to go
    void Persist();                             // detaches it and keeps it over scene changes
    bool IsPersistent() const;

    // --- identity ------------------------------------------------------------------------------------------------
    std::string name;
    std::string tag;
    int layer = 0;             // for cameras and ray casts; names in engine/core/layers.h
    std::string Path() const;  // "/Room/Bed/Pillow", for logs

    // --- activity ------------------------------------------------------------------------------------------------
    bool IsActive() const { return active; }  // its own flag
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool value);

    // --- the tree ------------------------------------------------------------------------------------------------
    GameObject* Parent() const { return parent; }
    void SetParent(GameObject* newParent, bool keepWorldPose = true);
    const std::vector<GameObject*>& Children() const { return children; }
    GameObject* Child(std::string_view path) const;  // "Pillow/Button", null if there is none; inactive ones included
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // clamped
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    bool IsChildOf(const GameObject& ancestor) const;  // also true for the object itself
    // Grows on an object and all its ancestors when anything below is added, removed, moved in the tree or switched on
    // or off, components included.
    std::uint32_t TreeVersion() const { return treeVersion; }

    // --- place ---------------------------------------------------------------------------------------------------
    Vec3 LocalPosition() const { return localPosition; }
    Vec3 LocalEuler() const { return localEuler; }
    Vec3 LocalScale() const { return localScale; }
    void SetLocalPosition(Vec3 value);
    void SetLocalEuler(Vec3 degrees);
    void SetLocalRotation(const Quat& value);
    void SetLocalScale(Vec3 value);
    Vec3 Position() const;
    Vec3 Euler() const;
    Quat Rotation() const;
    Vec3 WorldScale() const;  // approximate under skewed parents
    void SetPosition(Vec3 value);
    void SetEuler(Vec3 degrees);
    void SetRotation(const Quat& value);
    const Mat4& LocalToWorld() const;  // cached until the object or an ancestor moves
    Mat4 WorldToLocal() const;         // an axis that is scaled to 0 stays 0
    Vec3 ToWorld(Vec3 localPoint) const;
    Vec3 ToLocal(Vec3 worldPoint) const;
    Vec3 DirectionToWorld(Vec3 localDirection) const;
    // Grows with every change of place of the object or an ancestor: cheap "has it moved?" for renderers and bodies.
    std::uint32_t PoseVersion() const;

    // --- components ----------------------------------------------------------------------------------------------
    template <class T>
    T& Add();
    Component& Add(const ComponentType& type);
    void Remove(Component& component);  // at the end of this frame, like Destroy
    // Another one in its place, while the object is put together: nobody refers to it or has called it yet.
    Component& Exchange(Component& component, const ComponentType& type);
    const std::vector<Component*>& Components() const { return components; }

    // The first component that is a T (a base class or interface will do), or null. Reads no further than needed.
    template <class T>
    T* Get() const;
    template <class T>  // throws MissingReference if there is none
    T& Need() const {
        return Existing(Get<T>());
    }
    template <class T>
    T* GetInChildren(bool includeInactive = false) const;  // itself first, then depth first
    template <class T>
    T* GetInParents(bool includeInactive = false) const;  // itself first, then upwards
    template <class T>
    std::vector<T*> GetAll() const;
    template <class T>
    std::vector<T*> GetAllInChildren(bool includeInactive = false) const;

private:
    friend struct Lifecycle;
    friend class Component;
    explicit GameObject(std::string name);
    ~GameObject() override;
    void UpdatePose() const;
    void PoseChanged();
    void TreeChanged();
    void MoveInto(const GameObject* newParent);

    GameObject* parent = nullptr;
    std::vector<GameObject*> children;
    std::vector<Component*> components;

    Vec3 localPosition{0}, localEuler{0}, localScale{1};
    Quat localRotation{1, 0, 0, 0};
    mutable Mat4 localToWorld{1};
    mutable bool poseDirty = true;
    mutable std::uint32_t poseVersion = 0;
    std::uint32_t treeVersion = 0;

    bool active = true, activeInHierarchy = false;
    bool markedDestroyed = false;  // itself
    bool dying = false;            // itself or an ancestor
    bool destroyed = false;        // its Destroyed callbacks have run
    bool persistent = false;
};

}  // namespace engine

#include "engine/core/component.h"

namespace engine {

template <class T>
T& GameObject::Add() {
    return static_cast<T&>(Add(TypeOf<T>()));
}

template <class T>
T* GameObject::Get() const {
    for (Component* component : components)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
T* GameObject::GetInChildren(bool includeInactive) const {
    if (!includeInactive && !activeInHierarchy) return nullptr;
    if (T* found = Get<T>()) return found;
    for (GameObject* child : children)
        if (T* found = child->GetInChildren<T>(includeInactive)) return found;
    return nullptr;
}

template <class T>
T* GameObject::GetInParents(bool includeInactive) const {
    for (const GameObject* object = this; object; object = object->parent)
        if (includeInactive || object->activeInHierarchy)
            if (T* found = object->Get<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> GameObject::GetAll() const {
    std::vector<T*> found;
    for (Component* component : components)
        if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
    return found;
}

template <class T>
std::vector<T*> GameObject::GetAllInChildren(bool includeInactive) const {
    if (!includeInactive && !activeInHierarchy) return {};
    std::vector<T*> found = GetAll<T>();
    for (GameObject* child : children)
        for (T* match : child->GetAllInChildren<T>(includeInactive)) found.push_back(match);
    return found;
}

template <class T>
T* Component::Get() const {
    return owner->Get<T>();
}
template <class T>
T& Component::Need() const {
    return owner->Need<T>();
}
template <class T>
T* Component::GetInChildren(bool includeInactive) const {
    return owner->GetInChildren<T>(includeInactive);
}
template <class T>
T* Component::GetInParents(bool includeInactive) const {
    return owner->GetInParents<T>(includeInactive);
}

}  // namespace engine
