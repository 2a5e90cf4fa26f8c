/*
 * Keeps the map's lists of pets and walking figures, moves the camera and passes elapsed time on
 * to what is being built. Figures enter and leave the active lists by AssignPet, AssignWalkable
 * and their opposites, and the fades work on those lists. ZoomIn, ZoomOut and EnterRoom share one
 * tween, and EnterRoom shuts the other two out from then on. Started looks up the camera first,
 * lets it slide to what waits, and only then takes its resting position. The pet lists are sorted
 * on first need, which may be before Started.
 */
#include "game/map/mapmanager.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decoruicontroller.h"
#include "game/map/activityobjecthandler.h"
#include "game/map/hiddencontent.h"
#include "game/map/mappetbehaviour.h"
#include "game/map/roomhandler.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/startscreencontroller.h"
#include "game/shell/timeaway.h"
#include "game/shell/tutorialprogress.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/straytaps.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float kCoverScreenAt = 0.45f;  // share of the flight into a house
constexpr float kMargin = 0.08f;         // of the view's width, beside what waits for the player
constexpr float kAnyBuildTime = 100000;  // seconds: longer than anything takes

void Show(const engine::Ref<engine::GameObject>& hint, bool shown) {
    if (hint) hint->SetActive(shown);
}

}  // namespace

void MapManager::Created() {
    MonoSingleton::Created();
    StartScreenController::OnPause().Add(this, [] { MapPetBehaviour::ResetMapPetActions(); });
    DecorController::OnEnterAction().Add(this, [this] {
        for (MapPetBehaviour* pet : GetActivePetsList())
            pet->MovePetFromScene(DecorController::The().PetsHidingPlace());
    });
    DecorController::OnExitAction().Add(this, [this] {
        for (MapPetBehaviour* pet : GetActivePetsList()) pet->ReturnPetToScene();
    });
    ScenesManagement::OnLeavingScene().Add(this, [this] { AppPaused(false); });  // the game is closed in the background
    for (auto* content : engine::World::FindAll<HiddenContentByRoom>()) lockedContentControllers.emplace_back(content);
    Show(dogsRoomHintHand, false);
    Show(dogRoomParticles, false);
}

void MapManager::Started() {
    cam = engine::Camera::Main();
    ShowWhatWaits();
    initialCamPos = cam->object().Position();
    Show(confettiButton,
         TutorialProgress::KnowsTheGame() || TutorialProgress::IsStageFinished(PetState::Sleeping));  // as in the rooms
    InitializePets();
    if (!StartScreenController::IsStartScreenActive()) OnPlayButtonPressed();
    constexpr Scenes kTesters[] = {Scenes::SceneSelection};
    if (!ScenesManagement::The().WasLastScene(kTesters)) CountVisit();
}

// The first view ends before the slide, and in a narrow window before the outer houses. What waits there has called the
// player to the map; where not all of it fits, houses go first.
void MapManager::ShowWhatWaits() {
    // The last one handled decides the view. In reverse order that is the first waiting house, as
    // the rides are gone through before the houses.
    for (const MapObjectHandler* building : MapObjects() | std::views::reverse) {
        if (!building->IsWaiting()) continue;
        const Vec3 place = building->object().Position();
        // A place already within the margins keeps its spot; one at 1.3 is brought to 0.92, one at
        // -0.2 to 0.08.
        const float inView = std::clamp(cam->WorldToViewport(place).x, kMargin, 1 - kMargin);
        CameraMovementController& mover = CameraMovementController::The();
        mover.UpdateHorizontalPosition(mover.XToSee(place, inView));
    }
}

void MapManager::CountVisit() const {
    if (SavedStats::GetStat(saved::kTutorialFinished) != 1 && SavedStats::GetStat(saved::kDogRoomEntered) > 0)
        VantelEventsManager::SendCustomEvent("Player Behavior", "Enter Times", "Map", "entered_before_tutorial_finish");
    ScenesManagement::SendEnterTimesEvent("Map", saved::kMapEntered);
}

void MapManager::OnPlayButtonPressed() {
    if (TutorialProgress::KnowsTheGame()) return;
    Show(dogsRoomHintHand, true);
    Show(dogRoomParticles, true);
}

// --- pets ------------------------------------------------------------------------------------------------------------

void MapManager::InitializePets() {
    // The getters may be called before Started, so whoever asks first does the sorting and later
    // calls do nothing.
    if (std::exchange(petsInitialized, true)) return;
    for (const auto& pet : pets) {
        if (pet->IsHatchedStage()) {
            hatchedPets.push_back(pet);
            // Only the hatched are shown; a pet in neither stage stays in pets alone.
            engine::Existing(pet->object().Parent()).SetActive(true);
        } else if (pet->IsCradleStage()) {
            cradlePets.push_back(pet);
        }
    }
}

const MapManager::Pets& MapManager::GetHatchedPets() {
    InitializePets();
    return hatchedPets;
}

const MapManager::Pets& MapManager::GetCradlePets() {
    InitializePets();
    return cradlePets;
}

std::vector<MapPetBehaviour*> MapManager::GetActivePetsList() const {
    // A copy, so a caller can loop over it while pets are enabled or disabled.
    return activePets;
}

bool MapManager::CheckUnlockedPetsByBreed(const std::vector<std::string>& owned, const std::string& breed) {
    return std::ranges::any_of(owned,
                               [&](const std::string& name) { return name == breed || name == ToUpperFirst(breed); });
}

void MapManager::AddTestPet(MapPetBehaviour& pet) {
    // Once InitializePets has run, a pet added here is in neither of the stage lists.
    pets.push_back(&pet);
}

MapPetBehaviour* MapManager::TakeFirstPet() {
    if (pets.empty()) return nullptr;
    // A copy and not a reference into pets, which the first erase would change in the middle of
    // its own comparisons.
    const engine::Ref<MapPetBehaviour> first = pets.front();
    for (Pets* list : {&pets, &hatchedPets, &cradlePets}) std::erase(*list, first);
    return first.Get();
}

// --- what walks ------------------------------------------------------------------------------------------------------

void MapManager::AssignWalkable(IMapWalkable& figure) {
    // Adding a figure twice changes nothing. The list holds plain pointers, so a figure must be
    // removed before it is destroyed.
    if (std::ranges::find(activeWalkableList, &figure) == activeWalkableList.end())
        activeWalkableList.push_back(&figure);
}

void MapManager::RemoveWalkable(IMapWalkable& figure) {
    std::erase(activeWalkableList, &figure);
}

void MapManager::AssignPet(MapPetBehaviour& pet) {
    if (std::ranges::find(activePets, &pet) == activePets.end()) activePets.push_back(&pet);
    AssignWalkable(pet);
}

void MapManager::RemovePet(MapPetBehaviour& pet) {
    std::erase(activePets, &pet);
    RemoveWalkable(pet);
}

void MapManager::FadeOutPets(float duration, const engine::GameObject& reference) {
    const float depth = reference.Position().z;
    engine::tween::Value(this, 0, 1, duration, [this, depth](float value) {
        const float passed = engine::Clamp01(value);
        for (IMapWalkable* figure : activeWalkableList) {
            // Smaller z is nearer. With a house at 10 and fadeCof 4, a figure at 9 gives 0.25 and
            // fades to that, one at 9.6 gives 0.1 and vanishes, one at 5 gives 1.25 and is left
            // alone.
            const float inFront = (depth - figure->GetTransform().Position().z) / fadeCof;
            if (inFront <= 0 || inFront >= 1) continue;
            const float remains = inFront <= fadeHideThreshold ? 0 : inFront;
            // Halfway through, a figure bound for 0.25 is at 0.625. The smaller value wins, so no
            // figure gets more opaque here.
            figure->SetPetAlpha(std::min(figure->GetPetAlpha(), 1 + passed * (remains - 1)));  // it may be hiding
        }
    });
}

void MapManager::FadeInPets(float duration) {
    // The start values are kept, so that each figure rises from its own: 0.4 is at 0.7 halfway.
    // The live list is asked before each step, as a figure may have left since and its pointer may
    // be stale.
    std::vector<std::pair<IMapWalkable*, float>> faded;
    for (IMapWalkable* figure : activeWalkableList) faded.emplace_back(figure, figure->GetPetAlpha());
    engine::tween::Value(this, 0, 1, duration, [this, faded](float value) {
        for (auto [figure, alpha] : faded)
            if (std::ranges::find(activeWalkableList, figure) != activeWalkableList.end())
                figure->SetPetAlpha(engine::Lerp(alpha, 1.f, engine::Clamp01(value)));
    });
}

// --- camera ----------------------------------------------------------------------------------------------------------

void MapManager::EnterRoom(Vec3 target, const engine::Curve& curve, float curveIntensity, Scenes scene,
                           const engine::GameObject& house) {
    // The first house wins. Nothing here sets the flag back, so the zooms are refused from now on
    // too.
    if (std::exchange(isEnteringRoom, true)) return;
    StrayTaps::CatchAll();  // nothing else begins on the way
    DecorUIController::The().DecorButtonSetInteractable(false);
    FadeOutPets(roomEnterZoomDuration, house);
    SoundsController::The().PlayOnce("SN-findMissing-breadbox-transition", 0.2f);
    CameraMovementController::ChangeCanMoveState(false);
    const Vec3 start = cam->object().Position();
    zoom.Cancel();
    // The capture copies the curve, though it came by reference, so the tween does not depend on
    // the caller's.
    zoom = engine::tween::Value(this, 0, 1, roomEnterZoomDuration, [=, this](float value) {
        Vec3 position = engine::Lerp(start, target, engine::Clamp01(value));
        // The arc is added to the straight way, so the flight ends on the target only if the curve
        // is 0 at 1.
        position.x += curve.At(value) * curveIntensity;
        cam->object().SetPosition(position);
        // Tried on each step past 0.45 until the mask is free; isLeaving lets one call through.
        // The end of the flight leaves whatever the mask does.
        if (value > kCoverScreenAt && !ScenesManagement::The().IsMaskMoving()) LeaveTo(scene);
    });
    zoom.OnComplete([this, scene] { LeaveTo(scene); });
}

void MapManager::LeaveTo(Scenes scene) {
    if (std::exchange(isLeaving, true)) return;
    auto load = [scene] { ScenesManagement::The().LoadScene(scene, false); };
    if (!ScenesManagement::The().FadeInScreen(ToString(scene), true, load)) load();
}

void MapManager::ZoomIn(Vec3 target) {
    if (isEnteringRoom) return;
    const Vec3 start = cam->object().Position();
    // Measured from the resting position and not from the current one, so repeated zooms do not
    // creep closer: with rest at z -10, target at -4 and strength 0.5, the end is -7 each time.
    const Vec3 end = engine::Lerp(initialCamPos, target, engine::Clamp01(zoomStrength));
    zoom.Cancel();
    zoom = engine::tween::Value(this, 0, 1, zoomDuration, [=, this, dragged = false](float value) mutable {
        // Once the player drags, x is theirs for the rest of this zoom, even after letting go; the
        // lambda remembers it in its own variable.
        dragged = dragged || CameraMovementController::CameraListening();
        Vec3 position = engine::Lerp(start, end, engine::Clamp01(value));
        if (dragged) position.x = cam->object().Position().x;
        cam->object().SetPosition(position);
    });
}

void MapManager::ZoomOut() {
    if (isEnteringRoom) return;
    const Vec3 start = cam->object().Position();
    zoom.Cancel();
    zoom = engine::tween::Value(this, 0, 1, zoomDuration, [=, this](float value) {
        Vec3 position = engine::Lerp(start, initialCamPos, engine::Clamp01(value));
        // Only height and depth go back; x stays where the camera is.
        position.x = cam->object().Position().x;
        cam->object().SetPosition(position);
    });
}

// --- houses and rides ------------------------------------------------------------------------------------------------

std::vector<MapObjectHandler*> MapManager::MapObjects() const {
    std::vector<MapObjectHandler*> objects;
    for (const auto& room : rooms) objects.push_back(&*room);
    for (const auto& ride : actionObjects) objects.push_back(&*ride);
    return objects;
}

// Building runs on behind a pause screen or an ad; only the time without frames is missing.
void MapManager::AppPaused(bool paused) {
    // A pause from 1000 to 1090 passes 90 seconds on to each house and ride. The start is cleared
    // below, so resuming again or leaving the scene counts nothing twice.
    if (!paused && pauseTime) ReduceBuildTimesBy(static_cast<float>(TimeAway::Now() - *pauseTime));
    pauseTime = paused ? std::optional(TimeAway::Now()) : std::nullopt;
}

void MapManager::ReduceBuildTimesBy(float seconds) {
    for (MapObjectHandler* object : MapObjects()) object->ReduceBuildTime(seconds);
}

void MapManager::ShowUnlockedContent() {
    // An object that has hidden itself is not enabled again on its own, so this call brings it
    // out.
    for (const auto& content : lockedContentControllers) content->UnlockIfAvailable();
}

void MapManager::DebugBuild(MapObjectEnum object) {
    for (MapObjectHandler* candidate : MapObjects()) {
        if (candidate->GetMapObject() != object) continue;
        // The building has to begin before the time is taken off. That time goes off everything,
        // so whatever else is being built is finished along with it.
        candidate->DebugBuildMapObject();
        ReduceBuildTimesBy(kAnyBuildTime);
        return;
    }
}

// --- authored values -------------------------------------------------------------------------------------------------

void MapManager::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("fadeCof", fadeCof);
    f("fadeHideThreshold", fadeHideThreshold);
    f("closeHouseTimer", closeHouseTimer);
    f("zoomDuration", zoomDuration);
    f("roomEnterZoomDuration", roomEnterZoomDuration);
    f("zoomStrength", zoomStrength);
    f("rooms", rooms);
    f("actionObjects", actionObjects);
    // hatchedPets and cradlePets are sorted out of this list and are not authored.
    f("pets", pets);
    f("dogsRoomHintHand", dogsRoomHintHand);
    f("dogRoomParticles", dogRoomParticles);
    f("confettiButton", confettiButton);
}

void MapManager::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OnPlayButtonPressed", &MapManager::OnPlayButtonPressed);
    o("FadeInPets", &MapManager::FadeInPets);
    o("ZoomOut", &MapManager::ZoomOut);
    o("BuildCatsRoom", &MapManager::BuildCatsRoom);
    o("BuildBunniesRoom", &MapManager::BuildBunniesRoom);
    o("BuildTreeSlide", &MapManager::BuildTreeSlide);
    o("BuildSeesaw", &MapManager::BuildSeesaw);
    o("BuildFerrisWheel", &MapManager::BuildFerrisWheel);
}

}  // namespace game
