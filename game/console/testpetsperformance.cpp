/*
 * Lets testers put a load of pets on the map and tune its camera while the game runs. AddControls
 * builds the sliders and buttons, and has to run before pets are added or removed, because
 * ShowCount writes into the label made there. The list of pets belongs to the MapManager; here
 * only the choice of how they walk is kept. Mass actions go to the active pets, while the number
 * shown counts the whole list.
 */
#include "game/console/testpetsperformance.h"

#include <array>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/animation/animationscontroller.h"
#include "game/map/mapmanager.h"
#include "game/map/mappetbehaviour.h"
#include "game/room/walkboundsmanager.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

// Animate draws from the whole array and takes its bound from size(), so names can be added or
// removed here without a change there.
constexpr std::array kAnimations{
    "adult00idle1",  "adult00idle3",  "adult00idle4",     "adult00idle5",     "adult00idle6",     "adult00idle7",
    "adult00sleep1", "adult00sleep2", "adult00sleep3",    "adult00sleep4",    "adult00run",       "adult00walk1",
    "adult00walk3",  "adult00walk4",  "adult00toyPiano1", "adult00toyPiano2", "adult00toyPiano3", "adult00toyPiano4"};
constexpr float kLongestZoom = 3, kLongestHouseTimer = 5;  // seconds

// Each clamp holds a lower and an upper bound, which are regrouped into two opposite corners on
// the ground: x from -5 to 5 and z from -3 to 3 become (-5, 0, -3) and (5, 0, 3).
void Walk(MapPetBehaviour& pet) {
    const WalkBoundsManager& bounds = WalkBoundsManager::The();
    const engine::Vec2 x = bounds.GetXClamp(), z = bounds.GetZClamp();
    pet.StartWalk(engine::Vec3(x.x, 0, z.x), engine::Vec3(x.y, 0, z.y));
}

}  // namespace

void TestPetsPerformance::AddControls(engine::GameObject& group) {
    // The listener copies the member pointer, as it outlives this call. The range is set before
    // the value, so that the value is placed on the final scale, and silently, so that opening the
    // tools changes nothing on the map.
    const auto addSlider = [&](const char* name, float max, float value, void (MapManager::*change)(float)) {
        layout::Text(group, name, 1);
        engine::Slider& slider = layout::Slider(group, 1);
        slider.SetRange(0, max);
        slider.SetValueSilently(value);
        slider.onValueChanged.Add([change](float chosen) { (MapManager::The().*change)(chosen); });
    };
    const MapManager& map = MapManager::The();
    addSlider("Zoom time", kLongestZoom, map.ZoomDuration(), &MapManager::ChangeZoomDuration);
    addSlider("Zoom strength", 1, map.ZoomStrength(), &MapManager::ChangeZoomStrength);
    // This slider starts at 0 whatever the timer is, while the two above start from the map's
    // values.
    addSlider("House timer", kLongestHouseTimer, 0, &MapManager::ChangeCloseHouseTimer);
    petCountText = &layout::Text(group, " ", 1);
    layout::Button(group, "Add pet", 1, [this] { AddAgent(); });
    layout::Button(group, "Remove pet", 1, [this] { RemoveAgent(); });
    layout::Button(group, "Animate", 1, Animate);
    layout::Button(group, "All walk", 1, [this] { StartWalk(); });
    // Made without an action, because the listener needs the finished button to recolour it. Green
    // means that StartWalk hands each pet its own position in place of the walking bounds.
    engine::Button& rides = layout::Button(group, "Off the rides", 1, {});
    layout::SetBackground(rides, layout::kGray);
    rides.onClick.Add(this, [this, &rides] {
        leavesRides = !leavesRides;
        layout::SetBackground(rides, leavesRides ? layout::kGreen : layout::kGray);
    });
    ShowCount();
}

void TestPetsPerformance::ShowCount() {
    petCountText->SetText(engine::Format("{} pets", MapManager::The().GetPetsList().size()));
}

// --- all at once -----------------------------------------------------------------------------------------------------

void TestPetsPerformance::StartWalk() const {
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList())
        leavesRides ? pet->StartWalk(pet->object().Position()) : Walk(*pet);
}

void TestPetsPerformance::Animate() {
    for (MapPetBehaviour* pet : MapManager::The().GetActivePetsList()) {
        // The array has 18 names, and at() throws on an index outside 0 to 17.
        const int drawn = engine::Random::Range(0, static_cast<int>(kAnimations.size()));
        pet->Animations().SetAnimation(kAnimations.at(static_cast<std::size_t>(drawn)), 0).SetLoop(true);
    }
}

// --- more and fewer --------------------------------------------------------------------------------------------------

void TestPetsPerformance::AddAgent() {
    // The first active pet serves as the pattern. Its parent is cloned and not the pet alone, so
    // the copy has the same surroundings and stands beside the original holder. The new pet must
    // be known to the MapManager before the count is shown, or the label would lag by one.
    const auto& living = MapManager::The().GetActivePetsList();
    if (living.empty()) return engine::LogWarning("There is no pet on the map that could be doubled");
    const engine::GameObject& holder = engine::Existing(living.front()->object().Parent());
    engine::GameObject& copy = holder.Clone(holder.Parent());
    auto& pet = engine::Existing(copy.GetInChildren<MapPetBehaviour>(true));
    MapManager::The().AddTestPet(pet);
    Walk(pet);
    ShowCount();
}

void TestPetsPerformance::RemoveAgent() {
    // Null when no pet is left to take; the count is then simply written again.
    if (MapPetBehaviour* pet = MapManager::The().TakeFirstPet()) {
        pet->ResetCurrentActionControllerMidAction();  // its ride is free
        pet->object().Destroy();
    }
    ShowCount();
}

}  // namespace game
