/*
 * Gives the enum values their text, with one table per enum. The argument of Names only selects
 * the overload, and its value is ignored; Name then uses the value as an index into the table. The
 * tables are constants, so the spans stay valid for the whole run.
 */
#include "game/pets/identities.h"

namespace game {

namespace {
// Entry n names value n: Eating is 4 and stands fifth. The array takes its size from this list, so
// a forgotten entry still compiles, but shifts the names after it and lets Name read past the end.
// None is 36, not 0; a zeroed state reads as Dragged.
constexpr std::string_view kPetState[] = {
    "Dragged", "Idling", "Walking", "Drinking", "Eating", "Wc", "Bathing", "Sleeping", "Arcade",
    "InteractingWithPets", "Hatching", "Closeup", "Piano", "InteractingWithBall", "Box", "ScratcherJump", "Massager",
    "BallsMachine", "DressUp", "PlayingWithMiniBall", "DropMiniBall", "SwingSausage", "SwingTire", "WaterToy",
    "BubbleMachine", "AskingBubbleMachine", "LavaLamp", "AnimatingMovement", "ObstacleCourse", "GrassBag",
    "Trampoline", "Xylophone", "Teleport", "InvisibilityTransition", "AfterActionAdjustingPos", "Portal", "None",
    "SnappingToAction", "Roaming", "Zoomies", "WalkingToAction", "Multiplied", "TreeSlide", "Seesaw", "FerrisWheel",
    "Disabled", "Confetti", "ChocEggSniffingOut", "ChocEggEating", "Dancing", "ScratcherToy", "HatchCelebration",
    "Market", "FrisbeeWindow", "FrisbeeChasing", "FrisbeeCatch", "SpringToy", "MiniTree", "TugRope", "LaserWindow",
    "HowlMeter", "Tablet", "JackInTheBox", "DDR",
};
// A new breed belongs at the end, after californianBunny at 25. Placed next to the breeds with
// powers, 15 to 22, it would renumber those behind it.
constexpr std::string_view kBreed[] = {
    "retriever", "dalmatian", "bernese", "pomeranian", "orangeCat", "calicoCat", "blackCat", "whiteCat", "cockapoo",
    "siameseCat", "greyBunny", "blackBunny", "whiteBunny", "pinkBunny", "purpleBunny", "rainbowCorgi", "galaxyCat",
    "glitterBunny", "portoDog", "moodiCat", "multiBunny", "huskyDog", "easterBunny", "poodleDog", "bengalCat",
    "californianBunny",
};
constexpr std::string_view kStage[] = {
    "Baby", "Child", "Adult",
};
constexpr std::string_view kSpecies[] = {
    "dog", "cat", "bunny",
};
constexpr std::string_view kFeeling[] = {
    "Happy", "Sad",
};
// None is a real entry, so Name works for it as well.
constexpr std::string_view kFacing[] = {
    "Left", "Right", "None",
};
constexpr std::string_view kOnActionFinishState[] = {
    "AdjustToNavMesh", "OffsetOnNavMesh", "RandomizeWalk",
};
}  // namespace

std::span<const std::string_view> Names(PetState) { return kPetState; }
std::span<const std::string_view> Names(Breed) { return kBreed; }
std::span<const std::string_view> Names(Stage) { return kStage; }
std::span<const std::string_view> Names(Species) { return kSpecies; }
std::span<const std::string_view> Names(Feeling) { return kFeeling; }
std::span<const std::string_view> Names(Facing) { return kFacing; }
std::span<const std::string_view> Names(OnActionFinishState) { return kOnActionFinishState; }

}  // namespace game
