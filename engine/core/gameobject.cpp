/*
 * Implements the nodes of the scene tree. Changes to the tree and to activity are handed to
 * Lifecycle, with Refresh called after the links or the flag have changed. A place is stored as
 * local position, rotation and scale; the setters only mark the matrices of the object and those
 * below it as dirty, and the next read rebuilds them from the topmost dirty ancestor down. World
 * values are derived through the parent on each call.
 */
#include "engine/core/gameobject.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/matrix.hpp>

#include "engine/core/lifecycle.h"

namespace engine {

GameObject::GameObject(std::string name) : name(std::move(name)) {}
GameObject::~GameObject() = default;

// --- making and removing ---------------------------------------------------------------------------------------------

GameObject& GameObject::Create(std::string name, GameObject* parent) {
    GameObject* object = Lifecycle::NewDetached(std::move(name));
    Lifecycle::Link(*object, parent);
    // Comes after Link because activity in the hierarchy depends on the ancestors.
    Lifecycle::Refresh(*object);
    return *object;
}

void GameObject::Destroy() {
    Lifecycle::Mark(*this);
}

void GameObject::DestroyNow() {
    Lifecycle::Destroy({this});
}

void GameObject::Persist() {
    SetParent(nullptr);
    persistent = true;
}

bool GameObject::IsPersistent() const {
    // Only the flag of the root counts. A persistent object that is later put below a parent
    // follows that parent's root.
    return parent ? parent->IsPersistent() : persistent;
}

std::string GameObject::Path() const {
    return (parent ? parent->Path() : std::string()) + "/" + name;
}

// --- activity and tree -----------------------------------------------------------------------------------------------

void GameObject::SetActive(bool value) {
    if (active == value) return;
    active = value;
    TreeChanged();
    Lifecycle::Refresh(*this);
}

void GameObject::SetParent(GameObject* newParent, bool keepWorldPose) {
    if (newParent == parent || Lifecycle::IsGone(*this)) return;
    // An object below itself would close a ring, and the walks along parent would never end.
    // Callers must rule this out, since the assert is gone in builds with NDEBUG.
    assert(!newParent || !newParent->IsChildOf(*this));
    // Has to run while the old parent is still linked, because it reads the present world pose
    // through it. Without it the local values stay and the object jumps along with its new parent.
    if (keepWorldPose) MoveInto(newParent);
    Lifecycle::Unlink(*this);
    Lifecycle::Link(*this, newParent);
    Lifecycle::Refresh(*this);
}

// Local values that mean the same place below another parent. What need not change keeps its exact value.
void GameObject::MoveInto(const GameObject* newParent) {
    const Quat identity(1, 0, 0, 0);
    const Quat oldFrame = parent ? parent->Rotation() : identity, frame = newParent ? newParent->Rotation() : identity;
    const Vec3 oldScale = parent ? parent->WorldScale() : Vec3(1),
               scale = newParent ? newParent->WorldScale() : Vec3(1);
    // The present pose as seen from the new parent: an object at world x 5 gets local x 2 below an
    // unturned, unscaled parent at x 3.
    const Mat4 place = newParent ? newParent->WorldToLocal() * LocalToWorld() : LocalToWorld();
    const Quat rotation = glm::inverse(frame) * Rotation();

    localPosition = Vec3(place[3]);
    // Between parents that are turned alike the angles are left alone; a trip through the
    // quaternion could return others for the same rotation.
    if (frame != oldFrame) {
        localRotation = rotation;
        localEuler = ToEuler(rotation);
    }
    if (frame != oldFrame || scale != oldScale) {
        // Uses the localRotation just set above. With the turn undone, the scale stands on the
        // diagonal; skew lies beside it and is dropped. An object of scale 2 moved from the root
        // below a parent of scale 4 gets 0.5.
        const glm::mat3 unturned = glm::mat3_cast(glm::inverse(localRotation)) * glm::mat3(place);
        localScale = {unturned[0][0], unturned[1][1], unturned[2][2]};
    }
}

GameObject* GameObject::Child(std::string_view path) const {
    return Lifecycle::Find(children, path);
}

int GameObject::SiblingIndex() const {
    const std::vector<GameObject*>& siblings = Lifecycle::SiblingsOf(*this);
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void GameObject::SetSiblingIndex(int index) {
    if (Lifecycle::IsGone(*this)) return;
    std::vector<GameObject*>& siblings = Lifecycle::SiblingsOf(*this);
    const int from = SiblingIndex(), to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;
    siblings.erase(siblings.begin() + from);
    // The index counts in the list without the object: in A B C D, moving A to 2 gives B C A D.
    siblings.insert(siblings.begin() + to, this);
    TreeChanged();
}

bool GameObject::IsChildOf(const GameObject& ancestor) const {
    for (const GameObject* object = this; object; object = object->parent)
        if (object == &ancestor) return true;
    return false;
}

void GameObject::TreeChanged() {
    for (GameObject* object = this; object; object = object->parent) ++object->treeVersion;
}

// --- place -----------------------------------------------------------------------------------------------------------

void GameObject::SetLocalPosition(Vec3 value) {
    if (value == localPosition) return;
    localPosition = value;
    PoseChanged();
}

void GameObject::SetLocalEuler(Vec3 degrees) {
    // Wrapped before the comparison, so that 370 degrees on an object at 10 counts as no change.
    degrees = {WrapAngle(degrees.x), WrapAngle(degrees.y), WrapAngle(degrees.z)};
    if (degrees == localEuler) return;
    // The angles are stored as given, not derived from the quaternion, so they read back as
    // written. SetLocalRotation goes the other way and has to derive them.
    localEuler = degrees;
    localRotation = FromEuler(degrees);
    PoseChanged();
}

void GameObject::SetLocalRotation(const Quat& value) {
    if (value == localRotation) return;
    // Products of rotations drift away from unit length through rounding, and the matrix would
    // take that up as scale.
    localRotation = glm::normalize(value);
    localEuler = ToEuler(localRotation);
    PoseChanged();
}

void GameObject::SetLocalScale(Vec3 value) {
    if (value == localScale) return;
    localScale = value;
    PoseChanged();
}

Vec3 GameObject::Position() const {
    return parent ? Vec3(LocalToWorld()[3]) : localPosition;
}

Quat GameObject::Rotation() const {
    return parent ? parent->Rotation() * localRotation : localRotation;
}

Vec3 GameObject::Euler() const {
    // Below an unturned parent local and world angles are the same, so the stored ones are
    // returned. Otherwise they come from the quaternion and may be another triple for the same
    // rotation. SetEuler makes the same distinction.
    return !parent || parent->Rotation() == Quat(1, 0, 0, 0) ? localEuler : ToEuler(Rotation());
}

Vec3 GameObject::WorldScale() const {
    if (!parent) return localScale;
    // The world rotation is taken out of the matrix, which leaves the scale on the diagonal, as in
    // MoveInto.
    const glm::mat3 scale = glm::mat3_cast(glm::inverse(Rotation())) * glm::mat3(LocalToWorld());
    return {scale[0][0], scale[1][1], scale[2][2]};
}

void GameObject::SetPosition(Vec3 value) {
    SetLocalPosition(parent ? parent->ToLocal(value) : value);
}

void GameObject::SetEuler(Vec3 degrees) {
    if (!parent || parent->Rotation() == Quat(1, 0, 0, 0))
        SetLocalEuler(degrees);
    else
        SetRotation(FromEuler(degrees));
}

void GameObject::SetRotation(const Quat& value) {
    // The world rotation is the parent's times the local one, so the local one is the parent's
    // inverse times the world one.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * value : value);
}

// A matrix is dirty only together with all those below it, so marking can stop at the first dirty one.
void GameObject::PoseChanged() {
    if (poseDirty) return;
    // Several moves between two reads cost one walk down the tree and one rebuild.
    poseDirty = true;
    for (GameObject* child : children) child->PoseChanged();
}

void GameObject::UpdatePose() const {
    if (!poseDirty) return;
    const glm::mat3 turned = glm::mat3_cast(localRotation);
    // Scaling the columns of the rotation means scale first, then turn, then move.
    const Mat4 local(Vec4(turned[0] * localScale.x, 0), Vec4(turned[1] * localScale.y, 0),
                     Vec4(turned[2] * localScale.z, 0), Vec4(localPosition, 1));
    // Asking the parent brings it up to date first. So no clean matrix ends up below a dirty one,
    // which PoseChanged needs for its early stop.
    localToWorld = parent ? parent->LocalToWorld() * local : local;
    poseDirty = false;
    ++poseVersion;
}

const Mat4& GameObject::LocalToWorld() const {
    UpdatePose();
    return localToWorld;
}

std::uint32_t GameObject::PoseVersion() const {
    // The version grows only when the matrix is rebuilt, so without this a move since the last
    // read would go unnoticed.
    UpdatePose();
    return poseVersion;
}

Mat4 GameObject::WorldToLocal() const {
    const Mat4& pose = LocalToWorld();
    if (std::abs(glm::determinant(glm::mat3(pose))) > 1e-12f) return glm::inverse(pose);
    // Something is scaled to nothing (a closed popup): that axis maps to 0 instead of to infinity.
    const Vec3 scale = WorldScale();
    // Small scales come here too: 0.00001 on all axes has a determinant of 1e-15, but each axis is
    // above the limit and is inverted to 100000.
    auto inverted = [](float s) { return std::abs(s) > 1e-6f ? 1 / s : 0; };
    const Mat4 unscale = glm::scale(Mat4(1), Vec3(inverted(scale.x), inverted(scale.y), inverted(scale.z)));
    // Read from the right: undo the position, then the rotation, then the scale.
    return unscale * glm::mat4_cast(glm::inverse(Rotation())) * glm::translate(Mat4(1), -Position());
}

Vec3 GameObject::ToWorld(Vec3 localPoint) const {
    return Vec3(LocalToWorld() * Vec4(localPoint, 1));
}
Vec3 GameObject::ToLocal(Vec3 worldPoint) const {
    return Vec3(WorldToLocal() * Vec4(worldPoint, 1));
}
Vec3 GameObject::DirectionToWorld(Vec3 localDirection) const {
    // Scale and position are left out, so a direction keeps its length.
    return Rotation() * localDirection;
}

// --- components ------------------------------------------------------------------------------------------------------

Component& GameObject::Add(const ComponentType& type) {
    Component& component = *type.create();
    component.owner = this;
    // Keeps the address, so the ComponentType must outlive the component. Owner, type, age and the
    // place in the list are set before Settle gets to see the component.
    component.type = &type;
    component.age = State().nextAge++;
    components.push_back(&component);
    TreeChanged();
    Lifecycle::Settle(component);
    return component;
}

Component& GameObject::Exchange(Component& component, const ComponentType& type) {
    Component& other = *type.create();
    other.owner = this;
    other.type = &type;
    // The new component takes over the age, the enabled flag and the slot in the list. The old one
    // is deleted inside this call, so the caller's reference to it ends here.
    other.age = component.age;
    other.enabled = component.enabled;
    std::ranges::replace(components, &component, &other);
    delete &component;
    return other;
}

void GameObject::Remove(Component& component) {
    Lifecycle::Mark(component);
}

}  // namespace engine
