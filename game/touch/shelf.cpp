/*
 * Follows the object given to OnObjectSelection while it is dragged: a finger over the area
 * collider puts it at the nearest free place point, a finger elsewhere takes it off again. The
 * records in shelfItems, found by object name, decide which places are taken and are what gets
 * saved. An object needs a record from SetShelfItem first; without one it is still moved to a
 * place, but neither occupies it nor is saved.
 */
#include "game/touch/shelf.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/room/perspectiveraycaster.h"
#include "game/shell/datahandler.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Vec3;

namespace {
const Vec3 kTiltedForward(0, -0.4226f, 0.9063f), kTiltedUp(0, 0.9063f, 0.4226f);  // pictures lean back by 25 degrees
}

void Shelf::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::Shelf).Add(this, [this] {
        // Sees only the ShelfItem part of each entry, so the toy reference stays out of the save.
        for (const ShelfItem& item : shelfItems) DataHandler::SaveShelfData(item);
    });
}

// --- what is carried -------------------------------------------------------------------------------------------------

void Shelf::OnObjectSelection(ObjectDragController& object) {
    activeObject = &object;
}

void Shelf::OnObjectDeselect() {
    activeObject = nullptr;
}

void Shelf::Update() {
    if (!placePoints.empty() && std::exchange(placesSeen, placePoints[0]->PoseVersion()) != placesSeen)
        UpdatePositionsInShelf();
    if (!isEnabled || !activeObject || !activeObject->IsDragging()) return;
    const engine::Vec2 finger = activeObject->Finger().position;
    if (area->Cast(engine::Camera::The().ScreenToRay(finger))) {
        const PerspectiveRaycaster& view = PerspectiveRaycaster::The();
        // The hit on the area tells only that the finger is over the shelf. The point comes from
        // the finger at the shelf's z distance from the view: a shelf at 4 and a view at -10 give
        // 14.
        const Vec3 point =
            view.ScreenToWorldPosition(finger, std::abs(object().Position().z - view.object().Position().z));
        // Runs in each frame over the area, so the toy can change places during one drag. If no
        // place is free, it stays as it is.
        if (const std::optional<int> place = FindShelfIndex(point, *activeObject))
            PlaceToShelf(*activeObject, *place, true);
    } else if (activeObject->IsInShelf()) {
        RemoveFromShelf(*activeObject);
    }
}

// --- places ----------------------------------------------------------------------------------------------------------

std::optional<int> Shelf::FindShelfIndex(Vec3 point, const ObjectDragController& object) const {
    std::optional<int> nearest;
    float shortest = 0;
    for (int i = 0; i < static_cast<int>(placePoints.size()); ++i) {
        const float distance = engine::Distance(placePoints[static_cast<std::size_t>(i)]->Position(), point);
        // Of equally near places the first wins: free places at distances 3, 1 and 1 give index 1.
        if (IsPositionTaken(i, object) || (nearest && distance >= shortest)) continue;
        nearest = i;
        shortest = distance;
    }
    return nearest;
}

bool Shelf::IsPositionTaken(int index, const ObjectDragController& object) const {
    return std::ranges::any_of(shelfItems, [&](const ShelfItem& item) {
        // An object's own place counts as free to it, or it would move to another one in the next
        // frame.
        return item.isInShelf && item.shelfIndex == index && item.name != object.object().name;
    });
}

void Shelf::PlaceToShelf(ObjectDragController& object, int index, bool playSound) {
    SetObjectPosition(object, index);
    object.OnShelfEnter(playSound);
    ShelfItem* item = GetShelfItem(object.object().name);
    if (!item) return;
    item->pos = object.object().Position();
    item->shelfIndex = index;
    item->isInShelf = true;
}

void Shelf::SetObjectPosition(ObjectDragController& object, int index) {
    // An index outside the place points throws here, before PlaceToShelf has touched the record.
    const Vec3 place = placePoints.at(static_cast<std::size_t>(index))->Position();
    object.object().SetPosition(place + (zOffset + object.GetShelfZOffset()) * kTiltedForward +
                                object.GetShelfHeightOffset() * kTiltedUp);
}

void Shelf::RemoveFromShelf(ObjectDragController& object) {
    object.OnShelfExit();
    // Clearing the flag is enough to free the place; the old index may stay, since it counts only
    // together with the flag.
    if (ShelfItem* item = GetShelfItem(object.object().name)) item->isInShelf = false;
}

void Shelf::UpdatePositionsInShelf() {
    // Goes by the recorded index, not the recorded position, so toys follow place points that have
    // moved.
    for (const ToyOfShelf& item : shelfItems)
        if (item.isInShelf && item.toy) SetObjectPosition(*item.toy, item.shelfIndex);
}

// --- records ---------------------------------------------------------------------------------------------------------

void Shelf::SetShelfItem(const ToyOfShelf& item) {
    std::erase_if(shelfItems, [&](const ShelfItem& old) { return old.name == item.name; });
    shelfItems.push_back(item);
}

ShelfItem* Shelf::GetShelfItem(std::string_view name) {
    const auto found = std::ranges::find(shelfItems, name, &ShelfItem::name);
    return found == shelfItems.end() ? nullptr : &*found;
}

void Shelf::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("placePoints", placePoints);
    f("zOffset", zOffset);
    f("area", area);
}

}  // namespace game
