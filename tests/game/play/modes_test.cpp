// The modes of a room begin at unlucky moments of one another. When all are over, whatever is shown, touched and heard
// there is as it was before.

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <iostream>
#include <map>
#include <optional>
#include <set>
#include <utility>

#include "engine/audio/audiosource.h"
#include "engine/core/format.h"
#include "engine/core/input.h"
#include "engine/data/record.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointerraycaster.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/selectable.h"
#include "game/animation/animationscontroller.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/pets/petdragcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petuimodule.h"
#include "game/records/savedkeys.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/gamemanager.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using engine::GameObject;

namespace {

// --- what is there ---------------------------------------------------------------------------------------------------

using Sight = std::map<std::string, std::string>;  // of every object and component, by its path

// Rounds to hundredths, so that tiny drifts do not count as changes: 1.234 becomes 1.23. Adding
// zero turns the -0 that comes from -0.004 into 0, which would otherwise be written differently.
std::string Text(engine::Vec3 v) {
    for (int i = 0; i < 3; ++i) v[i] = std::round(v[i] * 100) / 100 + 0.f;  // no -0
    return engine::Format("{} {} {}", v.x, v.y, v.z);
}

// Parts of these kinds are compared with all their fields. Describe() reduces the others to a few
// words, because more of them may change without anything being wrong.
bool IsSeenOrTouched(engine::Component& part) {
    using namespace engine;
    return dynamic_cast<Renderer*>(&part) || dynamic_cast<Graphic*>(&part) || dynamic_cast<CanvasGroup*>(&part) ||
           dynamic_cast<Selectable*>(&part) || dynamic_cast<Collider*>(&part) || dynamic_cast<Camera*>(&part) ||
           dynamic_cast<PointerRaycaster*>(&part);
}

std::string Describe(engine::Component& part) {
    // Comes first, so that the fields of a part that is switched off do not matter.
    if (!part.IsEnabled()) return "off";
    if (IsSeenOrTouched(part)) return engine::WriteRecord([&](engine::FieldList& f) { part.Fields(f); });
    // Of an animation only the tint is compared, not the pose, which differs from moment to
    // moment.
    if (auto* skeleton = dynamic_cast<engine::SkeletonAnimation*>(&part); skeleton && skeleton->rig) {
        const engine::Color tint = skeleton->GetColor();
        return engine::Format("tinted {} {} {} {}", tint.r, tint.g, tint.b, tint.a);
    }
    if (const auto* sound = dynamic_cast<engine::AudioSource*>(&part)) {
        // Only loops count. A sound that plays once is written as "nothing" at volume 0, whether
        // it is just playing or not.
        const bool goesOn = sound->loop && sound->IsPlaying();
        return engine::Format("{} {} {}", sound->mute ? "muted" : "heard", goesOn ? sound->clip->name : "nothing",
                              goesOn ? sound->volume : 0);
    }
    return "on";
}

// Pets go their own ways: see FaultsOfPets.
void Look(const GameObject& object, const std::string& above, Sight& sight) {
    if (object.Get<PetBehaviour>()) return;
    std::string path = above + "/" + object.name;
    while (sight.contains(path)) path += "'";
    sight[path] = object.IsActive() ? "shown" : "hidden";
    // Nothing is recorded below a hidden object. If it was shown before, its own entry tells of
    // the change, and Changed() passes over the entries that are gone.
    if (!object.IsActive()) return;
    std::string& place = sight[path + " stands"];
    place = "in layer " + std::to_string(object.layer) + " scaled " + Text(object.LocalScale());
    // Positions count for interface elements and cameras only; other things in the room may move
    // about.
    if (engine::RectOf(object) || object.Get<engine::Camera>()) place += " at " + Text(object.LocalPosition());
    for (engine::Component* part : object.Components()) sight[path + "#" + part->Type().name] = Describe(*part);
    for (const GameObject* child : object.Children()) Look(*child, path, sight);
}

Sight Look() {
    Sight sight;
    for (const GameObject* root : engine::World::Roots()) Look(*root, "", sight);
    // These two states belong to no object, so the walk through the scene would miss them.
    sight["the view can be wiped"] = engine::Format("{}", CameraMovementController::CanMove());
    sight["things can be touched"] = engine::Format("{}", !GameManager::InputShouldBeBlocked());
    return sight;
}

// Of what was there before; the rest comes and goes, like confetti.
std::set<std::string> Changed(const Sight& before, const Sight& now) {
    std::set<std::string> changed;
    for (const auto& [path, text] : before)
        if (const auto found = now.find(path); found != now.end() && found->second != text) changed.insert(path);
    return changed;
}

// Shows both texts from the start of the first value that differs. "0 1.25 3" and "0 1.5 3" part
// at index 4; the last separator before it is at 1, so the result is "1.25 3  ->  1.5 3". Where no
// separator is found, npos + 1 wraps to 0 and the texts are shown from their beginning.
std::string Difference(const std::string& before, const std::string& now) {
    const auto differs = std::ranges::mismatch(before, now).in1 - before.begin();
    const std::size_t from = before.find_last_of(" ,{", static_cast<std::size_t>(differs)) + 1;
    return before.substr(from, 60) + "  ->  " + now.substr(from, 60);
}

// Returns an empty text when all is well, otherwise one line for each fault. It stands in for the
// comparison by Look(), which leaves pets out.
std::string FaultsOfPets() {
    std::string faults;
    RoomPetBehaviour::ForEachPet([&](RoomPetBehaviour& pet) {
        const auto expect = [&](bool fine, const char* fault) {
            if (!fine) faults += "\n  " + pet.object().name + " " + fault;
        };
        expect(!pet.IsInWardrobe() && !pet.IsBirthdayEnabled(), "is in a mode");
        expect(pet.GetCurrentState() != PetState::Disabled, "does nothing");
        expect(pet.object().GetInChildren<engine::SkeletonRenderer>(), "is not seen");
        expect(std::abs(pet.object().Position().x) < 25, "is not in the room");
        expect(pet.Animations().GetSkeletonAnimation().GetColor() == engine::Color(), "is tinted");
        if (pet.IsBusy()) return;  // with a toy, which holds it
        expect(pet.GetDragController()->IsEnabled(), "can't be picked up");
        expect(pet.GetUiModule()->object().IsActive(), "can't say what it needs");
    });
    return faults;
}

// --- a child in a hurry ----------------------------------------------------------------------------------------------

struct Mode {
    std::string name, begin, end;  // what is touched for it; none: it begins or ends by itself
    // EndAll() then demands the same camera position each time the mode is open.
    bool hasItsView = false;       // from a place of its own
};
// Not a path in the scene: PlaceOf() recognises this text and looks for the sign on the pet.
const std::string kSign = "the birthday's sign";
// EndAll() takes the first entry whose end can be touched, so the order decides when several are
// open. An empty `begin` makes Begin() pause the game instead of tapping.
const std::vector<Mode> kModes{{"market", "/Interface/Left/Market", "/Interface/Panels/Market/Exit", true},
                               {"wardrobe", "/Interface/Right/DressUp", "/Interface/DressUp/Done", true},
                               {"redecorating", "/Interface/Right/Decor", "/Interface/Decor/Done"},
                               {"party", kSign, "/Birthday/Party/Screen/Skip", true},
                               {"pause", "/Interface/Pause", "/StartScreen/Screen/Panel/Play"},
                               {"way to a present", "/Interface/Hints/GiftRight", ""},
                               {"time in the background", "", ""}};

class Modes : public testing::TestWithParam<const char*> {
protected:
    void SetUp() override {
        // Set before Play is pressed, so that the game finds these first times already behind it.
        for (const char* known : {"sanctuary_panel_shown", "dressup_panel_shown", saved::kWardrobeEntered})
            SavedStats::SetStat(known, 1);
        SavedStats::SetStat(saved::kDecorShown, 1);
        PressPlay(play);
        GiftBoxController::The().UnboxAllGifts();
        HatchAll(play);
        const auto bring = [this](std::size_t pet) {
            play.Find("/Pets").Children().at(pet)->Children().at(0)->SetActive(true);
            play.Run(100ms);
        };
        // The order gives pets of both kinds: the second one is there when HatchAll() runs again,
        // the third is added afterwards and stays an egg.
        bring(1);
        HatchAll(play);
        bring(2);  // an egg
        ActiveBranch::OnRoomFree().Raise();
        Tidy();
    }
    void TearDown() override {
        if (HasFailure()) std::cerr << "The last that began: " << now << "\n";  // exceptions come without a trace
    }

    // The pets are free, one of them has its birthday, and the view is at its left end.
    void Tidy() {
        for (auto* present : engine::World::FindAll<CoinGiftBoxEntity>(true)) present->object().Destroy();
        Puppy().Growth().SetAge(5000, 1);
        TestRemoveNeeds();
        CameraMovementController::The().UpdateHorizontalPosition(-100);
        play.Run(300ms);
        // Busy pets are freed again at each check, as they may take up something new meanwhile.
        // Babies are left alone. It ends when the birthday's sign can really be touched.
        play.RunUntil([this] {
            RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
                if (pet.GetStage() != Stage::Baby && pet.IsBusy()) pet.ResetActions(true, true);
            });
            return PlaceOf(kSign).has_value();
        });
    }

    // Where a finger would touch it now.
    std::optional<engine::Vec2> PlaceOf(const std::string& button) {
        const bool isSign = button == kSign;
        const GameObject* object = isSign ? Puppy().object().Child("Ui/Birthday") : engine::World::Find(button);
        if (!object || !object->IsActiveInHierarchy()) return {};
        // Asking for the sign thus moves the pet: it is put where the camera looks, since it may
        // have walked out of view.
        if (isSign) Puppy().Movement().SetPosition({engine::Camera::The().object().Position().x, 0, 1});  // in view
        // Positions are only right once the layout is up to date.
        engine::UpdateCanvases();
        // The position may already be in screen coordinates, or it may have to be projected by one
        // of the cameras. All are tried, and the hit test below decides: a button covered by
        // something else yields no place.
        std::vector<engine::Vec2> places{engine::Vec2(object->Position())};
        for (const engine::Camera* camera : engine::Camera::All())
            places.emplace_back(camera->WorldToScreen(object->Position()));
        for (const engine::Vec2 place : places)
            if (const auto hit = IsOnScreen(place) ? engine::HitTest(place) : engine::PointerHit())
                if (hit.object->IsChildOf(*object)) return place;
        return {};
    }

    // Down in the next frame and up in the one after it, where another finger may do the same.
    void Tap(int finger, const std::string& button) {
        // A button that can't be touched now is passed over without a failure, as a player would
        // find nothing there either.
        const auto place = PlaceOf(button);
        if (!place) return;
        engine::Input::QueueTouch(finger, *place, engine::TouchPhase::Began);
        taps.emplace_back(finger, *place);
    }
    // The lifting is queued after a frame has run, so each touch is down for at least one. With a
    // count of 0 nothing happens and the fingers stay down, which lets Cross() put two of them
    // down in the same frame.
    void Frames(int count) {
        while (count-- > 0) {
            play.Frame();
            for (const auto& [finger, place] : std::exchange(taps, {}))
                engine::Input::QueueTouch(finger, place, engine::TouchPhase::Ended);
        }
    }

    // Gives up after 600 frames without a word; the tap that follows then does nothing.
    void Await(const std::string& button) {
        for (int i = 0; i < 600 && !PlaceOf(button); ++i) Frames(1);
    }
    void Begin(int finger, const Mode& mode) { mode.begin.empty() ? play.Pause(60s) : Tap(finger, mode.begin); }

    // As a player does it: by what he sees.
    void EndAll() {
        // `quiet` counts the frames in a row without an active mode or a pause, and 60 are needed,
        // since one mode may let another begin shortly after it. `frames` counts the passes, to
        // stop a game that never comes to rest.
        for (int quiet = 0, frames = 0; quiet < 60; ++quiet, ++frames) {
            if (frames > 3000)
                throw std::runtime_error(GameManager::The().IsGamePaused() ? "the game stays paused"
                                                                           : "a mode never ends");
            Frames(1);
            if (!ActiveBranch::IsAnyBranchActive() && !GameManager::The().IsGamePaused()) continue;
            quiet = 0;
            const auto open =
                std::ranges::find_if(kModes, [this](const Mode& mode) { return PlaceOf(mode.end).has_value(); });
            if (open == kModes.end()) continue;
            // Gives the view time to arrive before it is compared, and a button that was just
            // vanishing time to go.
            Frames(30);
            if (!PlaceOf(open->end)) continue;  // it was closing already
            const std::string view = Text(engine::Camera::The().object().Position());
            // emplace() keeps an entry that exists, so the first visit sets the view and later
            // ones are measured against it.
            const std::string& known = views.emplace(open->name, view).first->second;
            if (open->hasItsView && view != known)
                ADD_FAILURE() << open->name << " is seen from " << view << ", not from " << known;
            Tap(0, open->end);
            Frames(35);
        }
        play.Run(1500ms, 50ms);
    }

    // What is not as before, and stays so.
    std::set<std::string> Faults() {
        std::set<std::string> faults = Changed(before, Look());
        std::erase_if(faults, [this](const auto& path) { return living.contains(path); });
        // A path remains only if it differs at every look. One that is as before even once is
        // dropped, as it merely changes by itself. With up to five rounds of at least three
        // seconds, slow things get time to return.
        for (int look = 0; look < 5 && !faults.empty(); ++look) {
            play.Run(3s, 100ms);
            Tidy();
            const std::set<std::string> changed = Changed(before, Look());
            std::erase_if(faults, [&](const auto& path) { return !changed.contains(path); });
        }
        return faults;
    }

    // The second mode begins so many frames after the first has begun, or after the first is left and lets it begin.
    void Cross(const Mode& first, const Mode& second, int frames, bool isLeft) {
        now =
            engine::Format("{}, {} frames after {} {}", second.name, frames, first.name, isLeft ? "was left" : "began");
        SCOPED_TRACE(now);
        Begin(0, first);
        // 200 frames let the first mode open fully before its end is tapped. Where the second has
        // a button, the count of frames starts when that can be touched.
        if (isLeft) {
            Frames(200);
            Tap(0, first.end);
            if (!second.begin.empty()) Await(second.begin);
        }
        Frames(frames);
        // Another finger than the first, whose touch may still be down when `frames` is 0.
        Begin(1, second);
        Frames(3);
        EndAll();
        // Asked before Tidy(), which resets busy pets and could hide what the modes left behind.
        EXPECT_EQ(FaultsOfPets(), "");
        Tidy();
        for (const std::string& path : Faults()) {
            ADD_FAILURE() << path << ":  " << Difference(before.at(path), Look().at(path));
            // From now on this path is ignored, so that one lasting fault is not reported again by
            // each later crossing.
            living.insert(path);
        }
    }

    Game play{GetParam()};
    std::string now;
    std::vector<std::pair<int, engine::Vec2>> taps;  // that are down
    std::map<std::string, std::string> views;        // where the camera stands, by the mode
    Sight before;
    std::set<std::string> living;  // what changes also without any mode, or is reported already
};

}  // namespace

TEST_P(Modes, GiveTheRoomBackWheneverTheyBegin) {
    for (const Mode& mode : kModes) {
        if (mode.end.empty()) continue;
        now = mode.name;
        // EndAll() enters a mode in `views` when it finds its end, so an entry proves that the
        // mode did begin.
        for (int i = 0; i < 10 && !views.contains(mode.name); ++i) {  // the pet may just have other plans
            Begin(0, mode);
            EndAll();
            Tidy();
        }
        ASSERT_TRUE(views.contains(mode.name)) << mode.name << " never begins";
    }
    // Gives the way to a present something to lead to; Tidy() removes the boxes with coins.
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    Tidy();

    // Taken after each mode that has an end was open once, so that lasting effects of a first
    // visit belong to the state before.
    before = Look();
    // Whatever shows the number of coins now differs from the snapshot and goes into `living`, as
    // money may change during play.
    PlayerController::The().PerformMoneyAddition(1);
    // A hundred seconds without any mode show what changes by itself; the crossings then ignore
    // it.
    for (int look = 0; look < 10; ++look) {
        play.Run(10s, 100ms);
        Tidy();
        living.merge(Changed(before, Look()));
    }

    // Each mode also meets itself. Six of the seven can be tapped to begin and five can be left,
    // which with seven second modes and two delays makes 84 + 70 = 154 crossings.
    for (const Mode& first : kModes)
        for (const Mode& second : kModes)
            for (const int frames : {0, 30}) {
                if (!first.begin.empty()) Cross(first, second, frames, false);
                if (!first.end.empty()) Cross(first, second, frames, true);
            }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

// The parameter serves as the name of the test, so it may hold only letters and digits.
INSTANTIATE_TEST_SUITE_P(Rooms, Modes, testing::Values("DogRoom", "CatRoom", "BunnyRoom"),
                         [](const auto& info) { return info.param; });
