#pragma once
// Litter gathers in a room while the player is away, and out of sight while he plays, once a pet lives there and the
// first tutorial is done.

#include <vector>

#include "game/records/roomrecords.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
class Sprite;
}  // namespace engine

namespace game {

class TrashController : public MonoSingleton<TrashController> {
public:
    void SetTrashVisibility(bool visible);
    void RemoveTrash(const TrashData& record) { trashDataManager.RemoveTrashData(record); }
    const TrashDataManager& GetTrashData() const { return trashDataManager; }
    void SpawnTrashOutsideCameraView();

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void SpawnNewTrashObjects();  // for the time away
    void AddTrash(engine::Vec3 wanted);
    void SpawnTrashPrefab(const TrashData& record);
    int RoomLeft() const;

    engine::Ref<engine::GameObject> trashHolderParent;
    engine::Ref<engine::Prefab> trashPrefab;
    int giveAmountOfCoins = 5, trashAmountLimit = 5;
    float trashSpawnTimer = 600;         // seconds for a piece while the player is away, before the first visit; 0: all
    float playingTrashSpawnTimer = 600;  // the same later, and while he plays
    engine::Ref<engine::GameObject> minRoomPos, maxRoomPos;  // opposite corners of the floor that gets dirty
    std::vector<engine::Ref<engine::Sprite>> trashSprites;

    TrashDataManager trashDataManager;
    float spawnTimer = 0;
};

}  // namespace game
