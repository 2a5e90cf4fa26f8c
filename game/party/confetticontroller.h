#pragma once
// The confetti poppers of a room or the map: places them, keeps them over launches, hides them while others need the
// room.

#include <vector>

#include "game/party/confetti.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
}

namespace game {

class ConfettiHandler;

class ConfettiController : public MonoSingleton<ConfettiController> {
public:
    static ConfettiType GetRandomConfetti();                     // never a party popper
    // An item that was not placed yet gets a random place in view. None without a template for its type.
    ConfettiHandler* SpawnConfetti(Confetti confetti, bool disableColliders);
    void SetSpawnedConfettiTo(bool shown);
    const std::vector<engine::Ref<ConfettiHandler>>& GetSpawnedConfettiHandlers() const {
        return spawnedConfettiHandlers;
    }
    void Remove(ConfettiHandler& fired);
    void SaveAllData();

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Vec3 RandomPlace() const;

    std::vector<engine::Ref<engine::Prefab>> confetti;            // by type
    engine::Ref<engine::GameObject> spawnFrom, spawnTo;           // corners of the range for random places
    ConfettiData confettiData;
    std::vector<engine::Ref<ConfettiHandler>> spawnedConfettiHandlers;
};

}  // namespace game
