/*
 * Starts the game in the sanctuary as a player who has hatched the retriever, and offers taps on
 * the garden's things by number or name. The constructor writes the progress first and then
 * restarts, so the scene is built from the saved state. Checks read either the record of the
 * sanctuary or the objects in the scene, and these can differ until an animation ends or the scene
 * is entered anew.
 */
#pragma once
// The garden with a hatched pet, played with a finger. SHOTS=folder saves the stations as pictures.

#include <cstdlib>

#include "engine/render/camera.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/records/petdata.h"
#include "game/records/savedstats.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "tests/bench/game.h"

class Garden : public Game {
public:
    // Another step starts the garden in the middle of its tutorial.
    explicit Garden(game::SanctuaryTutorial step = game::SanctuaryTutorial::FinishTutorial)
        : Game("Sanctuary", std::getenv("SHOTS") != nullptr) {
        Run(1s);
        game::SavedStats::SetStat("retriever_hatch_confirmed", 1);
        game::SavedStats::SetStat("sanctuary_panel_shown", 1);
        game::SavedStats::SetStat("sanctuary_tutorial_progress", static_cast<int>(step));
        game::DataHandler::SavePetData(game::Breed::retriever, {});
        ComeBack();
    }

    // Leaves the game and returns at once.
    void ComeBack() {
        Restart();
        Run(1s);
        Tap("Play");
        Run(1s);
    }

    bool IsOn(const std::string& object) { return Find(object).IsActiveInHierarchy(); }
    // Taps where a hint's finger points.
    void Follow(const std::string& hand) {
        const engine::GameObject& tip = Find(hand);
        if (!tip.IsActiveInHierarchy()) throw std::runtime_error(hand + " doesn't show");
        const bool onCanvas = hand.starts_with("/Interface");
        const auto& camera = Find(onCanvas ? "/UiCamera" : "/Camera").Need<engine::Camera>();
        Tap(engine::Vec2(camera.WorldToScreen(tip.Position())));
    }
    void TapSpot(int id) { Tap("/Modules/Garden/PlantingSpots/PlantingSpot" + std::to_string(id) + "/Touch"); }
    void TapBasket(int id) { Tap("/Modules/Hatching/Baskets/Basket" + std::to_string(id) + "/Touch"); }
    void TapSeeds(const std::string& plant) { Tap("/Interface/Panels/Seeds/Sheet/List/Cards/" + plant); }
    void TapRecipe(const std::string& recipe) { Tap("/Interface/Panels/Recipes/Sheet/List/Cards/" + recipe); }

    static game::SanctuaryDataController& Record() { return *game::SanctuaryDataController::Instance(); }
    // Tells the step that is recorded, not what the tub shows.
    static game::PlantingSequence Step(int spot) { return Record().GetPlantingSpotInfo(spot).lastPlantingSequence; }

    void Shoot(const std::string& name) {
        // Counting from 100 keeps the pictures in order when sorted by name.
        if (const char* folder = std::getenv("SHOTS"))
            SaveScreenshot(std::string(folder) + "/" + std::to_string(100 + shots++) + "-" + name + ".png");
    }

private:
    int shots = 0;
};
