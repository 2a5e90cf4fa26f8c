/*
 * Sets up the process-wide services of the game, drives its frames and takes everything down
 * again. Run feeds Frame either with fixed steps of simulated time or with the measured time of a
 * paced loop. Frame then goes to a covering view or through the phases of the game, which end with
 * destructions and the exchange of scenes. Being paused and being covered are separate states, and
 * the game's objects hear of a pause only once when both overlap. World::IsLeaving cuts a frame
 * short, but never its FinishFrame.
 */
#include "engine/app/app.h"

#include <malloc.h>

#include <algorithm>
#include <cassert>
#include <chrono>
#include <thread>

#include "engine/app/window.h"
#include "engine/audio/audio.h"
#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/data/authored.h"
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "engine/navigation/navigation.h"
#include "engine/net/tasks.h"
#include "engine/net/web.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics2d.h"
#include "engine/render/render.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointers.h"

namespace engine {

namespace {

constexpr double kFrame = 1 / 60.0;  // of simulated time
// Three frames: a tap planned for second 1 is lifted in the frame that holds 1.05, so that press
// and release don't fall into the same one.
constexpr double kTapSeconds = 0.05;
constexpr double kUntilIdle = 5;              // seconds
constexpr int kFramesPerHeadlessImage = 120;  // drawing without a graphics card costs more than all the rest

// Else the C library keeps what large pictures took, after they are gone.
constexpr int kGivenBackAtOnce = 1 << 20;  // bytes

App* running = nullptr;

// The end is left out, and the loop in RunSimulated adds the same kFrame: a moment on the border
// belongs to the later frame alone, and no tap is queued twice.
bool IsFrameOf(double moment, double frameStart) {
    return moment >= frameStart && moment < frameStart + kFrame;
}

Folders FoldersFor(const AppOptions& options) {
    const std::filesystem::path home = DataFolder(options);
    return {home / "private", options.content, home / "preferences"};
}

}  // namespace

// UserFolder creates its folder and may throw, so it is asked only when no other folder is given.
std::filesystem::path DataFolder(const AppOptions& options) {
    return options.dataDir.empty() ? UserFolder() : options.dataDir;
}

App::App(AppOptions given) : options(std::move(given)) {
    assert(!running);
    running = this;
    // This also stops glibc from raising the threshold by itself as large blocks are freed.
    mallopt(M_MMAP_THRESHOLD, kGivenBackAtOnce);
    ResetLog();
    const Folders folders = FoldersFor(options);
    for (const std::filesystem::path& folder : {folders.privateData, folders.preferences}) RemoveUnfinished(folder);
    SetFolders(folders);
    Time::Simulate(options.headless);
    // For a game without a window. With one, Window sets the screen again, to the pixels it really
    // got.
    Screen::Set(options.width, options.height,
                {0, 0, static_cast<float>(options.width), static_cast<float>(options.height)});
    OpenPictures(options.content);
    // Headless without graphics, the window stays null; Draw, RunCover and SaveScreenshot check
    // for that. Rendering starts after it, as it needs the window's context.
    if (!options.headless || options.graphics) {
        window = std::make_unique<Window>(options.width, options.height, options.headless);
        StartRendering();
    }
    Audio::Open(!options.headless);
    RegisterAuthoredContent();
}

App::~App() {
    // Objects hear of the end while all services still stand, and before the preferences are
    // saved, so that what they set now is kept.
    World::RunAppQuit();
    Preferences::Save();
    FinishSaving();
    Web::Shutdown();
    Tasks::Finish();
    World::Clear();
    Assets::Clear();
    // Still inside the destructor's body: the window, a member, and its context go only after it.
    if (window) StopRendering();
    AppStaticBase::ResetAll();
    running = nullptr;
}

App& App::Get() {
    assert(running);
    return *running;
}

// --- the frame -------------------------------------------------------------------------------------------------------

void App::Frame(double seconds) {
    // A pause comes first: even a covering view gets no frame then. The choice is made once a
    // frame, so a view handed over in the middle of one waits for the next.
    if (paused) return;
    if (cover)
        RunCover(seconds);
    else
        RunGameFrame(seconds);
}

// Once a scene change is due, the rest of the frame is left out: nothing of the old scene runs any more.
void App::RunGameFrame(double seconds) {
    Time::BeginFrame(seconds);
    Input::Sample();
    // After a hitch of 2 seconds, tweens on unscaled time and the audio go on by 0.1 only.
    const float step = Time::Delta(), unscaledStep = std::min(Time::UnscaledDelta(), 0.1f);
    auto phase = [](auto run) {
        if (!World::IsLeaving()) run();
    };
    phase([] { Tasks::Deliver(); });
    phase([] { StepPointers(); });
    phase([] { World::RunStarted(); });
    phase([&] { RunPhysics(); });
    // Once more, for what physics and its callbacks created: it is started before its first
    // update.
    phase([] { World::RunStarted(); });
    phase([] { World::RunUpdates(); });
    phase([] { World::RunRoutines(); });
    phase([&] { tween::Step(step, unscaledStep); });
    phase([&] { Navigation::Step(step); });
    phase([&] { StepSkeletons(step); });
    // After the skeletons, so that followers find the bones where this frame has put them.
    phase([] { StepBoneFollowers(); });
    phase([] { World::RunLateUpdates(); });
    phase([&] { Audio::Step(unscaledStep); });
    phase([&] { Draw(); });
    phase([] { World::RunEndOfFrame(); });
    FinishFrame();
}

// Collects frame time and spends it in fixed steps. Were FixedDelta 0.02, a frame of 0.0167 would
// make no step, the second one (0.0333) one step, with 0.0133 left over; Show then gets the share
// 0.67. Leaving is checked between the calls too, as each may begin a change of scene.
void App::RunPhysics() {
    physicsTime += Time::Delta();
    while (physicsTime >= Time::FixedDelta() && !World::IsLeaving()) {
        physicsTime -= Time::FixedDelta();
        World::RunFixedUpdates();
        if (!World::IsLeaving()) Physics::Step();
        if (!World::IsLeaving()) Physics2D::Step();
    }
    const float share = static_cast<float>(physicsTime) / Time::FixedDelta();
    Physics::Show(share);
    Physics2D::Show(share);
}

// Without a question set by OnlyWaitsWhile, lastTouch is renewed at each call and the game never
// counts as idle. The same happens whenever the answer is no.
bool App::IsIdle() {
    if (Input::TouchCount() > 0 || !onlyWaits || !onlyWaits()) lastTouch = Time::UnscaledNow();
    return Time::UnscaledNow() - lastTouch > kUntilIdle;
}

void App::Draw() {
    // Comes before the returns, so that canvases are brought up to date in frames without a
    // picture as well.
    UpdateCanvases();
    if (!window || (options.headless && Time::Frame() % kFramesPerHeadlessImage != 0)) return;
    // IsIdle stands first because it also keeps lastTouch current, which must happen in odd frames
    // too. A touch brings back full drawing at once.
    if (IsIdle() && Time::Frame() % 2 != 0) return;
    RenderFrame();
    window->Show();
}

void App::FinishFrame() {
    World::RunDestructions();
    // A new scene gets its canvases and starts here, before its first frame.
    if (World::ExchangeScenes()) {
        UpdateCanvases();
        World::RunStarted();
    }
    Preferences::Save();
}

// --- covering views --------------------------------------------------------------------------------------------------

void App::Cover(std::unique_ptr<CoveringView> view) {
    cover = std::move(view);
}

// Nobody would tell the game where they are lifted.
void App::LiftFingers() {
    Input::CancelTouches();
    // Under a cover the game's pointers have already been told, when the covering began.
    if (!covered) StepPointers();
}

// `cover` is the view, `covered` says that the game has been told of it. LiftFingers must run
// before `covered` is set, or the pointers would not hear of the cancelled touches.
void App::RunCover(double seconds) {
    if (!covered) {
        LiftFingers();
        covered = true;
        Audio::SetPaused(true);
        World::RunAppPaused(true);
    }
    Input::Sample();
    // No BeginFrame runs under a cover, so simulated time has to be moved on here.
    if (options.headless) Time::Skip(seconds);
    if (cover->Frame(static_cast<float>(seconds))) {
        if (!window || options.headless) return;
        cover->Draw();
        window->Show();
        return;
    }
    cover.reset();
    covered = false;
    Audio::SetPaused(false);
    World::RunAppPaused(false);
}

// --- the loop --------------------------------------------------------------------------------------------------------

void App::SetPaused(bool value) {
    if (paused == value) return;
    paused = value;
    if (value) LiftFingers();
    // Back from the background under a cover, the game stays silent and isn't told to resume;
    // RunCover does both when the view is over.
    Audio::SetPaused(value || covered);
    if (!covered) World::RunAppPaused(value);
    if (!value) return;
    Preferences::Save();
    FinishSaving();  // the system may end an app in the background
}

void App::Run() {
    options.headless ? RunSimulated() : RunInRealTime();
}

void App::RunSimulated() {
    const double end = options.seconds > 0 ? options.seconds : 1e9;
    for (double time = 0; time < end; time += kFrame) {
        if (window && window->ReadEvents(false).quit) break;
        for (const PlannedTap& tap : options.taps) {
            // Taps count from the top, Input from the bottom: in a picture 720 high, y = 100
            // becomes 620.
            const Vec2 place(tap.x, static_cast<float>(options.height) - tap.y);
            if (IsFrameOf(tap.seconds, time)) Input::QueueTouch(0, place, TouchPhase::Began);
            if (IsFrameOf(tap.seconds + kTapSeconds, time)) Input::QueueTouch(0, place, TouchPhase::Ended);
        }
        Frame(kFrame);
    }
    if (!options.shot.empty()) SaveScreenshot(options.shot);
}

// The clock of the frames stands still while the machine sleeps, that of the device goes on: as if the app had been in
// the background since then.
void App::NoticeSleep(double frameClock) {
    constexpr double kLeast = 1;  // seconds
    // The first call compares with infinity and gets minus infinity, so nothing happens. Later, a
    // lead that grows from 5 to 3605 seconds means an hour of sleep. The lead is stored even while
    // paused, else a sleep in the background would be noticed after it.
    const double ahead = Time::Device() - frameClock, slept = ahead - std::exchange(deviceAhead, ahead);
    if (slept < kLeast || paused) return;
    Time::HoldBack(slept);
    SetPaused(true);
    Time::HoldBack(0);
    SetPaused(false);
}

void App::RunInRealTime() {
    using Clock = std::chrono::steady_clock;
    const Clock::time_point start = Clock::now();
    Clock::time_point last = start, due = start;
    const bool drawsInSoftware = DrawsInSoftware();
    if (drawsInSoftware) window->StopWaiting();  // that would count as work, and make the pictures smaller
    while (true) {
        // Waits while paused, which keeps this loop from spinning and sets the pace of
        // whileHidden.
        const Window::News news = window->ReadEvents(paused);
        if (news.quit) break;
        NoticeSleep(std::chrono::duration<double>(Clock::now().time_since_epoch()).count());
        if (news.hidden) SetPaused(true);
        if (news.shown) SetPaused(false);
        if (paused && whileHidden) whileHidden();

        // Parts of the game count frames: a fast screen must not make them faster. The next one makes up for a late
        // one.
        const auto shortest =
            std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(0.95 / targetFrameRate));
        // At 60 a second, `shortest` is 15.8 ms. Counting from the last due time, not from waking,
        // shortens the wait after a late frame. After a stall, `due` lies at most 15.8 ms back, so
        // the lost frames are not all run in a burst.
        due = std::max(due + shortest, Clock::now() - shortest);
        std::this_thread::sleep_until(due);
        const Clock::time_point now = Clock::now();
        // `last` moves on during a pause too, so the first frame afterwards doesn't get the whole
        // pause as its time.
        Frame(std::chrono::duration<double>(now - std::exchange(last, now)).count());
        // Measured from after the sleep: only work counts.
        if (drawsInSoftware && !paused)
            SetPictureScale(pictureSize.After(std::chrono::duration<double>(Clock::now() - now).count()));
        if (options.seconds > 0 && std::chrono::duration<double>(now - start).count() >= options.seconds) break;
    }
    SetPictureScale(1);
    if (!options.shot.empty()) SaveScreenshot(options.shot);
}

void App::SaveScreenshot(const std::filesystem::path& file) {
    if (!window) return LogError("there is no picture without graphics");
    // Drawn anew, as the buffer's content is undefined once it has been shown.
    if (cover) {
        cover->Draw();
    } else {
        UpdateCanvases();
        RenderFrame();
    }
    try {
        WritePng(file, ReadScreen());
    } catch (...) {
        LogException("screenshot " + file.string());
    }
}

}  // namespace engine
