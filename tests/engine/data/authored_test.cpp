/*
 * Writes JSON scenes and prefabs into a temporary folder, loads them through the engine and
 * inspects the objects that result. The component types declared first give the files something to
 * fill in: plain values, references to objects, components and assets, and wired calls. A scene
 * test writes its files, calls LoadScene, then ExchangeScenes, and only afterwards looks objects
 * up by path. Logged errors are part of the result: tests of valid files fail on any entry, and
 * the tests of faulty files look for the entries they expect.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/wiredevent.h"
#include "engine/core/world.h"
#include "engine/data/authored.h"
#include "engine/data/dataasset.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"

using namespace engine;

namespace {

struct Recipe : DataAsset {
    int spoons = 0;
    void Fields(FieldList& f) override { f("spoons", spoons); }
};

struct Bowl : Component {
    float fill = 1;
    Color color;
    Ref<Recipe> recipe;
    void Fields(FieldList& f) override {
        f("fill", fill);
        f("color", color);
        f("recipe", recipe);
    }
    // Needs a recipe that is set, since it is read at once. The result shows in fill, so a test
    // can tell that a wired call arrived with its asset.
    void Cook(Ref<Recipe> with) { fill = static_cast<float>(with->spoons); }
    void SetFill(float value) { fill = value; }
    static void Operations(OperationList& o) {
        // Adds the operations of the base class to the list; without this call only the two below
        // would be offered by name.
        Component::Operations(o);
        o("Cook", &Bowl::Cook);
        o("SetFill", &Bowl::SetFill);
    }
};

struct Feeder : Component {
    std::vector<Ref<Bowl>> bowls;
    Ref<GameObject> door;
    WiredEvent onFull;
    void Fields(FieldList& f) override {
        f("bowls", bowls);
        f("door", door);
        f("onFull", onFull);
    }
};

// Adds nothing to Feeder, so a test can tell the two apart only by the type of the component that
// was made.
struct SlowFeeder : Feeder {};

// Stands for a component that cannot be made: the exception has to end as a logged error of the
// object, not stop the loading of the scene.
struct HotBowl : Bowl {
    HotBowl() { throw std::runtime_error("too hot"); }
};

class SceneFiles : public testing::Test {
protected:
    // The process id in the name keeps test processes that run at the same time out of each
    // other's files.
    SceneFiles() : folder(std::filesystem::temp_directory_path() / ("scenes-" + std::to_string(getpid()))) {
        SetFolders({folder, folder, folder});
        Add<Bowl>("Bowl");
        Add<Feeder>("Feeder");
        Add<SlowFeeder>("SlowFeeder");
        Add<HotBowl>("HotBowl");
        AddData<Recipe>("Recipe");
        RegisterAuthoredContent();
        ResetLog();
        Write("data/soup.json", R"({"type": "Recipe", "spoons": 3})");
        // Left has two Bowls, so a plain "Left" has to pick one of them; the tests expect the
        // first, with fill 0.5. Right gets no fill and keeps the default of 1.
        Write("prefabs/feeder.json",
              R"({"name": "Feeder", "components": [{"type": "Feeder", "bowls": ["Left", "Right"]}],
            "children": [{"name": "Left", "components": [{"type": "Bowl", "fill": 0.5}, {"type": "Bowl", "fill": 0.75}]},
                         {"name": "Right", "position": [1, 0, 0], "components": [{"type": "Bowl", "recipe": "soup"}]}]})");
    }
    ~SceneFiles() override {
        // Objects go before the assets their components refer to, and the folder goes last, when
        // nothing loaded from it is left.
        World::Clear();
        Assets::Clear();
        AppStaticBase::ResetAll();
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& file, const std::string& text) { WriteFile(folder / file, text); }
    const std::filesystem::path folder;
};

TEST_F(SceneFiles, JoinPartsPrefabsAndReferences) {
    // The scene is split over two files: the second hangs its objects below Wall and refers to
    // Door, both of which come from the first.
    Write("scenes/Room/1 walls.json",
          R"({"objects": [{"name": "Wall", "children": [{"name": "Door", "active": false}]}]})");
    // A path with a leading slash starts at the scene, others at the top object of the entry, so
    // "Right" is the child of First. "#Bowl[1]" picks the second Bowl of an object. Second
    // replaces the whole list of its prefab by one Bowl that belongs to First.
    Write("scenes/Room/2 toys.json", R"({"objects": [
        {"prefab": "feeder", "name": "First", "parent": "/Wall", "position": [0, 2, 0], "components": [
            {"type": "Feeder", "door": "/Wall/Door", "onFull": [
                {"target": "/Wall/Door", "call": "SetActive", "value": true},
                {"target": "Right", "call": "Cook", "value": "soup"},
                {"target": "/Wall/First/Left#Bowl[1]", "call": "SetFill", "value": 9}]}],
         "children": [{"name": "Left", "components": [{"type": "Bowl", "color": [1, 0, 0, 0.5]}]}]},
        {"prefab": "feeder", "name": "Second", "components": [{"type": "Feeder", "bowls": ["/Wall/First/Left#Bowl[1]"]}]}]})");
    ASSERT_TRUE(World::LoadScene("Room"));
    ASSERT_TRUE(World::ExchangeScenes());
    for (const std::string& error : TakeLoggedErrors()) ADD_FAILURE() << error;

    Feeder& first = *World::Find("/Wall/First")->Get<Feeder>();
    ASSERT_EQ(first.bowls.size(), 2u);
    EXPECT_FLOAT_EQ(first.bowls[0]->fill, 0.5f);
    // Left's entry changes only the color of its first Bowl; the fill checked above still comes
    // from the prefab.
    EXPECT_EQ(first.bowls[0]->color, (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(first.bowls[1]->recipe->spoons, 3);
    // Right stands at (1, 0, 0) in the prefab and First at (0, 2, 0), which add up because Wall
    // stays at the origin.
    EXPECT_EQ(first.bowls[1]->object().Position(), Vec3(1, 2, 0));

    // Door can be referred to although it is inactive; the first wired call then switches it on.
    EXPECT_FALSE(first.door->IsActive());
    first.onFull.Raise();
    EXPECT_TRUE(first.door->IsActive());
    // Cook got the soup recipe and copied its 3 spoons.
    EXPECT_EQ(first.bowls[1]->fill, 3);
    // Second's reference leads to the very Bowl that First's event filled with 9, not to a copy
    // with the prefab's 0.75.
    EXPECT_EQ(World::Find("/Second")->Get<Feeder>()->bowls[0]->fill, 9);
}

TEST_F(SceneFiles, PrefabsNameTheirSceneAndComeInKinds) {
    // "/Door" exists in no prefab. It can only be found once the prefab is placed in a scene that
    // has such an object.
    Write("prefabs/porch.json", R"({"prefab": "feeder", "components": [{"type": "Feeder", "door": "/Door"}]})");
    Write("prefabs/yard.json", R"({"name": "Yard", "children": [{"prefab": "porch", "name": "Porch"}]})");
    // "as" turns the inherited Feeder into a SlowFeeder. Below Yard the same Bowl is called
    // "Porch/Left", because names without a slash start at the top object of the entry, even when
    // written on a child.
    Write("scenes/Room/all.json", R"({"objects": [{"name": "Door"}, {"prefab": "porch", "name": "Porch", "components": [
        {"type": "Feeder", "as": "SlowFeeder", "bowls": ["Left"]}]}, {"prefab": "yard", "children": [
            {"name": "Porch", "components": [{"type": "Feeder", "as": "SlowFeeder", "bowls": ["Porch/Left"]}]}]}]})");
    // Loading must succeed while "/Door" still leads nowhere.
    ASSERT_TRUE(Assets::Load<Prefab>("porch"));  // without a scene
    ASSERT_TRUE(World::LoadScene("Room"));
    ASSERT_TRUE(World::ExchangeScenes());
    for (const std::string& error : TakeLoggedErrors()) ADD_FAILURE() << error;
    for (const char* porch : {"/Porch", "/Yard/Porch"}) {
        // One component means that "as" exchanged the Feeder instead of adding a second one.
        EXPECT_EQ(World::Find(porch)->Components().size(), 1u);
        SlowFeeder* feeder = World::Find(porch)->Get<SlowFeeder>();
        ASSERT_TRUE(feeder) << porch;
        EXPECT_EQ(feeder->door.Get(), World::Find("/Door"));
        // The list given in the scene replaced the two Bowls inherited from feeder.
        EXPECT_EQ(feeder->bowls.size(), 1u);
    }
}

TEST_F(SceneFiles, ChangesOfAPrefabCountBeforeItsNamesDo) {
    // "Gone" names nothing. The scene puts "/Door" in its place before names are looked up, so no
    // error may be logged for it.
    Write("prefabs/porch.json",
          R"({"prefab": "feeder", "components": [{"type": "Feeder", "door": "Gone", "bowls+": ["Left"]}]})");
    Write("scenes/Room/all.json", R"({"objects": [{"name": "Door"}, {"name": "Bowl", "components": [{"type": "Bowl"}]},
        {"prefab": "porch", "name": "Porch", "components": [{"type": "Feeder", "door": "/Door", "bowls+": ["/Bowl"]}],
         "children": [{"name": "Left", "components": [{"type": "Bowl", "color": {"r": 0.5}}]}]}]})");
    ASSERT_TRUE(World::LoadScene("Room"));
    ASSERT_TRUE(World::ExchangeScenes());
    for (const std::string& error : TakeLoggedErrors()) ADD_FAILURE() << error;
    const Feeder& feeder = *World::Find("/Porch")->Get<Feeder>();
    std::string names;
    for (const Ref<Bowl>& bowl : feeder.bowls) names += bowl->object().name + " ";
    // "bowls+" appends where "bowls" would replace: feeder gives Left and Right, porch adds Left
    // again, and the scene adds Bowl. Duplicates stay.
    EXPECT_EQ(names, "Left Right Left Bowl ");
    // Only r was given, so the other channels keep their value of 1.
    EXPECT_EQ(feeder.bowls[0]->color, (Color{0.5f, 1, 1, 1}));
    EXPECT_FLOAT_EQ(feeder.bowls[0]->fill, 0.5f);
}

TEST_F(SceneFiles, EachWordMakesAnObject) {
    // An entry with "each" is repeated for each of its values, with "{}" replaced in names, in
    // paths and in field values. The components of one object can be repeated in the same way.
    Write("scenes/Room/all.json", R"({"objects": [{"name": "Shelf", "children": [
        {"each": ["Red", "Blue"], "name": "{}Bowl", "components": [{"type": "Feeder", "bowls": ["{}Bowl/Inner"]}],
         "children": [{"name": "Inner", "components": [{"type": "Bowl"}]}]},
        {"each": [2, 3], "name": "Cup{}", "components": [{"type": "Bowl", "fill": "{}"}]},
        {"each": ["{}"], "name": "Odd{}"},
        {"name": "Pile", "components": [{"each": [4, 5], "type": "Bowl", "fill": "{}"}]}]}]})");
    ASSERT_TRUE(World::LoadScene("Room"));
    ASSERT_TRUE(World::ExchangeScenes());
    for (const std::string& error : TakeLoggedErrors()) ADD_FAILURE() << error;
    EXPECT_EQ(&World::Find("/Shelf/BlueBowl")->Get<Feeder>()->bowls[0]->object(), World::Find("/Shelf/BlueBowl/Inner"));
    // The text "{}" became the number 3, as a numeric field needs.
    EXPECT_EQ(World::Find("/Shelf/Cup3")->Get<Bowl>()->fill, 3);
    EXPECT_EQ(World::Find("/Shelf/Pile")->Components().size(), 2u);
    // The value is itself "{}" and is put in once, not expanded again.
    EXPECT_TRUE(World::Find("/Shelf/Odd{}"));
}

TEST_F(SceneFiles, InstancesReferToTheirOwnParts) {
    const Ref<Prefab> prefab = Assets::Load<Prefab>("feeder");
    GameObject& room = GameObject::Create("Room");
    Feeder& first = *prefab->Instantiate(&room).Get<Feeder>();
    // Placed at (5, 0, 0) so that its parts can be told from those of the first instance by
    // position.
    Feeder& second = *prefab->Instantiate(Vec3(5, 0, 0), Vec3(0), &room).Get<Feeder>();
    first.bowls[0]->fill = 7;
    // Had both instances shared Left, this would read 7.
    EXPECT_FLOAT_EQ(second.bowls[0]->fill, 0.5f);
    EXPECT_EQ(&second.bowls[1]->object(), room.Children()[1]->Child("Right"));
    EXPECT_EQ(second.bowls[1]->object().Position(), Vec3(6, 0, 0));
    // Assets are shared, unlike objects: both instances refer to the same recipe.
    EXPECT_EQ(first.bowls[1]->recipe, second.bowls[1]->recipe);
}

// Every mistake of an author gives a line with file, object and field, and the rest is loaded.
TEST_F(SceneFiles, NameEachMistake) {
    // Instantiating this without a check for cycles would never end.
    Write("prefabs/ring.json", R"({"name": "Ring", "children": [{"prefab": "ring"}]})");
    Write("prefabs/hot.json", R"({"components": [{"type": "HotBowl"}]})");
    // "Lefd" and "Rigth" match no child of feeder. D and E use the same broken prefab, and each
    // must be reported under its own name.
    Write("scenes/Room/all.json", R"({"objects": [
        {"prefab": "feeder", "name": "B", "active": "no", "scale": [1, 2], "position": [true, 0, 0], 
         "children": [{"name": "Lefd"}, {"name": "Rigth", "position": [1, 0, 0]}]},
        {"prefab": "ring", "name": "C", "tag": "x", "tag": "y"},
        {"prefab": "hot", "name": "D"}, {"prefab": "hot", "name": "E"},
        {"name": "A", "colour": 1, "components": [
        {"type": "Bowel"},
        {"type": "Bowl", "fil": 1, "recipe": "stew", "color": "red"},
        {"type": "Feeder", "door": "Gate", "bowls": ["."], "onFull": [{"target": ".#Bowl", "call": "Burn"}]}]}]})");
    World::LoadScene("Room");
    ASSERT_TRUE(World::ExchangeScenes());
    std::string errors;
    for (const std::string& error : TakeLoggedErrors()) errors += error + "\n";
    const std::string place = "scenes/Room/all.json: /A: ";
    // Only parts of the messages are compared, in no particular order, so further wording or extra
    // entries do not fail the test.
    for (const std::string& mistake : std::vector<std::string>{
             place + "objects have no \"colour\"", place + "there is no component type \"Bowel\"",
             "all.json: /B: \"active\" cannot be \"no\"", "/B: \"scale\" cannot be [1,2]",
             "/B: \"position\" cannot be [true,0,0]", "/B: there is no child \"Lefd\" to change", "\"Right\" misspelt",
             "prefab \"ring\" contains itself", "/D: too hot", "/E: too hot", "\"tag\" stands twice",
             place + "Bowl: there is no field named \"fil\"", place + "Bowl: recipe: there is no",
             place + "Bowl: color: expected an object or list of numbers", place + "Feeder: door: \"Gate\" is no",
             place + "Feeder: onFull[0]: the target has no operation \"Burn\""})
        EXPECT_NE(errors.find(mistake), errors.npos) << mistake << "\nin\n" << errors;
    // "." is A itself. Its Bowl was made despite the wrong fields, so the reference still finds
    // it.
    EXPECT_TRUE(World::Find("/A")->Get<Feeder>()->bowls[0]);
}

TEST_F(SceneFiles, ADamagedSceneLeavesTheRunningOneAlone) {
    // The closing brackets are missing, so the text is not valid JSON.
    Write("scenes/Room/all.json", R"({"objects": [{"name": "A"})");
    GameObject::Create("Here");
    EXPECT_FALSE(World::LoadScene("Nowhere"));
    // Loading a scene that exists succeeds even if its text is damaged; the failure shows in the
    // exchange, which must then keep the objects that are there.
    EXPECT_TRUE(World::LoadScene("Room"));
    EXPECT_FALSE(World::ExchangeScenes());
    EXPECT_FALSE(World::IsLeaving());
    EXPECT_TRUE(World::Find("/Here"));
    // One entry for the scene that does not exist and one for the damaged one.
    EXPECT_EQ(TakeLoggedErrors().size(), 2u);
}

}  // namespace
