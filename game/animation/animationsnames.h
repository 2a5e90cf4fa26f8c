/*
 * Keeps a pet's animation names as string fields, so that code reads names.care.drinkFirst instead
 * of spelling out the text. AnimationsNames is the root and holds its groups by value; its special
 * and toys groups hold further groups in turn. An AnimatedPet goes in through UpdateNames, which
 * is where a group gets the strings for its fields and its list. Until then they are empty, except
 * in MultiplyAnimations, which fills itself, so the update has to come before the first read.
 */
#pragma once
// The names of all animations that a pet plays, grouped by what it is doing. A group's fields are single names, its
// list is what it draws from at random:
//
//   controller->SetAnimation(names.idle.GetRandom(), 0).SetLoop(true);
//   controller->SetAnimation(names.care.drinkFirst, 0);
//
// Most names begin with the pet's stage ("adult00idle1"), so UpdateNames runs again whenever the stage changes; names
// copied before that stay the old ones.
//
// What only one toy plays, and with grown pets only, needs no entry: the toy may name it itself.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/records/identities.h"

namespace game {

// What the names depend on.
struct AnimatedPet {
    Stage stage = Stage::Adult;
    Breed breed = Breed::retriever;
    // A default-made std::function is empty and throws std::bad_function_call when called, so this
    // has to be set before the pet goes to a group that filters its names.
    std::function<bool(const std::string& animation)> hasAnimation;  // whether the pet's skeleton can play it

    std::string StageWord() const;  // "baby", "child" or "adult"
};

// Knows the list alone, not the fields that derived groups add, so a draw can't reach a name that
// stands in a field but not in the list. A copied group has strings of its own and doesn't follow
// later updates.
struct AnimationType {
    std::vector<std::string> animations;  // the group's choice list; empty for groups that are only read by field

    virtual ~AnimationType() = default;
    virtual void UpdateNames(const AnimatedPet& pet) = 0;

    // A name drawn from those at `from` up to, but without, `to`; from all of them by default. Cut to the list, and
    // "" when nothing is left.
    std::string GetRandom(int from = 0, int to = 0) const;
    // Pairs with GetRandomIndex for callers that want to remember a draw: keep the index and read
    // the name here. For an empty list the index is 0, which is already outside it, so the pair
    // ends in "".
    std::string GetByIndex(int index) const;  // "" outside the list
    int GetRandomIndex() const;               // 0 for an empty list
    int GetListCount() const { return static_cast<int>(animations.size()); }
    bool Contains(std::string_view name) const;

    void AddToList(std::vector<std::string> names);
    // Names that the skeleton lacks are left out, so the list may be shorter than what was passed
    // in, and one index may stand for different names with different pets.
    void AddToListFiltered(const AnimatedPet& pet, std::vector<std::string> names);  // only what the skeleton has
};

struct IdleAnimations : AnimationType {
    std::string idle1, idle2, idle3, idle4, idle5, idle6, idleSpecial;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct WalkAnimations : AnimationType {
    std::string walk1, walk2, walk3;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct RunAnimations : AnimationType {
    std::string run;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct CareActivityAnimations : AnimationType {
    std::string waterDepletion, waterFilling, drinkFirst, drinkSecond, drinkThird, foodDepletion, foodFilling, eatFirst,
        eatSecond, eatThird, shower1, shower2, shower3, shower4, shower5, shower6, shower7, showerIdle, wc1, wc2,
        wc3Smell, userInteraction;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct TalkingAnimations : AnimationType {
    std::string talkingHead1, talkingHead2, talkingHead3, talkingHead4;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct SleepAnimations : AnimationType {
    std::string sleep1, sleep2, sleep3, sleep4, sleepPrepare, jump, jumpStart, jumpEnd;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct WakeUpAnimations : AnimationType {
    std::string wakeUp1, wakeUp2;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct HappyEmotionAnimations : AnimationType {
    std::string confidentEmotion, goofyEmotion, laughEmotion, mischievousEmotion, oopsEmotion, surprisedEmotion,
        thinkingEmotion, toyEmotion;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct SadEmotionAnimations : AnimationType {
    std::string unhappyEmotion, sleepyEyes, sleepyYawning, refuseAction, sleepyCondition, unhappyCondition,
        angryEmotion, boredEmotion, sadEmotion;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct DirtAnimations : AnimationType {
    std::string dirty, dirt0, dirt1, dirt2, dirt3;
    void UpdateNames(const AnimatedPet& pet) override;
};

struct DressUpAnimations : AnimationType {
    std::string idle, jump, jumpEnd, happy1, happy2, happy3, happy4;
    void UpdateNames(const AnimatedPet& pet) override;
    // Takes no AnimatedPet, so there is neither a stage nor a skeleton to ask. It isn't part of
    // the base either: it can't be called through an AnimationType reference.
    void UpdateNamesWithoutPet();  // for the stand-alone copy of the dress-up screen
};

struct CloseUpAnimations : AnimationType {
    std::string down, idle1, idle2, idleInteraction, idleReaction, stand;
    void UpdateNames(const AnimatedPet& pet) override;
};

// Its idleSpecial is a separate string from the one in IdleAnimations, though the fields share a
// name; setting one leaves the other as it was.
struct UnskippableAnimations : AnimationType {
    std::string idleSpecial;
    void UpdateNames(const AnimatedPet& pet) override;
};

// Has no fields, so its names can be reached through the inherited list alone, by a draw or by
// index.
struct HatchCelebrationAnimations : AnimationType {
    void UpdateNames(const AnimatedPet& pet) override;
};

struct ReactionAnimations : AnimationType {
    std::string reactionAngry, reactionBored, reactionConfident, reactionOops;
    void UpdateNames(const AnimatedPet& pet) override;
};

// Inherits a list of its own beside those of its nested groups, and they don't mix:
// special.GetRandom() draws from special.animations, special.portal.GetRandom() from the portal's
// list.
struct SpecialAnimations : AnimationType {
    struct PortalAnimations : AnimationType {
        std::string spawnBallPreparation, spawnTreatPreparation, spawnStart, spawnOpen, spawnTreat1, spawnTreat2,
            spawnTreat3, spawnTreat4, spawnTreat5;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct MultiplyAnimations : AnimationType {
        // The overload without a parameter isn't virtual, so calling it from a constructor is
        // plain. The strings declared below are already constructed when the body runs.
        MultiplyAnimations() { UpdateNames(); }  // the same for every pet: filled at creation
        std::string multiStart, multiTaunt1, multiTaunt2, multiTaunt3, multiTaunt4, multiTaunt5;
        // Still needed although the names don't depend on the pet: the overload below doesn't
        // override the pure virtual function, and without this one the struct would be abstract
        // and couldn't be a member.
        void UpdateNames(const AnimatedPet& pet) override;
        void UpdateNames();
    };

    struct HuskyAnimation : AnimationType {
        std::string snowballStart, snowballRoll, snowballEnd, snowballUserInteraction, switchEye;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct ChocEggAnimation : AnimationType {
        std::string chocEggEat, chocEggSniff, specialIdleConfused;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    PortalAnimations portal;
    MultiplyAnimations multiply;
    HuskyAnimation husky;
    ChocEggAnimation chocEgg;

    // The base keeps no record of nested groups. One that is added above stays empty until its own
    // UpdateNames is called explicitly, unless it fills itself as MultiplyAnimations does.
    void UpdateNames(const AnimatedPet& pet) override;
};

struct DogToysAnimations : AnimationType {
    struct PianoToyAnimations : AnimationType {
        std::string toyPiano1, toyPiano2, toyPiano3, toyPiano4;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct WaterToyAnimations : AnimationType {
        std::string toyWaterToy1, toyWaterToy2, toyWaterToy3, toyWaterToy4;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct SwingTireAnimations : AnimationType {
        std::string toySwingTire, toySwingTire1, toySwingTire2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct LavaLampAnimations : AnimationType {
        std::string toyLavaLamp1, toyLavaLamp2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct FrisbeeAnimations : AnimationType {
        std::string toyFrisbee1, toyFrisbee2, toyFrisbee3, toyFrisbeeWait;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct TugRopeAnimations : AnimationType {
        std::string tugRopeStart, tugRopePlayAlone, tugRopeWin, tugRopeLose, tugRopeJoinFirst, tugRopeJoinSecond,
            tugRopeDrop;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct HowlMeterAnimations : AnimationType {
        std::string howl;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    PianoToyAnimations piano;
    WaterToyAnimations waterToy;
    SwingTireAnimations swingTire;
    LavaLampAnimations lavaLamp;
    FrisbeeAnimations frisbee;
    TugRopeAnimations tugRope;
    HowlMeterAnimations howlMeter;
    // These have no nested group, so they are read straight from here:
    // names.toys.dogs.toySwingSausage.
    std::string toySwingSausage, toySwingSausageExtra, toySwingSausageSmall, toySwingSausageSmallExtra;

    void UpdateNames(const AnimatedPet& pet) override;
};

struct CatToysAnimations : AnimationType {
    struct BoxAnimations : AnimationType {
        std::string inside1, inside2, inside3, inside4, jumpIn, jumpOut;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct ScratcherAnimations : AnimationType {
        std::string jump1, jump1Down, jump2, jump2Down, jump3, jump3Down, rope, scratch;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct MassagerAnimations : AnimationType {
        std::string massager1, massager2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct BubbleMachineAnimations : AnimationType {
        std::string bubbleDirection1, bubbleDirection2, bubbleDirection3, bubbleIdle;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct LaserAnimations : AnimationType {
        std::string laserJump, laserJumpEnd, laserJumpInterval, laserJumpStart, laserRun, laserSmack, laserWait,
            laserSurprised;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct TabletAnimations : AnimationType {
        std::string tablet;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    BoxAnimations box;
    ScratcherAnimations scratcher;
    MassagerAnimations massager;
    BubbleMachineAnimations bubbleMachine;
    LaserAnimations laserAnimations;
    TabletAnimations tabletAnimations;

    void UpdateNames(const AnimatedPet& pet) override;
};

struct BunnyToysAnimations : AnimationType {
    struct ObstacleCourse : AnimationType {
        std::string course1;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct GrassBag : AnimationType {
        std::string jumpIn1, jumpIn2, jumpOut1, jumpOut2, inside1, inside2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    // Shares field names such as jumpIn1 with GrassBag; the nested structs keep them apart, as in
    // bunnies.grassBag.jumpIn1 and bunnies.trampoline.jumpIn1.
    struct Trampoline : AnimationType {
        std::string jumpIn1, jumpIn2, jumpOut1, jumpOut2, jumping1, jumping2, jumping3, jumping4;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    // Adult and child have separate types here because their fields differ: four play names with a
    // start and an end against two play names. A caller therefore picks the member by stage, not
    // just the name.
    struct XylophoneAdult : AnimationType {
        std::string play1, play2, play3, play4, start, end;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct XylophoneChild : AnimationType {
        std::string play1, play2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct MiniTree : AnimationType {
        std::string eat1;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct JackInTheBox : AnimationType {
        std::string jackInTheBoxInstant, jackInTheBoxDelayed, jackInTheBoxWaitStart, jackInTheBoxWait,
            jackInTheBoxWaitEnd;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct DDRMat : AnimationType {
        std::string ddrMatButton, ddrMatDance;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    ObstacleCourse obstacleCourse;
    GrassBag grassBag;
    Trampoline trampoline;
    XylophoneAdult xylophoneAdult;
    XylophoneChild xylophoneChild;
    MiniTree miniTree;
    JackInTheBox jackInTheBox;
    DDRMat ddrMat;

    void UpdateNames(const AnimatedPet& pet) override;
};

// The members for dogs, cats and bunnies exist side by side whatever the pet's breed, so the
// caller has to take the right branch. The ball and the balls machine stand outside the three.
struct ToysAnimations : AnimationType {
    struct BallAnimations : AnimationType {
        std::string toyBall1, toyBall2;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    struct BallsMachine : AnimationType {
        std::string toy, toy1, toy2, toy3, toyKick0, toyKick1, toy0;
        void UpdateNames(const AnimatedPet& pet) override;
    };

    DogToysAnimations dogs;
    CatToysAnimations cats;
    BunnyToysAnimations bunnies;
    BallAnimations ball;
    BallsMachine ballsMachine;

    void UpdateNames(const AnimatedPet& pet) override;
};

// Isn't an AnimationType itself, so it has no list and offers no draw across groups. A misspelt
// field fails to compile, whereas a misspelt name in a string would show up no earlier than at run
// time.
struct AnimationsNames {
    IdleAnimations idle;
    WalkAnimations walk;
    SpecialAnimations special;
    RunAnimations run;
    CareActivityAnimations care;
    TalkingAnimations talk;
    ToysAnimations toys;
    SleepAnimations sleep;
    WakeUpAnimations wakeUp;
    HappyEmotionAnimations happyEmotions;
    SadEmotionAnimations sadEmotions;
    DirtAnimations dirt;
    DressUpAnimations dressUp;
    CloseUpAnimations closeUp;
    UnskippableAnimations unskippable;
    HatchCelebrationAnimations hatchCelebration;
    ReactionAnimations reactionAnimations;

    // The strings change in place: a reference to a field stays valid and reads the new name, but
    // a string_view or c_str() taken from it before may dangle afterwards.
    void UpdateNames(const AnimatedPet& pet);
};

}  // namespace game
