/*
 * Toggles a bag between open and closed and plays the script of a bunny's visit. Open and Close
 * each record the state in isClosed and in a saved stat, then chain a short clip on track 0 into a
 * looping pose. Visit awaits the pet's clips one after another and starts the bag's own clips
 * beside them, the grass on a track of its own. A visit ends with Close, whether it runs to its
 * end or is reset midway.
 */
#include "game/activities/toys/grassbag.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/records/savedstats.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

namespace {

constexpr float OPEN_DURATION = 0.7f;  // seconds
constexpr const char* GRASS_BAG_OPEN_SAVE_STAT = "grass_bag_open";
constexpr int kGrassTrack = 1;
constexpr int kGlitterPlay = 1;  // the only one that fits the glitter bunny

}  // namespace

void GrassBagController::Started() {
    taps = objectDragController->onClick.Add(this, [this] { OnClickAction(); });
    DecorController::OnEnterAction().Add(this, [this] {
        if (!isClosed) Close();
    });
    // Going through Open or Close plays the matching clip and sets isClosed, so the flag and the
    // stat agree from the start.
    if (SavedStats::GetStat(GRASS_BAG_OPEN_SAVE_STAT))
        Open();
    else
        Close();
}

void GrassBagController::Destroyed() {
    if (objectDragController) objectDragController->onClick.Remove(taps);
}

void GrassBagController::OnClickAction() {
    SoundsController::The().PlayOneShot("SN-dressup-zip-01", animationsController->GetAudioSource(), 1);
    if (isClosed)
        Open();
    else
        Close();
}

void GrassBagController::Open() {
    // The flag changes before the clip has run, so a tap during the opening already counts as one
    // on an open bag.
    isClosed = false;
    SavedStats::SetStat(GRASS_BAG_OPEN_SAVE_STAT, 1);
    animationsController->SetAnimation("open", 0).SetOnComplete(
        this, [this] { animationsController->SetAnimation("opened", 0).SetLoop(true); });
}

void GrassBagController::Close() {
    isClosed = true;
    SavedStats::SetStat(GRASS_BAG_OPEN_SAVE_STAT, 0);
    animationsController->SetAnimation("close", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("closed", 0).SetLoop(true);
    });
}

void GrassBagController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Visit(&pet));
}

engine::Routine GrassBagController::Visit(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.bunnies.grassBag;
    // The index counts from 0 and picks the pet's clip here and the grass clip below, so the two
    // match. The glitter bunny gets index 1 and with it "grassBag2".
    const int drawn = pet->GetBreed() == Breed::glitterBunny ? kGlitterPlay : names.GetRandomIndex();
    const std::string dig = names.GetByIndex(drawn);
    // This bypasses Open, so isClosed and the saved stat still say closed during the visit. The
    // clip isn't awaited and plays while the bunny begins its first jump.
    if (isClosed) animationsController->SetAnimation("open", 0).SetDuration(OPEN_DURATION);
    Prepare(*pet, object().Position());
    co_await Played(pet, names.jumpIn1);
    JumpIn(*pet, "grassBagJumpIn", jumpTargetPos->Position());
    animationsController->SetAnimation("grassBagJumpInGrass", kGrassTrack);
    co_await Played(pet, names.jumpIn2);
    animationsController->SetAnimation("grassBag" + std::to_string(drawn + 1), kGrassTrack);
    co_await Played(pet, dig);
    co_await Played(pet, names.jumpOut1);
    JumpOut(*pet, "grassBagJumpOut");
    animationsController->SetAnimation("grassBagJumpOutGrass", kGrassTrack).SetOnComplete(this, [this] {
        animationsController->SetEmptyAnimation(kGrassTrack);
    });
    co_await Played(pet, names.jumpOut2);
    Land(pet);
    // Runs even if Land returned early because the pet is gone or no longer uses the bag.
    Close();
}

void GrassBagController::ResetObject() {
    // Without a running visit the bag keeps the state the player gave it.
    if (!visit.IsRunning()) return Unlock();  // the bunny was still on its way
    JumpToy::ResetObject();
    // Has to follow the base reset, which empties tracks 0 and 1 and would wipe the closing clip.
    Close();
}

void GrassBagController::Fields(engine::FieldList& f) {
    JumpToy::Fields(f);
    f("jumpTargetPos", jumpTargetPos);
}

}  // namespace game
