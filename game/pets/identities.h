#pragma once
// The small vocabulary by which records, activities, animation names and tutorial steps speak of pets.
// Numbers are stored in records and names are parts of saved keys, skins and animations: change neither.

#include <span>
#include <string_view>

namespace game {

// What a pet is doing. Most values are also the key under which a room activity registers itself.
enum class PetState {
    Dragged, Idling, Walking, Drinking, Eating, Wc, Bathing, Sleeping,
    Arcade, InteractingWithPets, Hatching, Closeup, Piano, InteractingWithBall, Box, ScratcherJump,
    Massager, BallsMachine, DressUp, PlayingWithMiniBall, DropMiniBall, SwingSausage, SwingTire, WaterToy,
    BubbleMachine, AskingBubbleMachine, LavaLamp, AnimatingMovement, ObstacleCourse, GrassBag, Trampoline, Xylophone,
    Teleport, InvisibilityTransition, AfterActionAdjustingPos, Portal, None, SnappingToAction, Roaming, Zoomies,
    WalkingToAction, Multiplied, TreeSlide, Seesaw, FerrisWheel, Disabled, Confetti, ChocEggSniffingOut,
    ChocEggEating, Dancing, ScratcherToy, HatchCelebration, Market, FrisbeeWindow, FrisbeeChasing, FrisbeeCatch,
    SpringToy, MiniTree, TugRope, LaserWindow, HowlMeter, Tablet, JackInTheBox, DDR,
};

enum class Breed {
    retriever, dalmatian, bernese, pomeranian, orangeCat, calicoCat, blackCat, whiteCat, cockapoo, siameseCat,
    greyBunny, blackBunny, whiteBunny, pinkBunny, purpleBunny,
    rainbowCorgi, galaxyCat, glitterBunny, portoDog, moodiCat, multiBunny, huskyDog, easterBunny,  // with powers
    poodleDog, bengalCat, californianBunny,
};

enum class Stage { Baby, Child, Adult };  // a baby is an unhatched egg in its cradle
enum class Species { dog, cat, bunny };
enum class Feeling { Happy, Sad };
enum class Facing { Left, Right, None };  // None leaves the facing as it is

// Where an activity leaves a pet when it hands it back.
enum class OnActionFinishState { AdjustToNavMesh, OffsetOnNavMesh, RandomizeWalk };

// All names in the order of their values.
std::span<const std::string_view> Names(PetState);
std::span<const std::string_view> Names(Breed);
std::span<const std::string_view> Names(Stage);
std::span<const std::string_view> Names(Species);
std::span<const std::string_view> Names(Feeling);
std::span<const std::string_view> Names(Facing);
std::span<const std::string_view> Names(OnActionFinishState);

template <class Enum>
std::string_view Name(Enum value) {
    return Names(value)[static_cast<std::size_t>(value)];
}

}  // namespace game
