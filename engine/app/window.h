#pragma once
// The window with its OpenGL ES context, and what the system tells through it. Headless it is an offscreen
// context of the same kind.

#include <filesystem>

struct SDL_Window;
union SDL_Event;

namespace engine {

std::filesystem::path UserFolder();  // where this user's games keep what they save

class Window {
public:
    Window(int width, int height, bool headless);  // throws std::runtime_error when there is no such context
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    struct News {
        bool quit = false;
        bool hidden = false, shown = false;  // since the last look
    };
    News ReadEvents(bool wait);  // passes input on to Input; `wait`: sleeps until something happens, or for a moment
    void Show();                 // what was drawn
    void StopWaiting();          // for the screen, to show a picture

private:
    void Read(const SDL_Event& event, News& news);
    void UpdateSize();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    float pixelsPerPoint = 1;
    bool typing = false;
    bool offscreen = false;  // no screen, headless or by SDL_VIDEODRIVER
};

}  // namespace engine
