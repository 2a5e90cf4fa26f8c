/*
 * Finds the list of placed confetti for a scene, and names the stored fields of the poppers and of
 * their lists.
 */
#include "game/records/confetti.h"

#include "engine/core/fields.h"
#include "game/records/scenes.h"

namespace game {

// The pointer leads into this record: changes made through it are saved with the record, and it
// must not outlive it. Callers have to test for null.
std::vector<Confetti>* ConfettiData::GetSpawnedConfetti(Scenes scene) {
    switch (scene) {
        case Scenes::DogRoom:
            return &spawnedDogsConfetti;
        case Scenes::CatRoom:
            return &spawnedCatsConfetti;
        case Scenes::BunnyRoom:
            return &spawnedBunniesConfetti;
        case Scenes::MainMap:
            return &spawnedMapConfetti;
        default:
            return nullptr;
    }
}

void Confetti::Fields(engine::FieldList& f) {
    f("type", type);
    f("position", position);
}

void ConfettiData::Fields(engine::FieldList& f) {
    f("inventoryConfetti", inventoryConfetti);
    f("spawnedDogsConfetti", spawnedDogsConfetti);
    f("spawnedCatsConfetti", spawnedCatsConfetti);
    f("spawnedBunniesConfetti", spawnedBunniesConfetti);
    f("spawnedMapConfetti", spawnedMapConfetti);
}

}  // namespace game
