/*
 * Keeps the room's litter as a list of records and puts an object in the scene for them. At the
 * start it shows the saved pieces and adds a batch for the time since the last save; later Update
 * adds one at a time beside the camera view. New pieces of both kinds go through AddTrash, which
 * finds floor, stores the record and spawns the object. The number of records, not of objects, is
 * held against trashAmountLimit.
 */
#include "game/props/trashcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/sprite.h"
#include "game/decor/decorcontroller.h"
#include "game/pets/pethatching.h"
#include "game/pets/roompetbehaviour.h"
#include "game/props/trash.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float OUTSIDE_CAMERA_SPAWN_TRESHOLD = 1;  // units beside the view: less is no room for a piece
constexpr float kSearch = 20;

bool MayAppear() {
    return TutorialProgress::IsFinished() && PetHatching::IsAnyPetHatched();
}

// One stat for each scene name, so a first visit is told apart room by room.
std::string VisitStat() {
    return saved::kTrashAfterQuit + ScenesManagement::GetActiveSceneName();
}

}  // namespace

void TrashController::Started() {
    trashDataManager = DataHandler::LoadTrashData();
    // The list is read when the save step runs, so pieces added or removed until then are covered.
    DataHandler::OnSave(SaveStep::Trash).Add(this, [this] { DataHandler::SaveTrashData(trashDataManager); });
    if (MayAppear()) {
        // Saved pieces must be shown before new ones are made: AddTrash both records and spawns,
        // so in the reverse order this loop would show the new ones twice.
        for (const TrashData& record : trashDataManager.GetAllTrashData()) SpawnTrashPrefab(record);
        SpawnNewTrashObjects();
    }
    // Set only now, because SpawnNewTrashObjects reads it to tell a first visit from a later one.
    SavedStats::SetStat(VisitStat(), 1);
    DecorController::OnEnterAction().Add(this, [this] { SetTrashVisibility(false); });
    DecorController::OnExitAction().Add(this, [this] { SetTrashVisibility(true); });
}

void TrashController::SetTrashVisibility(bool visible) {
    // Pieces are spawned under this one parent, so switching it covers them together.
    trashHolderParent->SetActive(visible);
}

int TrashController::RoomLeft() const {
    // Negative when more records were loaded than the limit allows; both users treat that like 0.
    return trashAmountLimit - static_cast<int>(trashDataManager.GetAllTrashData().size());
}

// The free places cap the batch, and a trashSpawnTimer of 0 fills them all. With a limit of 5, 2
// records and 1500 seconds gone at 600 a piece, min(3, 2) gives 2 new pieces.
void TrashController::SpawnNewTrashObjects() {
    int count = RoomLeft();
    if (trashSpawnTimer > 0) {
        const float interval = SavedStats::GetStat(VisitStat()) == 1 ? playingTrashSpawnTimer : trashSpawnTimer;
        count =
            std::min(count, static_cast<int>(static_cast<float>(PlayerController::SecondsSinceLastSave()) / interval));
    }
    const Vec3 from = minRoomPos->Position(), to = maxRoomPos->Position();
    // A point with no floor in reach adds nothing and is not tried again, so fewer pieces than
    // count may come.
    for (; count > 0; --count) AddTrash({Random::Range(from.x, to.x), 0, Random::Range(from.z, to.z)});
}

void TrashController::Update() {
    // With no free place the timer stands still and keeps the seconds it has gathered.
    if (RoomLeft() <= 0) return;
    spawnTimer += engine::Time::Delta();
    if (spawnTimer < playingTrashSpawnTimer) return;
    // Reset before the spawn is tried, so an attempt that places nothing also waits a full
    // interval.
    spawnTimer = 0;
    if (MayAppear()) SpawnTrashOutsideCameraView();
}

// Lays the strips on both sides of the view end to end, from -left to right, so one random number
// picks side and distance, and the wider strip gets more litter. In a room from 0 to 30 with the
// view from 10 to 22, left is 10 and right is 8: a place of -4 gives x = 4, and 3 gives x = 27.
void TrashController::SpawnTrashOutsideCameraView() {
    const auto [viewLeft, viewRight] = CameraMovementController::The().GetCameraXOutsideBounds();
    const Vec3 from = minRoomPos->Position(), to = maxRoomPos->Position();
    float left = std::max(0.f, viewLeft - from.x), right = std::max(0.f, to.x - viewRight);
    if (left <= OUTSIDE_CAMERA_SPAWN_TRESHOLD) left = 0;
    if (right <= OUTSIDE_CAMERA_SPAWN_TRESHOLD) right = 0;
    if (left == 0 && right == 0) {
        engine::LogInfo("Couldn't spawn trash on either side of the camera");
        return;
    }
    const float place = Random::Range(-left, right);  // from the ends of the room inwards
    // With right at 0 a place of 0 belongs to the left end, hence the test of right as well as of
    // the sign.
    Vec3 wanted(right > 0 && place >= 0 ? to.x - place : from.x - place, 0, Random::Range(from.z, to.z));
    const float found = NavMeshController::NearestWalkable(wanted, kSearch).x;
    if (found > viewLeft && found < viewRight)  // the floor ends in view: rather at the nearer end of the room
        wanted.x = right == 0 || found - from.x < to.x - found ? from.x : to.x;
    AddTrash(wanted);
}

void TrashController::AddTrash(Vec3 wanted) {
    // The floor position found is what gets recorded, not the wanted one.
    const auto [found, place] = NavMeshController::The().FindPositionWithinNavmesh(wanted, kSearch);
    if (!found) return;
    TrashData record;
    record.spriteIndex = Random::Range(0, static_cast<int>(trashSprites.size()));
    record.position = place;
    trashDataManager.AddTrashData(record);
    SpawnTrashPrefab(record);
}

void TrashController::SpawnTrashPrefab(const TrashData& record) {
    if (trashSprites.empty()) return;
    // A negative index becomes a huge unsigned number, so the one comparison below catches it as
    // well as an index past the end. A random sprite then stands in, while the record keeps its
    // index.
    const auto index = static_cast<std::size_t>(record.spriteIndex);
    const engine::Ref<engine::Sprite> look =
        index < trashSprites.size() ? trashSprites[index] : Random::Any(trashSprites);
    engine::GameObject& piece = trashPrefab->Instantiate(record.position, Vec3(0), trashHolderParent.Get());
    piece.Need<Trash>().SetTrashInformation(record, look, giveAmountOfCoins);
}

void TrashController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("trashHolderParent", trashHolderParent);
    f("trashPrefab", trashPrefab);
    f("giveAmountOfCoins", giveAmountOfCoins);
    f("trashAmountLimit", trashAmountLimit);
    f("trashSpawnTimer", trashSpawnTimer);
    f("playingTrashSpawnTimer", playingTrashSpawnTimer);
    f("minRoomPos", minRoomPos);
    f("maxRoomPos", maxRoomPos);
    f("trashSprites", trashSprites);
}

}  // namespace game
