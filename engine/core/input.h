#pragma once
// What fingers, mouse and keys did, sampled once at the start of a frame. A pressed mouse is one touch (id 0); in the
// frame of its release the touch is still there, as ended. Positions are pixels from the lower left corner.

#include <span>
#include <string>
#include <string_view>

#include "engine/core/math.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int id = 0;
    Vec2 position{0};
    Vec2 delta{0};  // since the last frame
    TouchPhase phase = TouchPhase::Began;
};

class Input {
public:
    static std::span<const Touch> Touches();
    static int TouchCount() { return static_cast<int>(Touches().size()); }
    static bool KeyDown(std::string_view key);   // went down in this frame: "S", "Up", "Escape", "Return" ...
    static bool KeyTyped(std::string_view key);  // the same, or it repeats because it is held
    static bool KeyHeld(std::string_view key);
    static const std::string& TypedText();  // in this frame
    static void SetTextInput(bool on);      // while a text field has the focus
    static bool WantsText();

    // The app and tests fill these; Sample makes them the frame's state.
    static void QueueTouch(int id, Vec2 position, TouchPhase phase);
    static void QueueKey(std::string_view key, bool down);  // down again while it is held: it repeats
    static void QueueText(std::string_view text);
    static void Sample();
    // The game will not see them any more: all fingers count as cancelled now, and what is left of them is ignored.
    static void CancelTouches();
};

// The size of the drawing area in pixels.
class Screen {
public:
    static int Width();
    static int Height();
    static Rect SafeArea();  // free of notches, in pixels
    static void Set(int width, int height, Rect safeArea);
};

}  // namespace engine
