#pragma once
// The confetti poppers of a room or the map: keeps those that the player owns, places them, keeps the placed ones over
// launches, hides them while others need the room, and has the table from which they are taken.

#include <vector>

#include "engine/core/event.h"
#include "game/records/confetti.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
}

namespace game {

class ConfettiHandler;
class ConfettiPurchasable;
class TweenAnimator;

class ConfettiController : public MonoSingleton<ConfettiController> {
public:
    engine::Event<> OnRandomConfettiReceived, OnTableOpen;

    // --- what the player owns ----------------------------------------------------------------------------------------
    void AddConfetti(ConfettiType type, int amount);
    void GiveConfetti(int amount, ConfettiType type);  // as a present
    int GetConfettiAmount(ConfettiType type) const;
    static ConfettiType GetRandomConfetti();  // never a party popper
    ConfettiPurchasable* GetPurchasableByType(ConfettiType type) const;

    // --- what is placed ----------------------------------------------------------------------------------------------
    void SpawnConfettiFromInventory(ConfettiType type);  // refused when the room is full of them
    // An item that was not placed yet gets a random place in view. None without a template for its type.
    ConfettiHandler* SpawnConfetti(Confetti confetti, bool disableColliders);
    void SetSpawnedConfettiTo(bool shown);
    const std::vector<engine::Ref<ConfettiHandler>>& GetSpawnedConfettiHandlers() const {
        return spawnedConfettiHandlers;
    }
    bool Remove(ConfettiHandler& popper);  // false when it was fired before
    void SaveAllData();

    void OpenOrCloseTable();
    bool IsTableOpened() const { return tableOpened; }

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr std::size_t CONFETTI_SPAWN_LIMIT = 30;

    engine::Vec3 RandomPlace() const;

    std::vector<engine::Ref<engine::Prefab>> confetti;                   // by type
    std::vector<engine::Ref<ConfettiPurchasable>> confettiPurchasables;  // on the table
    engine::Ref<TweenAnimator> tableAnimator;                            // step 1 opens it, step 0 closes it
    engine::Ref<engine::GameObject> spawnFrom, spawnTo;                  // corners of the range for random places
    ConfettiData confettiData;
    std::vector<engine::Ref<ConfettiHandler>> spawnedConfettiHandlers;  // in the order of placement
    bool tableOpened = false;
};

}  // namespace game
