/*
 * Gathers touches, keys and text as they arrive and gives them out frame by frame. The Queue
 * functions only append; Sample moves the queues into the state that the reading functions return,
 * so what they report changes only there or in CancelTouches. The size of the screen is kept in
 * the same state.
 */
#include "engine/core/input.h"

#include <algorithm>
#include <set>
#include <utility>
#include <vector>

#include "engine/core/appstatic.h"

namespace engine {

namespace {

struct KeyChange {
    std::string key;
    bool down;
};

struct InputState {
    std::vector<Touch> queuedTouches;
    std::vector<KeyChange> queuedKeys;
    std::string queuedText;

    std::vector<Touch> touches;
    // A key is in held from its press to its release, while pressed and typed are filled anew by
    // each Sample. The comparator std::less<> lets a string_view be looked up without making a
    // string.
    std::set<std::string, std::less<>> held, pressed, typed;
    std::string text;
    bool textInput = false;

    int width = 1280, height = 720;
    Rect safeArea{0, 0, 1280, 720};
};
AppStatic<InputState> state;

bool HasEnded(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

// Answers false for what must wait for the next frame: a finger that comes and goes within one frame is seen in two.
bool Apply(const Touch& event, std::vector<Touch>& touches) {
    auto touch = std::find_if(touches.begin(), touches.end(), [&](const Touch& t) { return t.id == event.id; });
    if (event.phase == TouchPhase::Began) {
        // The finger that last used this id is still listed, so the new touch waits until Sample
        // has removed it.
        if (touch != touches.end()) return false;
        touches.push_back(event);
        return true;
    }
    if (touch == touches.end()) return true;  // its beginning was never seen
    if (HasEnded(*touch)) return false;
    if (touch->phase == TouchPhase::Began) {
        // A touch that began in this frame stays Began: a move only shifts its position, and its
        // end is put off.
        if (HasEnded(event)) return false;
        touch->position = event.position;
        return true;
    }
    // Moves within a frame add up: from x 10 to 14 and then to 20 gives a delta of 10.
    touch->delta += event.position - touch->position;
    touch->position = event.position;
    touch->phase = event.phase;
    return true;
}

}  // namespace

std::span<const Touch> Input::Touches() {
    return state->touches;
}
bool Input::KeyDown(std::string_view key) {
    return state->pressed.contains(key);
}
bool Input::KeyTyped(std::string_view key) {
    return state->typed.contains(key);
}
bool Input::KeyHeld(std::string_view key) {
    return state->held.contains(key);
}
const std::string& Input::TypedText() {
    return state->text;
}
void Input::SetTextInput(bool on) {
    state->textInput = on;
}
bool Input::WantsText() {
    return state->textInput;
}

void Input::QueueTouch(int id, Vec2 position, TouchPhase phase) {
    state->queuedTouches.push_back({.id = id, .position = position, .phase = phase});
}
void Input::QueueKey(std::string_view key, bool down) {
    state->queuedKeys.push_back({std::string(key), down});
}
void Input::QueueText(std::string_view text) {
    state->queuedText += text;
}

void Input::Sample() {
    InputState& now = *state;
    // Ended touches have been visible for one frame and go now. This and the reset below must
    // precede Apply, which takes Began to mean begun in this frame.
    std::erase_if(now.touches, HasEnded);
    for (Touch& touch : now.touches) {
        touch.delta = Vec2(0);
        touch.phase = TouchPhase::Stationary;
    }
    std::vector<int> waiting;  // fingers whose later events stay in the queue, in their order
    std::erase_if(now.queuedTouches, [&](const Touch& event) {
        // Once one event of a finger waits, its later ones must too, or they would overtake it.
        // Began, Ended, Began queued together are seen in three successive frames.
        if (std::find(waiting.begin(), waiting.end(), event.id) != waiting.end()) return false;
        if (Apply(event, now.touches)) return true;
        waiting.push_back(event.id);
        return false;
    });

    now.pressed.clear();
    now.typed.clear();
    for (const KeyChange& change : now.queuedKeys) {
        if (change.down) now.typed.insert(change.key);
        if (!change.down)
            now.held.erase(change.key);
        else if (now.held.insert(change.key).second)
            now.pressed.insert(change.key);
    }
    now.queuedKeys.clear();
    now.text = std::exchange(now.queuedText, {});
}

void Input::CancelTouches() {
    // Events still waiting are dropped, and the touches read as Canceled until the next Sample
    // removes them. Later moves of these fingers are then ignored until a new Began.
    state->queuedTouches.clear();
    for (Touch& touch : state->touches) {
        touch.delta = Vec2(0);
        touch.phase = TouchPhase::Canceled;
    }
}

int Screen::Width() {
    return state->width;
}
int Screen::Height() {
    return state->height;
}
Rect Screen::SafeArea() {
    return state->safeArea;
}
// Takes the values as they come. Until the first call the screen counts as 1280 by 720, with a
// safe area that covers it all.
void Screen::Set(int width, int height, Rect safeArea) {
    state->width = width;
    state->height = height;
    state->safeArea = safeArea;
}

}  // namespace engine
