#pragma once
// The world map: which pets stroll on it, everything that walks there, the camera's zooms and its flight into a house,
// and the time that passes for what is being built. There is none in other scenes.
//
// It is created before any pet or the raccoon is enabled (game/order.h). A pet of the map is hatched or still an egg as
// its record says; eggs count as owned, but are not shown.

#include <optional>
#include <vector>

#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/records/buildings.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
}

namespace game {

class ActivityObjectHandler;
class HiddenContentByRoom;
class IMapWalkable;
class MapObjectHandler;
class MapPetBehaviour;
class RoomHandler;
enum class Scenes : int;

class MapManager : public MonoSingleton<MapManager> {
public:
    using Pets = std::vector<engine::Ref<MapPetBehaviour>>;

    // --- pets --------------------------------------------------------------------------------------------------------
    const Pets& GetHatchedPets();
    const Pets& GetCradlePets();
    const Pets& GetPetsList() const { return pets; }
    std::vector<MapPetBehaviour*> GetActivePetsList() const;  // the enabled ones
    static bool CheckUnlockedPetsByBreed(const std::vector<std::string>& owned, const std::string& breed);

    // --- what walks --------------------------------------------------------------------------------------------------
    void AssignWalkable(IMapWalkable& figure);
    void RemoveWalkable(IMapWalkable& figure);
    void AssignPet(MapPetBehaviour& pet);
    void RemovePet(MapPetBehaviour& pet);
    void FadeOutPets(float duration, const engine::GameObject& reference);  // those that stand in front of it
    void FadeInPets(float duration);

    // --- camera ------------------------------------------------------------------------------------------------------
    // Flies to the target, with an arc to the side, and goes on to the room behind the house.
    void EnterRoom(engine::Vec3 target, const engine::Curve& curve, float curveIntensity, Scenes scene,
                   const engine::GameObject& house);
    void ZoomIn(engine::Vec3 target);
    void ZoomOut();

    // --- houses and rides --------------------------------------------------------------------------------------------
    void ReduceBuildTimesBy(float seconds);
    void ShowUnlockedContent();
    void OnPlayButtonPressed();  // play begins: points at the dogs' house, where a new player is expected

    // --- for the test tools ------------------------------------------------------------------------------------------
    void ChangeZoomDuration(float seconds) { zoomDuration = seconds; }
    void ChangeZoomStrength(float strength) { zoomStrength = strength; }
    void ChangeCloseHouseTimer(float seconds) { closeHouseTimer = seconds; }
    float ZoomDuration() const { return zoomDuration; }
    float ZoomStrength() const { return zoomStrength; }
    void AddTestPet(MapPetBehaviour& pet);
    MapPetBehaviour* TakeFirstPet();  // it is in no list any more; null when there is none
    void BuildCatsRoom() { DebugBuild(MapObjectEnum::CatsRoom); }
    void BuildBunniesRoom() { DebugBuild(MapObjectEnum::BunniesRoom); }
    void BuildTreeSlide() { DebugBuild(MapObjectEnum::TreeSlide); }
    void BuildSeesaw() { DebugBuild(MapObjectEnum::Seesaw); }
    void BuildFerrisWheel() { DebugBuild(MapObjectEnum::FerrisWheel); }

    void Created() override;
    void Started() override;
    void AppPaused(bool paused) override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void InitializePets();
    void ShowWhatWaits();
    void CountVisit() const;
    std::vector<MapObjectHandler*> MapObjects() const;  // houses, then rides
    void DebugBuild(MapObjectEnum object);
    void LeaveTo(Scenes scene);

    float fadeCof = 4;                // depth in front of an entered house within which figures fade
    float fadeHideThreshold = 0.15f;  // share of that depth within which they vanish
    float closeHouseTimer = 0;        // seconds; testers set it
    float zoomDuration = 0.6f, roomEnterZoomDuration = 1.2f;
    float zoomStrength = 0.5f;  // share of the way to a zoom's target
    std::vector<engine::Ref<RoomHandler>> rooms;
    std::vector<engine::Ref<ActivityObjectHandler>> actionObjects;
    Pets pets;
    engine::Ref<engine::GameObject> dogsRoomHintHand, dogRoomParticles, confettiButton;

    bool isEnteringRoom = false, isLeaving = false, petsInitialized = false;
    engine::Ref<engine::Camera> cam;
    engine::Vec3 initialCamPos{0};
    std::vector<engine::Ref<HiddenContentByRoom>> lockedContentControllers;
    std::vector<IMapWalkable*> activeWalkableList;  // they leave it when they are disabled
    std::vector<MapPetBehaviour*> activePets;       // likewise
    Pets hatchedPets, cradlePets;
    engine::Tween zoom;
    std::optional<double> pauseTime;  // device seconds, while there are no frames
};

}  // namespace game
