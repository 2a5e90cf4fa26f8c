// Puppets have what they name, and pets can play what their catalogue names.

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/data/files.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "game/animation/animationsnames.h"
#include "tests/bench/game.h"

using namespace engine;
using namespace game;

namespace {

TEST(Rigs, ShowPicturesThatExist) {
    Game game;
    const std::filesystem::path folder = ShippedFolder() / "rigs";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        // The asset name is the path below the rigs folder without its extension, with subfolders
        // kept, as in "pets/dog".
        const std::string name = std::filesystem::relative(entry.path(), folder).replace_extension().string();
        const Ref<Rig> rig = Assets::Load<Rig>(name);
        for (const SkinRef& skin : rig->skins) {
            for (const Skin::Entry& shown : skin->Entries()) {
                const std::string& sprite = shown.picture.sprite;
                // An entry may name no sprite at all; only a name that leads nowhere fails.
                EXPECT_TRUE(sprite.empty() || Assets::Exists<Sprite>(sprite))
                    << name << ", " << skin->name << ": " << sprite;
            }
        }
        // The flicker check below is for toys alone; other rigs are done once their skins have
        // been checked.
        if (!name.starts_with("toys/")) continue;
        for (const RigAnimation& animation : rig->animations) {
            const auto& pictures = animation.motion.pictures;
            // Compares neighbours in the list, so a change of slot starts afresh. Changes at 0.50
            // s and 0.51 s in one slot fail, since 0.01 s is less than the 0.02 s required, which
            // is slightly longer than a frame at 60 a second.
            for (std::size_t i = 1; i < pictures.size(); ++i)  // no other face for a single frame
                EXPECT_TRUE(pictures[i].slot != pictures[i - 1].slot || pictures[i].time - pictures[i - 1].time > 0.02f)
                    << name << " flickers at " << pictures[i].time;
        }
    }
}

// The choice lists of all groups that every pet draws from, and those of its species.
std::vector<std::string> DrawnNames(AnimationsNames& names, Species species) {
    // These are pointers into names, so its lists must have been filled by UpdateNames before this
    // function copies from them.
    std::vector<AnimationType*> groups{&names.idle,        &names.walk,        &names.talk,
                                       &names.sleep,       &names.wakeUp,      &names.dressUp,
                                       &names.closeUp,     &names.unskippable, &names.happyEmotions,
                                       &names.sadEmotions, &names.toys.ball,   &names.reactionAnimations};
    const DogToysAnimations& dogs = names.toys.dogs;
    const CatToysAnimations& cats = names.toys.cats;
    const BunnyToysAnimations& bunnies = names.toys.bunnies;
    std::vector<const AnimationType*> own;
    if (species == Species::dog) own = {&dogs.piano, &dogs.waterToy, &dogs.swingTire, &dogs.lavaLamp, &dogs.frisbee};
    if (species == Species::cat) own = {&cats.box, &cats.massager, &cats.bubbleMachine, &cats.laserAnimations};
    if (species == Species::bunny)
        own = {&bunnies.obstacleCourse, &bunnies.grassBag, &bunnies.trampoline, &bunnies.miniTree};
    own.insert(own.end(), groups.begin(), groups.end());
    std::vector<std::string> all;
    // A clip that stands in several groups is listed several times, which merely repeats its
    // check.
    for (const AnimationType* group : own) all.insert(all.end(), group->animations.begin(), group->animations.end());
    return all;
}

// Walks through 26 breeds at two stages each, 52 pets in all. Breeds of a species share one rig
// and differ in their skin, so the rig is loaded once per species, while the catalogue is filled
// anew for each breed and stage.
TEST(Rigs, EveryPetPlaysItsCatalogue) {
    Game game;
    const std::vector<std::pair<Species, std::vector<Breed>>> pets{
        {Species::dog,
         {Breed::retriever, Breed::dalmatian, Breed::bernese, Breed::pomeranian, Breed::cockapoo, Breed::rainbowCorgi,
          Breed::portoDog, Breed::huskyDog, Breed::poodleDog}},
        {Species::cat,
         {Breed::orangeCat, Breed::calicoCat, Breed::blackCat, Breed::whiteCat, Breed::siameseCat, Breed::galaxyCat,
          Breed::moodiCat, Breed::bengalCat}},
        {Species::bunny,
         {Breed::greyBunny, Breed::blackBunny, Breed::whiteBunny, Breed::pinkBunny, Breed::purpleBunny,
          Breed::glitterBunny, Breed::multiBunny, Breed::easterBunny, Breed::californianBunny}}};
    for (const auto& [species, breeds] : pets) {
        const Ref<Rig> rig = Assets::Load<Rig>("pets/" + ToString(species));
        for (const Breed breed : breeds) {
            for (const Stage stage : {Stage::Child, Stage::Adult}) {
                const std::string skin = ToString(breed) + ToString(stage);
                EXPECT_TRUE(rig->FindSkin(skin)) << skin;
                // A fresh object each time, so no names from the breed or stage before can remain
                // and hide a gap.
                AnimationsNames names;
                // The function passed along lets the catalogue ask this very rig whether it has a
                // clip of a given name.
                names.UpdateNames(
                    {stage, breed, [&](const std::string& name) { return rig->FindClip(name) != nullptr; }});
                EXPECT_EQ(names.idle.GetListCount(), 6) << skin;
                // Names are checked after the catalogue has made its choice, so this covers what a
                // pet would really draw. A clip of a tenth of a second or less fails like one that
                // has no length.
                for (const std::string& name : DrawnNames(names, species))
                    EXPECT_GT(rig->Duration(name), 0.1f) << skin << ": " << name;
            }
        }
    }
}

// Half-grown pets move half like the young and half like the grown: full circles would add up to whirling legs.
TEST(Rigs, NoLegTurnsFullCircleInAGait) {
    Game game;
    for (const char* species : {"dog", "cat", "bunny"}) {
        for (const RigAnimation& gait : Assets::Load<Rig>(std::string("pets/") + species)->animations) {
            // Animations without a speed don't carry the pet along and may turn as they like.
            if (gait.speed == 0) continue;
            // Both ends of the mix are checked, since either could bring in the large angle. For
            // instance 350 degrees looks the same as -10, but halfway between the two lies 170,
            // which points the leg the other way.
            for (const RigMotion* body : {&gait.motion, &gait.young}) {
                for (const MotionLine& line : body->lines) {
                    if (line.channel != MotionChannel::Rotation) continue;
                    // All lines of a motion share one array of values, and each owns a stretch of
                    // it: first 12 and count 3 mean the values 12, 13 and 14.
                    for (std::uint32_t key = line.first; key < line.first + line.count; ++key)
                        EXPECT_LT(std::abs(body->values[key]), 180) << species;
                }
            }
        }
    }
}

}  // namespace
