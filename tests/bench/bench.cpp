/*
 * Runs the app headless in a data folder of its own and drives it frame by frame: waits, taps and
 * drags all end in Frame, which hands the app a step of simulated time. Touches are queued first
 * and met by the frame that follows, so a press, a move and a release each cost one frame. An
 * object's name becomes a place in pixels by projecting its middle and asking the hit test who
 * would get the touch there. Restart and Kill both end the app and go through Start again, with a
 * later clock on the same folder.
 */
#include "tests/bench/bench.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"

using namespace engine;

namespace {

std::filesystem::path NewFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "game-XXXXXX").string();
    // mkdtemp writes over the six X in the string itself, so name holds the real path afterwards,
    // and two benches at once never share a folder.
    if (!mkdtemp(name.data())) throw std::runtime_error("there is no folder for the test's files");
    return name;
}

// Goes depth first, so a parent comes before its children. With active set, a hidden namesake is
// passed over and the search goes on behind it.
GameObject* FindBelow(GameObject& object, const std::string& name, bool active) {
    if (object.name == name && (!active || object.IsActiveInHierarchy())) return &object;
    for (GameObject* child : object.Children())
        if (GameObject* found = FindBelow(*child, name, active)) return found;
    return nullptr;
}

Vec3 MiddleOf(const GameObject& object) {
    const RectTransform* rect = RectOf(object);
    if (!rect) return object.Position();
    const auto corners = rect->WorldCorners();
    // Corners 0 and 2 lie opposite each other: (0, 0) and (200, 100) give (100, 50).
    return (corners[0] + corners[2]) * 0.5f;
}

// Where the middle of the object may be on the screen, as each camera sees it.
std::vector<Vec2> MiddlesOnScreen(const GameObject& object) {
    const Vec3 middle = MiddleOf(object);
    std::vector<Vec2> places{Vec2(middle)};  // of a canvas that lies directly on the screen
    // Some of these places can be wrong for the object, as it is not known which camera shows it;
    // callers test each one.
    for (Camera* camera : Camera::All()) places.emplace_back(camera->WorldToScreen(middle));
    return places;
}

bool Hits(Vec2 place, const GameObject& object) {
    if (!IsOnScreen(place)) return false;
    const PointerHit hit = HitTest(place);
    return hit && hit.object->IsChildOf(object);
}

// Touches the screen everywhere and takes the place that is most in the middle of all that hit.
std::optional<Vec2> SearchScreen(const GameObject& object) {
    constexpr int kStep = 16;  // pixels; nothing that a child should hit is smaller
    std::vector<Vec2> hits;
    Vec2 sum(0);
    // Starts half a step in, at 8, 24, 40 and so on. A screen of 1280 x 720 takes 80 x 45 = 3600
    // hit tests, so this is the last resort.
    for (int y = kStep / 2; y < Screen::Height(); y += kStep)
        for (int x = kStep / 2; x < Screen::Width(); x += kStep)
            if (Hits(Vec2(x, y), object)) sum += hits.emplace_back(x, y);
    if (hits.empty()) return std::nullopt;
    // The average itself may miss, as with a ring or an object covered in its middle, so the hit
    // nearest to it is returned.
    const Vec2 middle = sum / static_cast<float>(hits.size());
    return *std::min_element(hits.begin(), hits.end(),
                             [&](Vec2 a, Vec2 b) { return Distance(a, middle) < Distance(b, middle); });
}

std::optional<Vec2> PlaceToTouch(const GameObject& object) {
    // Canvases are brought up to date first, since a test may have changed objects after the last
    // frame.
    UpdateCanvases();
    for (const Vec2 place : MiddlesOnScreen(object))
        if (Hits(place, object)) return place;
    return SearchScreen(object);
}

}  // namespace

bool IsOnScreen(Vec2 place) {
    // The far edges are outside: with a width of 1280, x may be 1279.5 but not 1280.
    return place.x >= 0 && place.y >= 0 && place.x < static_cast<float>(Screen::Width()) &&
           place.y < static_cast<float>(Screen::Height());
}

Bench::Bench(void (*startUp)(), std::string scene, bool graphics, Size screen) : startUp(startUp), folder(NewFolder()) {
    options.headless = true;
    options.graphics = graphics;
    options.scene = std::move(scene);
    options.dataDir = folder;
    options.width = screen.width;
    options.height = screen.height;
    // Comes last because the app is built from the options. Frame is virtual, but during
    // construction Bench's own version runs.
    Start();
}

Bench::~Bench() {
    // The app goes first, as it may still write into the folder while it quits. The error code
    // keeps a failed removal from throwing out of the destructor.
    app.reset();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

void Bench::Start() {
    app = std::make_unique<engine::App>(options);
    // Clock and seed are set before startUp, so whatever it reads or draws is the same in each
    // run.
    Time::SetLocal(now);
    Random::Seed(1);
    startUp();
    Frame();
    if (!options.scene.empty()) RunUntil([&] { return World::ActiveScene() == options.scene; });
}

void Bench::Restart(Seconds away) {
    // Read while the old app still lives, so time that has passed on its clock is kept and away is
    // added on top.
    now = Time::Local().AddSeconds(away.count());
    app.reset();
    Start();
}

void Bench::Kill(Seconds away) {
    const std::filesystem::path kept = folder.string() + "-kept";
    // Saves already under way are completed before the copy is taken. What the app writes while it
    // is being destroyed goes into the old folder, which the copy then replaces. The old folder
    // must be gone before the rename, because a directory can't be renamed onto one that has
    // files.
    FinishSaving();
    std::filesystem::copy(folder, kept, std::filesystem::copy_options::recursive);
    now = Time::Local().AddSeconds(away.count());
    app.reset();
    std::filesystem::remove_all(folder);
    std::filesystem::rename(kept, folder);
    Start();
}

// --- time ------------------------------------------------------------------------------------------------------------

void Bench::Frame(Seconds step) {
    app->Frame(step.count());
}

void Bench::Run(Seconds time, Seconds step) {
    // Half a step of tolerance absorbs rounding in the sum: 50 ms at 1/60 s gives exactly 3
    // frames. A time of less than half a step runs none.
    for (Seconds passed(0); passed < time - step / 2; passed += step) Frame(step);
}

void Bench::RunUntil(const std::function<bool()>& done, Seconds limit) {
    // done is asked before the first frame, so something already true costs no time, and once more
    // when the limit is reached, before the throw.
    for (Seconds passed(0); !done(); passed += Seconds(1 / 60.0)) {
        if (passed >= limit) throw std::runtime_error("what was waited for did not happen in time");
        Frame();
    }
}

void Bench::Pause(Seconds away) {
    app->SetPaused(true);
    // The clock jumps between the two calls, so the app hears of the pause before the time is gone
    // and of its return afterwards.
    Time::Skip(away.count());
    app->SetPaused(false);
    Frame();
}

// --- fingers ---------------------------------------------------------------------------------------------------------

void Bench::Press(Vec2 place) {
    finger = place;
    Input::QueueTouch(0, place, TouchPhase::Began);
    Frame();
}

void Bench::MoveTo(Vec2 place) {
    finger = place;
    Input::QueueTouch(0, place, TouchPhase::Moved);
    Frame();
}

void Bench::Release() {
    // The touch ends where Press or MoveTo last put the finger.
    Input::QueueTouch(0, finger, TouchPhase::Ended);
    Frame();
}

void Bench::Tap(Vec2 place) {
    Press(place);
    Run(50ms);
    Release();
    Frame();
}

void Bench::Tap(const std::string& object) {
    Tap(PlaceOf(object));
}

void Bench::Drag(Vec2 from, Vec2 to, Seconds time) {
    Press(from);
    // One move for each frame: 500 ms gives 30. Very short drags still get 2, and the last move
    // lands exactly on the target.
    const int steps = std::max(2, static_cast<int>(time.count() * 60));
    for (int i = 1; i <= steps; ++i) MoveTo(Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)));
    Release();
    Frame();
}

void Bench::Drag(const std::string& object, Vec2 to, Seconds time) {
    Drag(PlaceOf(object), to, time);
}

Vec2 Bench::PlaceOf(const std::string& name) {
    const GameObject& object = Find(name);
    if (!object.IsActiveInHierarchy()) throw std::runtime_error(object.Path() + " is hidden: nobody can touch it");
    if (const auto place = PlaceToTouch(object)) return *place;
    std::string covers = "nothing there takes touches";
    // Only explains the failure: it names what was hit at the object's projected middles, the last
    // one found if there are several.
    for (const Vec2 place : MiddlesOnScreen(object))
        if (const PointerHit hit = IsOnScreen(place) ? HitTest(place) : PointerHit())
            covers = hit.object->Path() + " is in front";
    throw std::runtime_error(object.Path() + " cannot be touched: " + covers);
}

// --- looking ---------------------------------------------------------------------------------------------------------

GameObject& Bench::Find(const std::string& name) {
    if (name.starts_with('/'))
        if (GameObject* object = World::Find(name)) return *object;
    // The first pass covers all roots, so an active object in a late root wins over a hidden
    // namesake in an early one.
    for (const bool active : {true, false})
        for (GameObject* root : World::Roots())
            if (GameObject* found = FindBelow(*root, name, active)) return *found;
    throw std::runtime_error("there is no object named " + name);
}

bool Bench::Shows(const std::string& name) {
    if (const GameObject* object = name.starts_with('/') ? World::Find(name) : nullptr)
        return object->IsActiveInHierarchy() && PlaceToTouch(*object).has_value();
    // Only the first active object of that name decides, even if a later namesake could be
    // touched.
    for (GameObject* root : World::Roots())
        if (GameObject* object = FindBelow(*root, name, true)) return PlaceToTouch(*object).has_value();
    return false;
}

std::vector<std::string> Bench::Texts() {
    UpdateCanvases();
    std::vector<std::string> texts;
    for (const Label* label : World::FindAll<Label>()) {
        const std::vector<Vec2> places = MiddlesOnScreen(label->object());
        // One place on the screen is enough. Unlike in Shows, a label that something covers still
        // counts.
        if (label->IsEnabled() && label->color.a > 0 && std::any_of(places.begin(), places.end(), IsOnScreen))
            texts.push_back(label->Text());
    }
    return texts;
}

bool Bench::Reads(const std::string& text) {
    const std::vector<std::string> texts = Texts();
    return std::find(texts.begin(), texts.end(), text) != texts.end();
}

std::vector<std::string> Bench::TakeErrors() {
    return TakeLoggedErrors();
}
