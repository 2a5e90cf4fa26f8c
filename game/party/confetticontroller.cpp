/*
 * Keeps the player's confetti in one record, confettiData, which holds an inventory of items not
 * yet placed and a list of placed items for a scene. Created loads the record, and Started turns
 * the current scene's list back into live poppers. From then on spawnedConfettiHandlers tells what
 * stands in the scene, and the record's list is stale until SaveAllData rewrites it. Placing from
 * the table moves one item out of the inventory into a live popper. A popper that has gone off
 * takes itself out again through Remove.
 */
#include "game/party/confetticontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/decor/decorcontroller.h"
#include "game/party/confettihandler.h"
#include "game/party/confettipurchasable.h"
#include "game/records/datamanager.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/secondtap.h"
#include "game/ui/tweenanimator.h"

namespace game {

using namespace engine;

namespace {
constexpr const char* kRecordKey = "confetti_data";
constexpr int kClose = 0, kOpen = 1;
}  // namespace

// The record is loaded here because Started already reads it. Without a stored record the player
// begins with an empty one.
void ConfettiController::Created() {
    MonoSingleton::Created();
    DecorController::OnEnterAction().Add(this, [this] { SetSpawnedConfettiTo(false); });
    DecorController::OnExitAction().Add(this, [this] { SetSpawnedConfettiTo(true); });
    confettiData = DataManager::LoadData<ConfettiData>(kRecordKey).value_or(ConfettiData{});
}

// A place in view takes the camera.
void ConfettiController::Started() {
    DataHandler::OnSave(SaveStep::Confetti).Add(this, &ConfettiController::SaveAllData);
    // The loop runs over a copy of the list, so nothing that happens while spawning can disturb
    // it. A null list means that this scene has no places to restore.
    if (const std::vector<Confetti>* placed = confettiData.GetSpawnedConfetti(ScenesManagement::GetCurrentScene()))
        for (const Confetti& item : std::vector(*placed)) SpawnConfetti(item, false);
}

// --- what the player owns --------------------------------------------------------------------------------------------

ConfettiType ConfettiController::GetRandomConfetti() {
    // The number drawn is cast straight to the type, so the order of the enumerators decides which
    // types can come up.
    return static_cast<ConfettiType>(Random::Range(0, 4));
}

// Each owned piece is an entry of its own, so the amount is a count of entries. Poppers already
// placed are not in this list.
int ConfettiController::GetConfettiAmount(ConfettiType type) const {
    return static_cast<int>(std::ranges::count(confettiData.inventoryConfetti, type, &Confetti::type));
}

ConfettiPurchasable* ConfettiController::GetPurchasableByType(ConfettiType type) const {
    for (const auto& entry : confettiPurchasables)
        if (entry && entry->Info().confettiType == type) return entry.Get();
    LogError(Format("No confetti purchasable of {} type was found!", ToString(type)));
    return nullptr;
}

// The amount must not be negative, since the cast would make a huge count of it. The zero position
// marks a piece as not placed yet; SpawnConfetti looks for exactly that.
void ConfettiController::AddConfetti(ConfettiType type, int amount) {
    confettiData.inventoryConfetti.insert(confettiData.inventoryConfetti.end(), static_cast<std::size_t>(amount),
                                          {type, Vec3(0)});
    if (ConfettiPurchasable* entry = GetPurchasableByType(type)) entry->UpdateInterface();
}

// The event comes after the pieces are added, so listeners that ask for the amount get the new
// one.
void ConfettiController::GiveConfetti(int amount, ConfettiType type) {
    AddConfetti(type, amount);
    OnRandomConfettiReceived.Raise();
}

// --- what is placed --------------------------------------------------------------------------------------------------

void ConfettiController::SpawnConfettiFromInventory(ConfettiType type) {
    // With 30 poppers standing, the next one is refused and stays in the inventory. The limit is
    // tested only here: restoring a scene goes straight to SpawnConfetti.
    if (spawnedConfettiHandlers.size() >= CONFETTI_SPAWN_LIMIT) {
        SoundsController::The().PlayOnce("SN-ui-not-enough-money");
        return;
    }
    std::vector<Confetti>& inventory = confettiData.inventoryConfetti;
    // New pieces are appended at the end, so the first match is the oldest one.
    const auto oldest = std::ranges::find(inventory, type, &Confetti::type);
    if (oldest == inventory.end()) return LogError(Format("No confetti of {} type was found!", ToString(type)));
    // The piece is erased only after a popper was made, so a type without a template costs the
    // player nothing. SpawnConfetti works on its own copy and leaves the inventory alone, which
    // keeps the iterator valid for the erase.
    if (!SpawnConfetti(*oldest, false)) return;
    inventory.erase(oldest);
    if (ConfettiPurchasable* entry = GetPurchasableByType(type)) entry->UpdateInterface();
}

ConfettiHandler* ConfettiController::SpawnConfetti(Confetti item, bool disableColliders) {
    // The type doubles as the index into the templates, so it is checked against their number
    // before use.
    const auto type = static_cast<std::size_t>(item.type);
    if (type >= confetti.size() || !confetti[type]) {
        LogError(Format("No confetti handler of {} type was found!", ToString(item.type)));
        return nullptr;
    }
    if (item.position == Vec3(0)) item.position = RandomPlace();
    auto& handler = confetti[type]->Instantiate(item.position, Vec3(0)).Need<ConfettiHandler>();
    handler.SetData(item);
    if (disableColliders) handler.DisableEnableColliders(false);
    spawnedConfettiHandlers.emplace_back(&handler);
    return &handler;
}

// Picks x from the middle 60% of the screen's width, then clamps it to the range between the two
// corners. With corners at x -3 and 3, a seen x of 5 becomes 3. The clamp needs spawnFrom to have
// the smaller x. The place then moves to the nearest walkable point and its height is set to 0.
Vec3 ConfettiController::RandomPlace() const {
    const float seen = Camera::The().ViewportToWorld({Random::Range(0.2f, 0.8f), 0, 10}).x;
    const Vec3 from = spawnFrom->Position(), to = spawnTo->Position();
    const Vec3 place{std::clamp(seen, from.x, to.x), 0, Random::Range(from.z, to.z)};
    const Vec3 walkable = NavMeshController::NearestWalkable(place, 40);
    return {walkable.x, 0, walkable.z};
}

void ConfettiController::SetSpawnedConfettiTo(bool shown) {
    for (Ref<ConfettiHandler> handler : spawnedConfettiHandlers) {
        if (!handler) continue;
        // The idle animation is cleared while the popper is still active; its Enabled starts the
        // loop again when it is shown.
        if (!shown) handler->PauseShooting();
        handler->object().SetActive(shown);
    }
}

// Once out of the list, a popper no longer counts towards the limit and is neither saved nor
// hidden, though its object may live on for a while.
bool ConfettiController::Remove(ConfettiHandler& popper) {
    return std::erase(spawnedConfettiHandlers, Ref(&popper)) > 0;
}

void ConfettiController::SaveAllData() {
    // The pointer leads into confettiData itself, so the SaveData below writes the refilled list
    // together with the inventory.
    std::vector<Confetti>* placed = confettiData.GetSpawnedConfetti(ScenesManagement::GetCurrentScene());
    if (!placed) return;
    placed->clear();
    // A fired popper stays in the list until its animation ends, so WasUsed is asked to keep it
    // from coming back at the next launch.
    for (Ref<ConfettiHandler> handler : spawnedConfettiHandlers)
        if (handler && !handler->WasUsed()) placed->push_back(handler->GetData());
    DataManager::SaveData(kRecordKey, confettiData);
}

// --- the table -------------------------------------------------------------------------------------------------------

void ConfettiController::OpenOrCloseTable() {
    if (IsSecondTap()) return;
    engine::Existing(tableAnimator->object().Parent()).SetActive(true);
    // A tween still running from the last tap is stopped first, so that opening and closing do not
    // pull at the table together.
    tween::Cancel(tableAnimator);
    tableAnimator->PerformTween(tableOpened ? kClose : kOpen);
    // The flag flips last: the step above is chosen from the old state, and listeners of
    // OnTableOpen still see IsTableOpened as false.
    if (!tableOpened) OnTableOpen.Raise();
    tableOpened = !tableOpened;
}

void ConfettiController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    // The order of this list must follow ConfettiType, because SpawnConfetti picks the template by
    // the type's number.
    f("confetti", confetti);
    f("confettiPurchasables", confettiPurchasables);
    f("tableAnimator", tableAnimator);
    f("spawnFrom", spawnFrom);
    f("spawnTo", spawnTo);
}

void ConfettiController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("OpenOrCloseTable", &ConfettiController::OpenOrCloseTable);
}

}  // namespace game
