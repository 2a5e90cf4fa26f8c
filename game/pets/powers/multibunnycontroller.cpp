/*
 * Takes a bunny apart and puts it together again. ExecuteSequence starts a routine that waits for
 * the start animation, hides the bunny and spawns the clones; these report to OnCloneDisappear,
 * and when the real one goes, RevealRealBunny brings the bunny back in its place. clonedPet marks
 * the time in between: it is set after the start animation and emptied at the end of the reveal or
 * by a reset, whichever comes first. A reset may arrive at any stage and undoes only what has been
 * done.
 */
#include "game/pets/powers/multibunnycontroller.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/spritesheetanimation.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/pets/powers/multibunnyclone.h"
#include "game/records/savedstats.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float SCALE_IN_DURATION = 0.15f;
constexpr int CLONES_COUNT = 3;
constexpr float MIDDLE_PET_Z_OFFSET = 0.5f;
constexpr float kMaxOffMesh = 1.3f;
constexpr const char* kShown = "multi_bunny_multiply_sequence_shown";

}  // namespace

bool MultiBunnyController::ShouldForceStartExecuteSequence() {
    return SavedStats::GetStat(kShown) == 0;
}

// --- splitting -------------------------------------------------------------------------------------------------------

void MultiBunnyController::ExecuteSequence(PetBehaviour& bunny) {
    // Marked at the start, so a split that is interrupted is not forced a second time.
    SavedStats::SetStat(kShown, 1);
    // Before the routine begins: an idle that is interrupted resets the power.
    bunny.Animations().SetAnimation(bunny.Names().special.multiply.multiStart, 0);
    splitting.Start(*this, Split(&bunny));
}

engine::Routine MultiBunnyController::Split(engine::Ref<PetBehaviour> bunny) {
    const bool stays = co_await Played(bunny);
    // Nothing is hidden yet and clonedPet is still empty, so there is nothing to undo.
    if (!stays) co_return;
    clonedPet = bunny;
    Vanish();
    co_await engine::NextFrame();
    // Drawn before the loop, as SpawnClone compares each index with it. The upper end is not
    // included: 0, 1 or 2.
    realBunnyIndex = engine::Random::Range(0, CLONES_COUNT);
    for (int i = 0; i < CLONES_COUNT; ++i) SpawnClone(i);
}

void MultiBunnyController::Vanish() {
    SoundsController::The().PlayOnce("SN-bunny-adult00multi-split", false, petAnimControl->GetAudioSource());
    // Kept for both ways back, the scale-in of the reveal and the reset.
    petScale = clonedPet->object().LocalScale();
    ShowBunny(false);
    smokeAnimation->PlayAnimation();
    // RevealRealBunny makes it an obstacle again, once it stands at its new place.
    clonedPet->Movement().DisableObstacle();
    revealedCount = 0;
}

void MultiBunnyController::SpawnClone(int index) {
    // With the default distance of 1.5 the indices 0, 1 and 2 stand at -1.5, 0 and +1.5 from the
    // bunny, the middle one 0.5 off in z. The nearest walkable place may shift them from there.
    Vec3 place = clonedPet->object().Position() + Vec3(static_cast<float>(index - 1) * spawnDistance, 0, 0);
    if (index == 1) place.z += MIDDLE_PET_Z_OFFSET;
    place = NavMeshController::NearestWalkable(place, kMaxOffMesh);
    auto* clone = multiBunnyClonePrefab->Instantiate(place, Vec3(0)).GetInChildren<MultiBunnyClone>(true);
    // Added in the order of the indices, so that realBunnyIndex also finds the real one in this
    // list.
    spawnedClones.emplace_back(clone);
    clone->Clone(*clonedPet, index == realBunnyIndex, *this);
}

void MultiBunnyController::ShowBunny(bool shown) {
    petAnimControl->SetAlpha(shown ? 1 : 0);
    for (auto& part : goneWhileSplit) part->SetActive(shown);
}

// --- whole again -----------------------------------------------------------------------------------------------------

void MultiBunnyController::OnCloneDisappear(bool isReal) {
    // Two false ones found make 2, and the real one starts its timer, 4 seconds by default. If the
    // real one is found earlier, the count no longer matters, since all clones go at once.
    ++revealedCount;
    if (isReal)
        RevealRealBunny();
    else if (OnlyRealBunnyLeft())
        spawnedClones[static_cast<std::size_t>(realBunnyIndex)]->StartCloneExitTimer(realCloneExitTimer);
}

void MultiBunnyController::RevealRealBunny() {
    smokeAnimation->PlayAnimation();
    SoundsController::The().PlayOneShot("SN-bunny-adult00multi-merge", petAnimControl->GetAudioSource(), 1);

    PetBehaviour& bunny = *clonedPet;
    MultiBunnyClone& real = *spawnedClones[static_cast<std::size_t>(realBunnyIndex)];
    // With a direction other than left or right the bunny keeps the way it faced before.
    if (real.GetCurrentDirection() == NavmeshMovable::Direction::Right) bunny.SetRotation(Facing::Right);
    if (real.GetCurrentDirection() == NavmeshMovable::Direction::Left) bunny.SetRotation(Facing::Left);
    // Read before DestroyClones takes the real clone away.
    Vec3 place = real.object().Position();
    DestroyClones();

    ShowBunny(true);
    bunny.Movement().SetPosition(place);
    bunny.Movement().SetToObstacle();
    bunny.object().SetLocalScale(Vec3(0));
    petAnimControl->SetAnimation("adult00idle1", 0, true);
    scaleInTween = engine::tween::Scale(bunny.object(), petScale, SCALE_IN_DURATION).OnComplete([this] {
        petAnimControl->SetAnimation("adult00idleSpecialBlackBunny", 0).SetOnComplete(this, [this] {
            // clonedPet is emptied before the state changes, so a reset set off by SetToIdle would
            // find no bunny left to restore.
            std::exchange(clonedPet, nullptr)->SetToIdle(true);
        });
    });
}

void MultiBunnyController::DestroyClones() {
    // The list is emptied before the clones go, so a second call, such as Disabled after a reveal,
    // finds nothing to do. Clones that are already gone are passed over.
    for (auto& clone : std::exchange(spawnedClones, {}))
        if (clone) clone->DestroyClone();
}

void MultiBunnyController::ResetSpecialActionController(PetBehaviour& bunny) {
    if (bunny.GetCurrentState() != PetState::Multiplied) return;
    splitting.Stop();
    // Otherwise its completion would still play the reveal animation on a bunny that has been
    // reset.
    scaleInTween.Cancel();
    if (auto split = std::exchange(clonedPet, nullptr)) {
        ShowBunny(true);
        // The scale-in may have been stopped anywhere between zero and full size.
        split->object().SetLocalScale(petScale);
        split->SetToIdle(true);
    }
    DestroyClones();
}

void MultiBunnyController::Disabled() {
    DestroyClones();
}

void MultiBunnyController::Fields(engine::FieldList& f) {
    SpecialPowerController::Fields(f);
    f("spawnDistance", spawnDistance);
    f("realCloneExitTimer", realCloneExitTimer);
    f("multiBunnyClonePrefab", multiBunnyClonePrefab);
    f("smokeAnimation", smokeAnimation);
    f("petAnimControl", petAnimControl);
    f("goneWhileSplit", goneWhileSplit);
}

}  // namespace game
