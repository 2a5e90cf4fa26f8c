#include "game/party/confetticontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/party/confettihandler.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/datamanager.h"

namespace game {

using namespace engine;

namespace {
constexpr const char* kRecordKey = "confetti_data";
}

void ConfettiController::Created() {
    MonoSingleton::Created();
    confettiData = DataManager::LoadData<ConfettiData>(kRecordKey).value_or(ConfettiData{});
}

// A place in view takes the camera.
void ConfettiController::Started() {
    DataHandler::OnSave(SaveStep::Confetti).Add(this, &ConfettiController::SaveAllData);
    if (const std::vector<Confetti>* placed = confettiData.GetSpawnedConfetti())
        for (const Confetti& item : std::vector(*placed)) SpawnConfetti(item, false);
}

ConfettiType ConfettiController::GetRandomConfetti() { return static_cast<ConfettiType>(Random::Range(0, 4)); }

ConfettiHandler* ConfettiController::SpawnConfetti(Confetti item, bool disableColliders) {
    const auto type = static_cast<std::size_t>(item.type);
    if (type >= confetti.size() || !confetti[type]) {
        LogError(Format("No confetti handler of {} type was found!", ToString(item.type)));
        return nullptr;
    }
    if (item.position == Vec3(0)) item.position = RandomPlace();
    auto* handler = confetti[type]->Instantiate(item.position, Vec3(0)).Get<ConfettiHandler>();
    handler->SetData(item);
    if (disableColliders) handler->DisableEnableColliders(false);
    spawnedConfettiHandlers.push_back(handler);
    return handler;
}

Vec3 ConfettiController::RandomPlace() const {
    const float seen = Camera::Main()->ViewportToWorld({Random::Range(0.2f, 0.8f), 0, 10}).x;
    const Vec3 from = spawnFrom->Position(), to = spawnTo->Position();
    const Vec3 place{std::clamp(seen, from.x, to.x), 0, Random::Range(from.z, to.z)};
    const Vec3 walkable = NavMeshController::The().FindPositionWithinNavmesh(place, 40).second;
    return {walkable.x, 0, walkable.z};
}

void ConfettiController::SetSpawnedConfettiTo(bool shown) {
    for (Ref<ConfettiHandler> handler : spawnedConfettiHandlers) {
        if (!handler) continue;
        if (!shown) handler->PauseShooting();
        handler->object().SetActive(shown);
    }
}

void ConfettiController::Remove(ConfettiHandler& fired) { std::erase(spawnedConfettiHandlers, Ref(&fired)); }

void ConfettiController::SaveAllData() {
    std::vector<Confetti>* placed = confettiData.GetSpawnedConfetti();
    if (!placed) return;
    placed->clear();
    for (Ref<ConfettiHandler> handler : spawnedConfettiHandlers)
        if (handler && !handler->WasUsed()) placed->push_back(handler->GetData());
    DataManager::SaveData(kRecordKey, confettiData);
}

void ConfettiController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("confetti", confetti);
    f("spawnFrom", spawnFrom);
    f("spawnTo", spawnTo);
}

}  // namespace game
