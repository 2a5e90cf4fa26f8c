#pragma once
// The running application: window, clocks, and the frame with all its phases in their fixed order. One at a time in a
// process; when it goes, all process-wide state of the game starts afresh.
//
//   App app(options);
//   RegisterEverything();
//   World::LoadScene("Intro");
//   app.Run();

#include <filesystem>
#include <functional>
#include <limits>
#include <memory>

#include "engine/app/options.h"
#include "engine/app/picturesize.h"

namespace engine {

class Window;

// The folder of all that the game keeps; one game runs on it at a time.
std::filesystem::path DataFolder(const AppOptions& options);

// Something that covers the whole game for a while, as an ad of the device's ad library does: meanwhile no frame of the
// game runs, only this.
class CoveringView {
public:
    virtual ~CoveringView() = default;
    virtual bool Frame(float seconds) = 0;  // reads Input; false when it is over
    virtual void Draw() {}                  // with RenderAlone
};

class App {
public:
    explicit App(AppOptions options);
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    static App& Get();
    const AppOptions& Options() const { return options; }

    void Run();                  // until the window is closed, or for the seconds of the options
    void Frame(double seconds);  // one frame of so much time; nothing while paused

    void SetPaused(bool value);                                                   // in the background: no frames
    void OnHidden(std::function<void()> call) { whileHidden = std::move(call); }  // a few times a second instead

    // From the end of this frame on. Paused for the game's objects; the next frame of the game delivers the outcome.
    void Cover(std::unique_ptr<CoveringView> view);
    CoveringView* Covering() const { return cover.get(); }

    void SetTargetFrameRate(int framesPerSecond) { targetFrameRate = framesPerSecond; }
    // Where nobody follows what moves, every second picture will do after some seconds without a touch. Frames go on.
    void OnlyWaitsWhile(std::function<bool()> question) { onlyWaits = std::move(question); }

    void SaveScreenshot(const std::filesystem::path& file);  // of the present moment, drawn anew

private:
    void RunGameFrame(double seconds);
    void RunPhysics();
    void RunCover(double seconds);
    void LiftFingers();
    bool IsIdle();
    void Draw();
    void FinishFrame();
    void RunSimulated();
    void RunInRealTime();
    void NoticeSleep(double frameClock);

    AppOptions options;
    std::function<void()> whileHidden;
    std::function<bool()> onlyWaits;
    double lastTouch = 0;
    std::unique_ptr<Window> window;
    PictureSize pictureSize;
    std::unique_ptr<CoveringView> cover;
    double physicsTime = 0;                                        // not yet stepped
    double deviceAhead = std::numeric_limits<double>::infinity();  // of the frames' clock, when last compared
    int targetFrameRate = 60;
    bool covered = false;
    bool paused = false;
};

}  // namespace engine
