/*
 * Opens an SDL window with an OpenGL ES 3 context, or an offscreen one, and translates SDL's
 * events for the game. ReadEvents drains the event queue: touches, keys and text go to Input,
 * while quitting, hiding and showing come back as News. Positions are converted from SDL's upper
 * left origin to pixels from the lower left, for which UpdateSize keeps the scale and the Screen
 * current. UserFolder stands apart and finds the place for saved games.
 */
#include "engine/app/window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <stdexcept>

#include "engine/core/input.h"

namespace engine {

namespace {

// With no events, a paused game wakes four times a second.
constexpr int kLongestWait = 250;  // milliseconds

[[noreturn]] void Fail(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

}  // namespace

// Made for this user alone. If it can't be, as the disk is read-only, the game is played from memory.
std::filesystem::path UserFolder() {
    // XDG_DATA_HOME wins, then HOME, then the user database if HOME is missing or empty.
    // HOME=/home/me gives /home/me/.local/share/PetGame.
    const char* data = SDL_getenv("XDG_DATA_HOME");
    const char* home = SDL_getenv("HOME");
    const passwd* user = home && *home ? nullptr : getpwuid(getuid());
    if (user) home = user->pw_dir;
    std::filesystem::path shared = data ? data : "";
    if (shared.empty() && home) shared = std::filesystem::path(home) / ".local/share";
    if (shared.empty()) throw std::runtime_error("there is no folder to save in: HOME is not set");
    std::error_code ignored;
    std::filesystem::create_directories(shared, ignored);
    // The mode applies only to a folder made now; an existing one keeps its own.
    mkdir((shared / "PetGame").c_str(), S_IRWXU);
    return shared / "PetGame";
}

Window::Window(int width, int height, bool headless) {
    // Has to be set before the video system starts, which is when SDL picks its driver.
    if (headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Both stay until the process ends: Mesa loses memory when its driver is unloaded.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("there is no screen to draw on");
    offscreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (offscreen && !headless && !SDL_getenv("SDL_VIDEODRIVER"))  // SDL's last choice: nobody would see it, nor end it
        throw std::runtime_error("there is no screen to show it on; --headless plays without one");
    // The terminal was closed: SDL makes a proper end of it. Who started the game may have said that it goes on then.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    if (!headless) std::signal(SIGPIPE, SIG_IGN);  // who only reads the log may go: the child plays on
    // Holds a reference of its own, so that destroying the window doesn't unload the driver.
    SDL_GL_LoadLibrary(nullptr);
    // SDL reads these attributes when it creates the window and the context; set later, they would
    // have no effect.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    window = SDL_CreateWindow("Pets", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) Fail("the window cannot be opened");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("there is no OpenGL ES 3");
    SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
    // SDL may begin with text input switched on; `typing` starts as false and must agree with it.
    SDL_StopTextInput();
    UpdateSize();
}

Window::~Window() {
    // The context goes before the window it was made for.
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
}

void Window::Show() {
    SDL_GL_SwapWindow(window);
    if (offscreen) glFinish();  // no screen slows the game down to the speed of the drawing
}

void Window::StopWaiting() {
    SDL_GL_SetSwapInterval(0);
}

// On a dense screen, 1280 points may be 2560 pixels, which makes 2 pixels per point. A width of 0
// points falls back to 1 rather than dividing by it.
void Window::UpdateSize() {
    int width = 0, height = 0, points = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    SDL_GetWindowSize(window, &points, nullptr);
    pixelsPerPoint = points ? static_cast<float>(width) / static_cast<float>(points) : 1;
    Screen::Set(width, height, {0, 0, static_cast<float>(width), static_cast<float>(height)});
}

// --- input -----------------------------------------------------------------------------------------------------------

Window::News Window::ReadEvents(bool wait) {
    // SDL is called only when the wish has changed, once per look.
    if (typing != Input::WantsText()) {
        typing = Input::WantsText();
        typing ? SDL_StartTextInput() : SDL_StopTextInput();
    }
    News news;
    SDL_Event event;
    // Waits for the first event only; the loop then takes whatever else is queued, without
    // waiting.
    if (wait && SDL_WaitEventTimeout(&event, kLongestWait)) Read(event, news);
    while (SDL_PollEvent(&event)) Read(event, news);
    return news;
}

void Window::Read(const SDL_Event& event, News& news) {
    // With 2 pixels per point and a screen 1440 pixels high, the point (100, 50) becomes (200,
    // 1340).
    auto place = [&](int x, int y) {  // from the upper left corner in points to the lower left one in pixels
        return Vec2(static_cast<float>(x) * pixelsPerPoint,
                    static_cast<float>(Screen::Height()) - static_cast<float>(y) * pixelsPerPoint);
    };
    // SDL gives fingers as shares of the window, from 0 to 1, so the size in pixels scales them.
    // The remainder plus 1 fits an int, and for ids from 0 up it is never the mouse's 0.
    auto finger = [&](TouchPhase phase) {
        const Vec2 size(Screen::Width(), Screen::Height());
        const int id = static_cast<int>(event.tfinger.fingerId % 0x7fffffff) + 1;  // 0 is the mouse
        Input::QueueTouch(id, Vec2(event.tfinger.x, 1 - event.tfinger.y) * size, phase);
    };
    switch (event.type) {
        case SDL_QUIT:
            news.quit = true;
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) UpdateSize();
            // The later event wins: hidden and then shown within one look reports only shown, so
            // App never gets both.
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN)
                news.hidden = true, news.shown = false;
            if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN)
                news.shown = true, news.hidden = false;
            break;
        case SDL_MOUSEMOTION:
            // SDL repeats touches as mouse events under this id; they already come in as fingers
            // and would count twice. Moves matter only while the left button is down.
            if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state & SDL_BUTTON_LMASK)
                Input::QueueTouch(0, place(event.motion.x, event.motion.y), TouchPhase::Moved);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            Input::QueueTouch(0, place(event.button.x, event.button.y),
                              event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended);
            break;
        case SDL_FINGERDOWN:
            finger(TouchPhase::Began);
            break;
        case SDL_FINGERMOTION:
            finger(TouchPhase::Moved);
            break;
        case SDL_FINGERUP:
            finger(TouchPhase::Ended);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Named by the keyboard's layout, not by the key's position. A held key repeats
            // SDL_KEYDOWN, and each repeat is queued as well.
            Input::QueueKey(SDL_GetKeyName(event.key.keysym.sym), event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT:
            // Typed characters arrive apart from the keys, while text input is on.
            Input::QueueText(event.text.text);
            break;
    }
}

}  // namespace engine
