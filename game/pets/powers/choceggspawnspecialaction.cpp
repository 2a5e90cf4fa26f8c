/*
 * Grows grass tufts from which chocolate eggs pop, and sets the saved eggs out again at the start.
 * GrowGrass, PopEgg and Wither form a chain, each step begun when the tuft's animation before it
 * completes. The bunny's sequence grows one tuft with an egg at once, while its special idle plans
 * several tufts as delayed calls that an interruption cancels. The wrapper's count of eggs that
 * can still be spawned decides whether a tuft carries an egg, and newestEgg passes the last popped
 * egg to the end of the sniffing.
 */
#include "game/pets/powers/choceggspawnspecialaction.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/powers/chocegg.h"
#include "game/room/navmeshcontroller.h"
#include "game/touch/triggercollisiondetector.h"

namespace game {

using engine::Random;
using engine::Vec3;

namespace {

constexpr Vec3 EGG_SIZE(0.7f, 0.4f, 0.4f);
constexpr int EGG_EAT_CHANCE = 3;  // one time in so many
constexpr int SPECIAL_IDLE_EGG_SPAWN_AMOUNT = 4;
constexpr float SPECIAL_IDLE_EGG_SPAWN_DELAY = 3, SPECIAL_IDLE_EGG_SPAWN_INTERVAL = 0.5f,
                SPECIAL_IDLE_NO_EGGS_SPAWN_INTERVAL = 0.1f;  // seconds

}  // namespace

// --- eggs ------------------------------------------------------------------------------------------------------------

void ChocEggSpawnSpecialAction::Started() {
    // The record must be loaded before it is read. The loop runs over a copy of the list, so it
    // does not depend on what AddEgg does with the record.
    chocEggWrapper->LoadRecord();
    const std::vector<ChocEgg> saved = chocEggWrapper->GetRecord().GetAllChocData();
    for (const ChocEgg& egg : saved) SpawnEgg(egg);
}

// A saved egg has no tuft: it goes straight under eggsHolder at its stored place and can be
// touched and dragged at once. A new egg gets these abilities only in Wither.
void ChocEggSpawnSpecialAction::SpawnEgg(const ChocEgg& saved) {
    engine::GameObject& object = eggPrefab->Instantiate(saved.position, Vec3(0), eggsHolder.Get());
    auto& egg = engine::Existing(object.GetInChildren<ChocEggAction>(true));
    chocEggWrapper->AddEgg(egg, saved);
    egg.EnableAreaCollider();
    egg.EnableDrag();
}

// Enters a new record with a random colour, then hangs the egg under its tuft at spawnOffset. The
// egg has no area collider or drag enabled here; Wither does that when the tuft is gone. eggColors
// must not be empty, as at() throws for an index outside it.
ChocEggAction& ChocEggSpawnSpecialAction::SpawnNewEgg(engine::GameObject& grass) {
    ChocEgg record;
    record.color = eggColors.at(static_cast<std::size_t>(Random::Range(0, static_cast<int>(eggColors.size()))));
    chocEggWrapper->AddToRecord(record);
    engine::GameObject& egg = eggPrefab->Instantiate(grass.Position() + spawnOffset, Vec3(0));
    egg.SetParent(&grass);
    auto& action = engine::Existing(egg.GetInChildren<ChocEggAction>(true));
    chocEggWrapper->AddEgg(action, record);
    return action;
}

// Beside the eggs and toys that lie there.
Vec3 ChocEggSpawnSpecialAction::WayToFreeFloor(Vec3 spot) {
    // The box is centred on the spot, so it reaches 0.35 to either side in x and 0.2 in y and z. A
    // way out counts only if the nearest walkable point lies less than 0.1 from where it leads,
    // which keeps eggs where the bunny can walk.
    const engine::Bounds egg{spot - EGG_SIZE * 0.5f, spot + EGG_SIZE * 0.5f};
    return TriggerCollisionDetector::WayToFreeFloor(egg, nullptr, [spot](Vec3 way) {
        return engine::Distance(NavMeshController::NearestWalkable(spot + way, 1), spot + way) < 0.1f;
    });
}

// --- grass -----------------------------------------------------------------------------------------------------------

void ChocEggSpawnSpecialAction::GrowGrass(Vec3 spot, bool withEgg) {
    // Only a tuft with an egg looks for free floor. The tuft stands at the spot less spawnOffset
    // and SpawnNewEgg adds the offset again, so it is the egg, not the tuft, that ends up exactly
    // on the spot.
    if (withEgg) spot += WayToFreeFloor(spot);
    engine::GameObject& tuft = grassPrefab->Instantiate(eggsHolder.Get());
    tuft.SetPosition(spot - spawnOffset);
    engine::Ref grass = tuft.Get<AnimationsController>();
    grass->SetAnimation("grow", 0).SetOnComplete(
        this, [this, grass, withEgg] { withEgg ? PopEgg(*grass) : Wither(*grass, {}); });
}

void ChocEggSpawnSpecialAction::PopEgg(AnimationsController& grass) {
    if (chocEggWrapper->GetAmountThatCanBeSpawned() <= 0) {  // others have popped since this one was planned
        Wither(grass, {});
        return;
    }
    newestEgg = &SpawnNewEgg(grass.object());
    grass.SetAnimation("pop", 0).SetOnComplete(
        this, [this, tuft = engine::Ref(&grass), egg = newestEgg] { Wither(*tuft, egg); });
}

// Used for tufts with and without an egg; an empty reference just lets the tuft vanish. The egg is
// a child of the tuft, so it has to move to eggsHolder before the tuft is destroyed.
void ChocEggSpawnSpecialAction::Wither(AnimationsController& grass, engine::Ref<ChocEggAction> egg) {
    grass.SetAnimation("disappear", 0).SetOnComplete(this, [this, tuft = engine::Ref(&grass), egg] {
        if (egg) {  // nobody was so quick as to eat it
            egg->object().SetParent(eggsHolder.Get());
            egg->EnableAreaCollider();
            egg->EnableDrag();
        }
        tuft->object().Destroy();
    });
}

// --- the bunny -------------------------------------------------------------------------------------------------------

bool ChocEggSpawnSpecialAction::StandsFarEnoughBack(const PetBehaviour& bunny) const {
    return bunny.object().Position().z >= minPetZToSpawn;
}

bool ChocEggSpawnSpecialAction::HasExecuteSequence() {
    return chocEggWrapper->GetAmountThatCanBeSpawned() > 0 && StandsFarEnoughBack(*pet);
}

// newestEgg is cleared first, so that FinishSniffing cannot send the bunny to an egg from an
// earlier run. PopEgg sets it again if the tuft has grown before the sniffing ends.
void ChocEggSpawnSpecialAction::ExecuteSequence(PetBehaviour& bunny) {
    newestEgg = nullptr;
    GrowGrass(specialActionSpawnPos->Position(), true);
    bunny.Animations().SetAnimation(bunny.Names().special.chocEgg.chocEggSniff, 0).SetOnComplete(this, [this, &bunny] {
        FinishSniffing(bunny);
    });
}

// Range leaves out its upper end, so the draw is 0, 1 or 2 and only 0 lets the bunny eat. It must
// also be adult and the egg must exist; otherwise the action ends here. When it does walk to the
// egg, OnActionFinish is not called.
void ChocEggSpawnSpecialAction::FinishSniffing(PetBehaviour& bunny) {
    if (Random::Range(0, EGG_EAT_CHANCE) != 0 || !bunny.IsAdult() || !newestEgg) {
        bunny.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        return;
    }
    newestEgg->CancelPetGoingToAction(nullptr);
    bunny.SetWalkToAction(*newestEgg);
}

// Returns true even when the bunny stands too far forward, in which case it just idles and no
// grass grows. With no eggs left it plays the confused idle instead, and ScheduleGrass then plans
// empty tufts.
bool ChocEggSpawnSpecialAction::TryExecuteSpecialIdle(PetBehaviour& bunny) {
    if (!StandsFarEnoughBack(bunny)) {
        bunny.SetToIdle(true);
        return true;
    }
    int eggs = std::clamp(chocEggWrapper->GetAmountThatCanBeSpawned(), 0, SPECIAL_IDLE_EGG_SPAWN_AMOUNT);
    bunny.SetOnlyState(PetState::ChocEggSniffingOut);
    const auto& names = bunny.Names();
    bunny.Animations()
        .SetAnimation(eggs < 1 ? names.special.chocEgg.specialIdleConfused : names.idle.idleSpecial, 0)
        .SetOnInterrupt(this,
                        [this] {
                            // Stops the tufts that have not begun to grow; those already growing
                            // run through their chain to the end.
                            for (engine::Tween& grass : scheduledGrass) grass.Cancel();
                        })
        .SetOnComplete(this, [&bunny] { bunny.SetToIdle(true); });
    ScheduleGrass(eggs);
    return true;
}

void ChocEggSpawnSpecialAction::ScheduleGrass(int eggs) {
    std::vector<engine::Ref<engine::GameObject>> spots = specialIdleSpawnPos;
    Random::Shuffle(spots);
    // The shuffled list is cut, never lengthened: 3 eggs keep 3 random spots, 0 eggs keep up to 4.
    spots.resize(
        std::min<std::size_t>(spots.size(), static_cast<std::size_t>(eggs > 0 ? eggs : SPECIAL_IDLE_EGG_SPAWN_AMOUNT)));
    float interval = eggs > 0 ? SPECIAL_IDLE_EGG_SPAWN_INTERVAL : SPECIAL_IDLE_NO_EGGS_SPAWN_INTERVAL;
    // With 3 eggs the tufts start after 3, 3.5 and 4 seconds; with none, four empty ones follow
    // faster, after 3, 3.1, 3.2 and 3.3.
    float delay = SPECIAL_IDLE_EGG_SPAWN_DELAY;
    scheduledGrass.clear();
    for (auto& spot : spots) {
        scheduledGrass.push_back(
            engine::tween::Call(this, delay, [this, spot, eggs] { GrowGrass(spot->Position(), eggs > 0); }));
        delay += interval;
    }
}

void ChocEggSpawnSpecialAction::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("pet", pet);
    f("chocEggWrapper", chocEggWrapper);
    f("eggsHolder", eggsHolder);
    f("specialActionSpawnPos", specialActionSpawnPos);
    f("specialIdleSpawnPos", specialIdleSpawnPos);
    f("eggColors", eggColors);
    f("grassPrefab", grassPrefab);
    f("eggPrefab", eggPrefab);
    f("minPetZToSpawn", minPetZToSpawn);
    f("spawnOffset", spawnOffset);
}

}  // namespace game
