/*
 * Builds the names under which a pet's animations are looked up, from its stage, its breed and
 * fixed texts. AnimationsNames::UpdateNames hands the pet to every group, and groups made of parts
 * hand it on to those. A group stores single names in members for direct use, and many also fill a
 * list from which the AnimationType methods pick by chance or by index. The strings are computed
 * once per update, so a change of stage or breed shows only after UpdateNames runs again.
 */
#include "game/animation/animationsnames.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/shell/extensionmethods.h"

namespace game {

namespace {

// With the stage word "adult" and a breed text of "husky" this gives "adult00idleSpecialHusky".
// Two groups build the name through this one function, so their strings stay equal.
std::string SpecialIdle(const AnimatedPet& pet) {
    return pet.StageWord() + "00idleSpecial" + ToUpperFirst(engine::ToString(pet.breed));
}

}  // namespace

std::string AnimatedPet::StageWord() const {
    // Only the first letter is lowered, as the names start with a small letter: "Adult" becomes
    // "adult".
    return ToLowerFirst(engine::ToString(stage));
}

// Picks from index from up to, but not including, to. In a list of 4, (1, 3) gives index 1 or 2,
// and (2, 9) is cut to (2, 4).
std::string AnimationType::GetRandom(int from, int to) const {
    const int count = GetListCount();
    // Two zeros, and only they, stand for the whole list; (3, 3) is an empty range and gives "".
    if (from == 0 && to == 0) to = count;
    from = std::clamp(from, 0, count);
    to = std::clamp(to, 0, count);
    // The check also covers an empty list, where both bounds are clamped to 0, so the random call
    // never gets an empty range.
    return from < to ? animations[engine::Random::Range(from, to)] : "";
}

std::string AnimationType::GetByIndex(int index) const {
    // An index outside the list gives "" instead of reading past the end, so callers can pass an
    // unchecked number and test the result.
    return index >= 0 && index < GetListCount() ? animations[index] : "";
}

int AnimationType::GetRandomIndex() const {
    // An empty list gives 0 as well, so 0 does not prove that there is an entry; GetByIndex(0)
    // then returns "".
    return animations.empty() ? 0 : engine::Random::Range(0, GetListCount());
}

bool AnimationType::Contains(std::string_view name) const {
    // Searches the list only, by exact text. A name that a group keeps just in a member is not
    // found, even though the group has it.
    return std::find(animations.begin(), animations.end(), name) != animations.end();
}

void AnimationType::AddToList(std::vector<std::string> names) {
    // Replaces the whole list in spite of the method's name, so updating twice leaves no
    // duplicates and no names of an earlier stage.
    animations = std::move(names);
}

void AnimationType::AddToListFiltered(const AnimatedPet& pet, std::vector<std::string> names) {
    // Without a hasAnimation function all names stay. Otherwise the missing ones drop out and the
    // rest move up: if only idle1 and idle3 exist, index 1 is idle3. Do not tie a fixed index to a
    // name in a filtered list.
    if (pet.hasAnimation) std::erase_if(names, [&](const std::string& name) { return !pet.hasAnimation(name); });
    animations = std::move(names);
}

void IdleAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    idle1 = stage + "00idle1";
    idle2 = stage + "00idle2";
    idle3 = stage + "00idle3";
    idle4 = stage + "00idle4";
    idle5 = stage + "00idle5";
    idle6 = stage + "00idle6";
    // Left out of the list, so a random idle is never the special one; UnskippableAnimations lists
    // it instead. The filter does not touch members either: idle6 keeps its name even if the pet
    // lacks that animation.
    idleSpecial = SpecialIdle(pet);
    AddToListFiltered(pet, {idle1, idle2, idle3, idle4, idle5, idle6});
}

void WalkAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    walk1 = stage + "00walk1";
    walk2 = stage + "00walk2";
    walk3 = stage + "00walk3";
    // Unlike the idles, these names are listed without asking hasAnimation, so the list has three
    // entries for each pet and its indexes are fixed.
    AddToList({walk1, walk2, walk3});
}

void RunAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    // Only the member is set here and no list is filled, so use run itself rather than a random
    // pick.
    run = stage + "00run";
}

void CareActivityAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    // The digits after the stage differ within this group: depletion and filling have 01, the
    // others 00. They are part of the name, so a new entry cannot simply copy its neighbour's
    // prefix.
    waterDepletion = stage + "01careActivityDrinkWaterDepletion";
    waterFilling = stage + "01careActivityDrinkWaterFilling";
    drinkFirst = stage + "00careActivityDrinkFirst";
    drinkSecond = stage + "00careActivityDrinkSecond";
    drinkThird = stage + "00careActivityDrinkThird";
    foodDepletion = stage + "01careActivityEatFoodDepletion";
    foodFilling = stage + "01careActivityEatFoodFilling";
    eatFirst = stage + "00careActivityEatFirst";
    eatSecond = stage + "00careActivityEatSecond";
    eatThird = stage + "00careActivityEatThird";
    shower1 = stage + "00careActivityShower1";
    shower2 = stage + "00careActivityShower2";
    shower3 = stage + "00careActivityShower3";
    shower4 = stage + "00careActivityShower4";
    shower5 = stage + "00careActivityShower5";
    shower6 = stage + "00careActivityShower6";
    shower7 = stage + "00careActivityShower7";
    showerIdle = stage + "00careActivityShowerIdle";
    wc1 = stage + "00careActivityWc1";
    wc2 = stage + "00careActivityWc2";
    // The small "s" in "Wc3smell" is part of the text; names are compared exactly, so the member's
    // spelling must not be carried over.
    wc3Smell = stage + "00careActivityWc3smell";
    userInteraction = stage + "00userInteraction";
}

void TalkingAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    talkingHead1 = stage + "01talkingHead1";
    talkingHead2 = stage + "01talkingHead2";
    talkingHead3 = stage + "01talkingHead3";
    talkingHead4 = stage + "01talkingHead4";
    AddToList({talkingHead1, talkingHead2, talkingHead3, talkingHead4});
}

// The pet is ignored: the names start with "adult" at each stage.
void SleepAnimations::UpdateNames(const AnimatedPet&) {
    sleep1 = "adult00sleep1";
    sleep2 = "adult00sleep2";
    sleep3 = "adult00sleep3";
    sleep4 = "adult00sleep4";
    sleepPrepare = "adult00sleepPrepare";
    jump = "adult00sleepJump";
    jumpStart = "adult00sleepJumpStart";
    jumpEnd = "adult00sleepJumpEnd";
    // Only the four sleeping animations are listed, so a random pick cannot land on the
    // preparation or a part of the jump.
    AddToList({sleep1, sleep2, sleep3, sleep4});
}

// As with sleep, the stage plays no part here, and both names can be picked at random.
void WakeUpAnimations::UpdateNames(const AnimatedPet&) {
    wakeUp1 = "adult00sleepWakeUp1";
    wakeUp2 = "adult00sleepWakeUp2";
    AddToList({wakeUp1, wakeUp2});
}

void HappyEmotionAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    // The emotions in the list carry no stage word, so these strings are the same for each pet.
    // Only toyEmotion depends on the stage.
    confidentEmotion = "02emotionConfident";
    goofyEmotion = "02emotionGoofy";
    laughEmotion = "02emotionLaugh";
    mischievousEmotion = "02emotionMischievous";
    oopsEmotion = "02emotionOops";
    surprisedEmotion = "02emotionSurprised";
    thinkingEmotion = "02emotionThinking";
    toyEmotion = stage + "01toyEmotion";
    // toyEmotion is left out, so GetRandom returns one of the seven stage-free emotions.
    AddToList({confidentEmotion, goofyEmotion, laughEmotion, mischievousEmotion, oopsEmotion, surprisedEmotion,
               thinkingEmotion});
}

void SadEmotionAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    unhappyEmotion = stage + "01unhappyEmotion";
    sleepyEyes = stage + "01sleepyEyes";
    sleepyYawning = stage + "01sleepyYawning";
    refuseAction = stage + "00refuseAction";
    sleepyCondition = stage + "00sleepyCondition";
    unhappyCondition = stage + "00unhappyCondition";
    angryEmotion = "02emotionAngry";
    boredEmotion = "02emotionBored";
    sadEmotion = "02emotionSad";
    // The six names built from the stage stay out of the list; refusals and sleepy or unhappy
    // states have to be asked for by member.
    AddToList({angryEmotion, boredEmotion, sadEmotion});
}

void DirtAnimations::UpdateNames(const AnimatedPet&) {
    // Neither stage nor breed enters these names, and no list is filled; the levels dirt0 to dirt3
    // are reached through their members.
    dirty = "03dirty";
    dirt0 = "04dirt0";
    dirt1 = "04dirt1";
    dirt2 = "04dirt2";
    dirt3 = "04dirt3";
}

void DressUpAnimations::UpdateNames(const AnimatedPet&) {
    // The pet is not needed for these names, so both ways of updating end in the same strings.
    UpdateNamesWithoutPet();
}

void DressUpAnimations::UpdateNamesWithoutPet() {
    // The same text that IdleAnimations gives idle1 for an adult, fixed here whatever the stage.
    idle = "adult00idle1";
    jump = "adult00dressupJump";
    jumpEnd = "adult00dressupJumpEnd";
    happy1 = "dressupHappy1";
    happy2 = "dressupHappy2";
    happy3 = "dressupHappy3";
    happy4 = "dressupHappy4";
    // Only the happy animations are open to chance; idle and the two jump names are for direct
    // use.
    AddToList({happy1, happy2, happy3, happy4});
}

void CloseUpAnimations::UpdateNames(const AnimatedPet&) {
    down = "adult00closeUpDown";
    idle1 = "adult00closeUpIdle1";
    idle2 = "adult00closeUpIdle2";
    idleInteraction = "adult00closeUpIdleInteraction";
    idleReaction = "adult00closeUpIdleReaction";
    stand = "adult00closeUpStand";
    // Of the names here only the two plain idles are listed, so a random pick never moves the pet
    // down or makes it stand up.
    AddToList({idle1, idle2});
}

void UnskippableAnimations::UpdateNames(const AnimatedPet& pet) {
    idleSpecial = SpecialIdle(pet);
    // A list with a single name, so that Contains can tell whether an animation belongs to this
    // group. The string equals IdleAnimations::idleSpecial after an update with the same pet.
    AddToList({idleSpecial});
}

void HatchCelebrationAnimations::UpdateNames(const AnimatedPet& pet) {
    // These names have no members and are reached only through the list. As it is filtered, it can
    // be shorter than ten or even empty, and GetRandom then returns "".
    AddToListFiltered(
        pet, {"adult00birthdayGrowHappy", "adult00birthdayHappy1", "adult00birthdayHappy2", "adult00birthdayHappy3",
              "adult00birthdayJubilee", "adult00birthdaySurprised2", "adult01talkingHead1", "adult01talkingHead2",
              "adult01talkingHead3", "adult01talkingHead4"});
}

void ReactionAnimations::UpdateNames(const AnimatedPet&) {
    reactionAngry = "adult00reactionAngry";
    reactionBored = "adult00reactionBored";
    reactionConfident = "adult00reactionConfident";
    reactionOops = "adult00reactionOops";
    // The list has a fixed order, angry, bored, confident, oops, so GetByIndex(2) is the confident
    // one.
    AddToList({reactionAngry, reactionBored, reactionConfident, reactionOops});
}

void SpecialAnimations::PortalAnimations::UpdateNames(const AnimatedPet&) {
    spawnBallPreparation = "adult00portalSpawnBallPreparation";
    spawnTreatPreparation = "adult00portalSpawnTreatPreparation";
    spawnStart = "adult00portalSpawnStart";
    spawnOpen = "adult00portalSpawnOpen";
    spawnTreat1 = "adult00portalSpawnTreat1";
    spawnTreat2 = "adult00portalSpawnTreat2";
    spawnTreat3 = "adult00portalSpawnTreat3";
    spawnTreat4 = "adult00portalSpawnTreat4";
    spawnTreat5 = "adult00portalSpawnTreat5";
    // Preparation, start and open are steps of their own and stay out; a random pick gives one of
    // the five treat animations.
    AddToList({spawnTreat1, spawnTreat2, spawnTreat3, spawnTreat4, spawnTreat5});
}

// Deliberately does nothing with a pet: the update of all groups leaves these names as they are.
// They are filled only by the overload without parameters, which has to be called separately
// before use.
void SpecialAnimations::MultiplyAnimations::UpdateNames(const AnimatedPet&) {}

void SpecialAnimations::MultiplyAnimations::UpdateNames() {
    multiStart = "adult00multi";
    multiTaunt1 = "adult00multiTaunt1";
    multiTaunt2 = "adult00multiTaunt2";
    multiTaunt3 = "adult00multiTaunt3";
    multiTaunt4 = "adult00multiTaunt4";
    multiTaunt5 = "adult00multiTaunt5";
    // multiStart is not listed, so a random pick is always a taunt.
    AddToList({multiTaunt1, multiTaunt2, multiTaunt3, multiTaunt4, multiTaunt5});
}

void SpecialAnimations::HuskyAnimation::UpdateNames(const AnimatedPet&) {
    snowballStart = "adult00snowballStart";
    snowballRoll = "adult00snowballRoll";
    snowballEnd = "adult00snowballEnd";
    snowballUserInteraction = "adult00snowballUserInteraction";
    // This name has no stage word, unlike the snowball ones, which are fixed to the adult. No list
    // is filled in this group.
    switchEye = "09huskyRight";
}

void SpecialAnimations::ChocEggAnimation::UpdateNames(const AnimatedPet&) {
    // The members say chocEgg but the texts say "easter"; search for the text when looking for the
    // animation itself.
    chocEggEat = "adult00easterEat";
    chocEggSniff = "adult00easterSniff";
    specialIdleConfused = "adult00easterConfused";
}

void SpecialAnimations::UpdateNames(const AnimatedPet& pet) {
    // The parts share no data, so their order is free. This group fills no list of its own; pick
    // from a part instead.
    portal.UpdateNames(pet);
    multiply.UpdateNames(pet);
    husky.UpdateNames(pet);
    chocEgg.UpdateNames(pet);
}

void DogToysAnimations::PianoToyAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    toyPiano1 = stage + "00toyPiano1";
    toyPiano2 = stage + "00toyPiano2";
    toyPiano3 = stage + "00toyPiano3";
    toyPiano4 = stage + "00toyPiano4";
    AddToList({toyPiano1, toyPiano2, toyPiano3, toyPiano4});
}

void DogToysAnimations::WaterToyAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    toyWaterToy1 = stage + "00toyWaterToy1";
    toyWaterToy2 = stage + "00toyWaterToy2";
    toyWaterToy3 = stage + "00toyWaterToy3";
    toyWaterToy4 = stage + "00toyWaterToy4";
    AddToList({toyWaterToy1, toyWaterToy2, toyWaterToy3, toyWaterToy4});
}

void DogToysAnimations::SwingTireAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    toySwingTire = stage + "00toySwingTire";
    toySwingTire1 = stage + "00toySwingTire1";
    toySwingTire2 = stage + "00toySwingTire2";
    // Filtered, so the count depends on the pet: if toySwingTire1 is missing, toySwingTire2 moves
    // from index 2 to index 1.
    AddToListFiltered(pet, {toySwingTire, toySwingTire1, toySwingTire2});
}

void DogToysAnimations::LavaLampAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    toyLavaLamp1 = stage + "00toyLavaLamp1";
    toyLavaLamp2 = stage + "00toyLavaLamp2";
    AddToList({toyLavaLamp1, toyLavaLamp2});
}

void DogToysAnimations::FrisbeeAnimations::UpdateNames(const AnimatedPet&) {
    toyFrisbee1 = "adult00toyFrisbeeFirst";
    toyFrisbee2 = "adult00toyFrisbeeSecond";
    toyFrisbee3 = "adult00toyFrisbeeThird";
    toyFrisbeeWait = "adult00toyFrisbeeWait";
    // The waiting animation is listed last. GetRandom() can therefore return it, while
    // GetRandom(0, 3) stays with the three others.
    AddToList({toyFrisbee1, toyFrisbee2, toyFrisbee3, toyFrisbeeWait});
}

void DogToysAnimations::TugRopeAnimations::UpdateNames(const AnimatedPet& pet) {
    tugRopeStart = "adult00toyRopeStart";
    tugRopePlayAlone = "adult00toyRopePlayAlone";
    tugRopeWin = "adult00toyRopeTugWin";
    tugRopeLose = "adult00toyRopeTugLose";
    tugRopeJoinFirst = "adult00toyRopeJoinFirst";
    tugRopeJoinSecond = "adult00toyRopeJoinSecond";
    tugRopeDrop = "adult00toyRopeDrop";
    // The pet serves only for the filter, as the names are fixed to the adult. Start, win, lose
    // and drop share one list, so take a certain step from its member, not by index.
    AddToListFiltered(pet, {tugRopeStart, tugRopePlayAlone, tugRopeWin, tugRopeLose, tugRopeJoinFirst,
                            tugRopeJoinSecond, tugRopeDrop});
}

void DogToysAnimations::HowlMeterAnimations::UpdateNames(const AnimatedPet& pet) {
    howl = "adult00toyHowlMeter";
    // The list has one entry or none, so its count tells whether the pet has this animation; the
    // member howl is set in both cases.
    AddToListFiltered(pet, {howl});
}

void DogToysAnimations::UpdateNames(const AnimatedPet& pet) {
    piano.UpdateNames(pet);
    waterToy.UpdateNames(pet);
    lavaLamp.UpdateNames(pet);
    swingTire.UpdateNames(pet);
    frisbee.UpdateNames(pet);
    tugRope.UpdateNames(pet);
    howlMeter.UpdateNames(pet);
    const std::string stage = pet.StageWord();
    // These names belong to the group itself and not to a part. The first two follow the stage,
    // the small ones are fixed to the adult.
    toySwingSausage = stage + "00toySwingSausage";
    toySwingSausageExtra = stage + "00toySwingSausageExtra";
    toySwingSausageSmall = "adult00toySwingSausageSmall";
    toySwingSausageSmallExtra = "adult00toySwingSausageSmallExtra";
}

void CatToysAnimations::BoxAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    inside1 = stage + "00toyBoxInside1";
    inside2 = stage + "00toyBoxInside2";
    inside3 = stage + "00toyBoxInside3";
    inside4 = stage + "00toyBoxInside4";
    jumpIn = stage + "00toyBoxJumpIn";
    jumpOut = stage + "00toyBoxJumpOut";
    // Jumping in and out is left out of the list, so a random pick suits a pet that is already
    // inside.
    AddToList({inside1, inside2, inside3, inside4});
}

void CatToysAnimations::ScratcherAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    jump1 = stage + "00toyScratcherJump1";
    // The downward names end in a small "down", unlike the members. No list is filled, so each
    // jump has to be paired with its own way down by member.
    jump1Down = stage + "00toyScratcherJump1down";
    jump2 = stage + "00toyScratcherJump2";
    jump2Down = stage + "00toyScratcherJump2down";
    jump3 = stage + "00toyScratcherJump3";
    jump3Down = stage + "00toyScratcherJump3down";
    rope = stage + "00toyScratcherRope";
    scratch = stage + "00toyScratcherScratch";
}

void CatToysAnimations::MassagerAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    massager1 = stage + "00toyMassager1";
    massager2 = stage + "00toyMassager2";
    AddToList({massager1, massager2});
}

void CatToysAnimations::BubbleMachineAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    bubbleDirection1 = stage + "00toyBubbleDirection1";
    bubbleDirection2 = stage + "00toyBubbleDirection2";
    bubbleDirection3 = stage + "00toyBubbleDirection3";
    bubbleIdle = stage + "00toyBubbleMachineIdle";
    // bubbleIdle is not listed; a random pick is one of the three directions.
    AddToList({bubbleDirection1, bubbleDirection2, bubbleDirection3});
}

void CatToysAnimations::LaserAnimations::UpdateNames(const AnimatedPet&) {
    laserJump = "adult00toyLaserJump";
    laserJumpEnd = "adult00toyLaserJumpEnd";
    laserJumpInterval = "adult00toyLaserJumpInterval";
    laserJumpStart = "adult00toyLaserJumpStart";
    laserRun = "adult00toyLaserRun";
    laserSmack = "adult00toyLaserSmack";
    laserWait = "adult00toyLaserWait";
    laserSurprised = "adult00toyLaserSurprised";
    // All eight names are listed, also the single parts of a jump. That suits Contains, but a
    // random pick may return a start or an end on its own.
    AddToList(
        {laserJump, laserJumpEnd, laserJumpInterval, laserJumpStart, laserRun, laserSmack, laserWait, laserSurprised});
}

void CatToysAnimations::TabletAnimations::UpdateNames(const AnimatedPet&) {
    tablet = "adult00toyTablet";
    AddToList({tablet});
}

void CatToysAnimations::UpdateNames(const AnimatedPet& pet) {
    // Each part is refreshed on its own and fills its own list; none is filled for the cat toys as
    // a whole.
    box.UpdateNames(pet);
    scratcher.UpdateNames(pet);
    massager.UpdateNames(pet);
    bubbleMachine.UpdateNames(pet);
    laserAnimations.UpdateNames(pet);
    tabletAnimations.UpdateNames(pet);
}

void BunnyToysAnimations::ObstacleCourse::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    course1 = stage + "00toyCourse1";
    AddToList({course1});
}

void BunnyToysAnimations::GrassBag::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    jumpIn1 = stage + "00toyGrassBagJumpIn1";
    jumpIn2 = stage + "00toyGrassBagJumpIn2";
    jumpOut1 = stage + "00toyGrassBagJumpOut1";
    jumpOut2 = stage + "00toyGrassBagJumpOut2";
    inside1 = stage + "00toyGrassBag1";
    inside2 = stage + "00toyGrassBag2";
    // Only the two animations inside the bag are listed; the ways in and out are chosen by member.
    AddToList({inside1, inside2});
}

void BunnyToysAnimations::Trampoline::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    jumpIn1 = stage + "00toyTrampolineJumpIn1";
    jumpIn2 = stage + "00toyTrampolineJumpIn2";
    jumpOut1 = stage + "00toyTrampolineJumpOut1";
    jumpOut2 = stage + "00toyTrampolineJumpOut2";
    // The texts have no "jumping" in them: jumping1 is "toyTrampoline1" after the stage prefix.
    jumping1 = stage + "00toyTrampoline1";
    jumping2 = stage + "00toyTrampoline2";
    jumping3 = stage + "00toyTrampoline3";
    jumping4 = stage + "00toyTrampoline4";
    AddToList({jumping1, jumping2, jumping3, jumping4});
}

void BunnyToysAnimations::XylophoneAdult::UpdateNames(const AnimatedPet&) {
    // Both xylophone groups are filled at each stage with fixed prefixes, so the caller has to
    // choose the group that suits the pet.
    play1 = "adult00toyXylophone1";
    play2 = "adult00toyXylophone2";
    play3 = "adult00toyXylophone3";
    play4 = "adult00toyXylophone4";
    start = "adult00toyXylophoneStart";
    end = "adult00toyXylophoneEnd";
    AddToList({play1, play2, play3, play4});
}

void BunnyToysAnimations::XylophoneChild::UpdateNames(const AnimatedPet&) {
    play1 = "child00toyXylophone1";
    play2 = "child00toyXylophone2";
    // Two melodies only and no start or end names, so code written for the adult group cannot be
    // reused unchanged.
    AddToList({play1, play2});
}

void BunnyToysAnimations::MiniTree::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    eat1 = stage + "00toyMiniTreeEat1";
    AddToList({eat1});
}

void BunnyToysAnimations::JackInTheBox::UpdateNames(const AnimatedPet&) {
    jackInTheBoxInstant = "adult00toyJackInTheBoxFirst";
    jackInTheBoxDelayed = "adult00toyJackInTheBoxSecond";
    jackInTheBoxWaitStart = "adult00toyJackInTheBoxWaitStart";
    jackInTheBoxWait = "adult00toyJackInTheBoxWait";
    jackInTheBoxWaitEnd = "adult00toyJackInTheBoxWaitEnd";
    // The first two entries are the complete variants and the last three the waiting steps, so
    // GetRandom(0, 2) picks between instant and delayed.
    AddToList({jackInTheBoxInstant, jackInTheBoxDelayed, jackInTheBoxWaitStart, jackInTheBoxWait, jackInTheBoxWaitEnd});
}

void BunnyToysAnimations::DDRMat::UpdateNames(const AnimatedPet&) {
    // The text has a small "m" in "DDRmat", unlike the type's name.
    ddrMatButton = "adult00toyDDRmatButton";
    ddrMatDance = "adult00toyDDRmatDance";
    AddToList({ddrMatButton, ddrMatDance});
}

void BunnyToysAnimations::UpdateNames(const AnimatedPet& pet) {
    obstacleCourse.UpdateNames(pet);
    grassBag.UpdateNames(pet);
    trampoline.UpdateNames(pet);
    xylophoneAdult.UpdateNames(pet);
    xylophoneChild.UpdateNames(pet);
    miniTree.UpdateNames(pet);
    jackInTheBox.UpdateNames(pet);
    ddrMat.UpdateNames(pet);
}

void ToysAnimations::BallAnimations::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    toyBall1 = stage + "00toyBall1";
    toyBall2 = stage + "00toyBall2";
    AddToList({toyBall1, toyBall2});
}

void ToysAnimations::BallsMachine::UpdateNames(const AnimatedPet& pet) {
    const std::string stage = pet.StageWord();
    // The digits are 05 here and 00 in the names below, so toy is not just toy1 without its
    // number.
    toy = stage + "05toy";
    toy1 = stage + "00toy1";
    toy2 = stage + "00toy2";
    toy3 = stage + "00toy3";
    toyKick0 = stage + "00toyKick0";
    toyKick1 = stage + "00toyKick1";
    // Fixed to the adult while its neighbours follow the stage. For a pet with the stage word
    // "child", toy1 is "child00toy1" but toy0 stays "adult00toy0".
    toy0 = "adult00toy0";
}

void ToysAnimations::UpdateNames(const AnimatedPet& pet) {
    // Toys of all three kinds are filled whatever the pet is, so a filled name does not mean that
    // this pet can use the toy.
    dogs.UpdateNames(pet);
    cats.UpdateNames(pet);
    bunnies.UpdateNames(pet);
    ball.UpdateNames(pet);
    ballsMachine.UpdateNames(pet);
}

void AnimationsNames::UpdateNames(const AnimatedPet& pet) {
    // A new group must be added here, or its names are not filled by this update. No group reads
    // the names of another, so the order does not matter.
    AnimationType* const groups[] = {&idle,
                                     &walk,
                                     &special,
                                     &run,
                                     &care,
                                     &talk,
                                     &toys,
                                     &sleep,
                                     &wakeUp,
                                     &happyEmotions,
                                     &sadEmotions,
                                     &dirt,
                                     &dressUp,
                                     &closeUp,
                                     &unskippable,
                                     &hatchCelebration,
                                     &reactionAnimations};
    // The call goes through the base pointer to each group's own override. hasAnimation is asked
    // only during this loop, so the pet must already have it set.
    for (AnimationType* group : groups) group->UpdateNames(pet);
}

}  // namespace game
