#pragma once
// Changes that take time, and delayed calls.
//
//   tween::Move(pet, bed, 0.5f).Ease(Ease::OutQuad).OnComplete([this] { Arrived(); });
//   fade = tween::Value(this, 0, 1, 2, [this](float alpha) { skeleton->SetAlpha(alpha); });
//   tween::Call(this, 1.5f, [this] { Close(); });
//
// A Tween is a small handle: keep it to steer the tween later. Every call on one that has ended, or on an empty handle,
// is harmless.
//
// - The start value is read when the tween begins to run (after its delay), the end value is given. The last step gives
//   exactly the end value; then the completion runs, and inside it the tween no longer counts as running.
// - Cancelling drops the completion, also from inside a callback of the tween itself.
// - A tween without duration gives its end value in the next step. Tweens started by a callback of a tween take their
//   first step in the next frame.
// - An owner (an object or a component) may be named: its destruction ends the tween silently, its deactivation does
//   not. Move, Scale and their like are owned by the object that they change.

#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/tween/ease.h"

namespace engine {

class Component;
class Curve;
class GameObject;
class Spline;

class Tween {
public:
    Tween() = default;

    // --- options, given right after the start -----------------------------------------------------------------------
    Tween& Ease(engine::Ease ease);
    Tween& Ease(const Curve& curve);  // evaluated over 0..1
    Tween& Delay(float seconds);
    Tween& Loop(int times = kEndless);                     // starts anew after each pass
    Tween& PingPong(int passes = kEndless);                // there, back, there ...: 2 passes end at the start
    Tween& Unscaled(bool value = true);                    // runs on real time, also while the game's time stands still
    Tween& OnUpdate(std::function<void(float)> callback);  // after each step, with the eased share of the way
    Tween& OnComplete(std::function<void()> callback);     // replaces the one before; may be given later

    // --- control ----------------------------------------------------------------------------------------------------
    void Cancel();
    void Pause();
    void Resume();
    bool IsRunning() const;  // also while it waits out its delay or is paused
    explicit operator bool() const { return IsRunning(); }
    bool operator==(const Tween&) const = default;

    static constexpr int kEndless = -1;

private:
    friend class TweenList;
    std::uint32_t index = 0, generation = 0;  // 0, 0: none
};

namespace tween {

// Who owns a tween: an object, a component, or nobody (nullptr). Those of a component count as its object's, too.
class Owner {
public:
    Owner(std::nullptr_t) {}
    Owner(const GameObject* owner);
    Owner(const GameObject& owner) : Owner(&owner) {}
    Owner(const Component* owner);
    Owner(const Component& owner) : Owner(&owner) {}
    template <class T>
    Owner(const Ref<T>& owner) : Owner(owner.Get()) {}
    Ref<GameObject> object;
    Ref<Object> component;
};

// --- places ----------------------------------------------------------------------------------------------------------
Tween Move(GameObject& object, Vec3 to, float seconds);  // in the world
Tween MoveX(GameObject& object, float to, float seconds);
Tween MoveY(GameObject& object, float to, float seconds);
Tween MoveLocal(GameObject& object, Vec3 to, float seconds);
Tween MoveLocalX(GameObject& object, float to, float seconds);
Tween MoveLocalY(GameObject& object, float to, float seconds);
Tween MoveAlong(GameObject& object, Spline way, float seconds);  // not at constant speed
// Each angle turns the shortest way; only one of 360 or more (or -360 or less) is taken as written, for whole turns.
Tween Rotate(GameObject& object, Vec3 euler, float seconds);
Tween RotateLocal(GameObject& object, Vec3 euler, float seconds);
Tween RotateZ(GameObject& object, float degrees, float seconds);  // local
Tween Scale(GameObject& object, Vec3 to, float seconds);
Tween Scale(GameObject& object, float to, float seconds);

// --- values ----------------------------------------------------------------------------------------------------------
Tween Value(Owner owner, float from, float to, float seconds, std::function<void(float)> set);
Tween Value(Owner owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> set);
Tween Value(Owner owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> set);
Tween Value(Owner owner, Color from, Color to, float seconds, std::function<void(Color)> set);

// The colour or alpha of sprites, graphics, canvas groups, skeletons: anything with a field `color` or `alpha`, or with
// GetColor/SetColor or GetAlpha/SetAlpha. From what it is when the tween begins.
template <class T>
Tween Tint(T& target, Color to, float seconds);
template <class T>
Tween Fade(T& target, float to, float seconds);

// --- delayed calls ---------------------------------------------------------------------------------------------------
Tween Call(Owner owner, float seconds, std::function<void()> callback);

// --- all tweens of an object, its delayed calls included -------------------------------------------------------------
// Cheap enough to be asked and called in every frame.
bool IsTweening(Owner owner);
void Cancel(Owner owner);
void Pause(Owner owner);
void Resume(Owner owner);

void CancelAll();  // at a scene change; delayed calls included

// One frame's step of everything, called by the app. Tweens advance in the order in which they were started.
void Step(float seconds, float unscaledSeconds);

// For Tint and Fade: a value whose start is read when the tween begins.
Tween FromCurrent(Owner owner, std::function<Vec4()> get, Vec4 to, float seconds, std::function<void(Vec4)> set);

}  // namespace tween

namespace detail {
template <class T>
Color ColorOf(T& target) {
    if constexpr (requires { target.color; })
        return target.color;
    else
        return target.GetColor();
}
template <class T>
void SetColorOf(T& target, Color color) {
    if constexpr (requires { target.color = color; })
        target.color = color;
    else
        target.SetColor(color);
}
}  // namespace detail

template <class T>
Tween tween::Tint(T& target, Color to, float seconds) {
    Ref<T> ref(&target);
    return FromCurrent(
        target,
        [ref] {
            Color c = detail::ColorOf(*ref);
            return Vec4(c.r, c.g, c.b, c.a);
        },
        {to.r, to.g, to.b, to.a}, seconds,
        [ref](Vec4 v) {
            detail::SetColorOf(*ref, {v.x, v.y, v.z, v.w});
        });
}

template <class T>
Tween tween::Fade(T& target, float to, float seconds) {
    Ref<T> ref(&target);
    if constexpr (requires { target.alpha = to; })
        return FromCurrent(
            target, [ref] { return Vec4(ref->alpha); }, Vec4(to), seconds, [ref](Vec4 v) { ref->alpha = v.x; });
    else if constexpr (requires { target.SetAlpha(to); })
        return FromCurrent(
            target, [ref] { return Vec4(ref->GetAlpha()); }, Vec4(to), seconds, [ref](Vec4 v) { ref->SetAlpha(v.x); });
    else
        return FromCurrent(
            target, [ref] { return Vec4(detail::ColorOf(*ref).a); }, Vec4(to), seconds,
            [ref](Vec4 v) { detail::SetColorOf(*ref, detail::ColorOf(*ref).WithAlpha(v.x)); });
}

}  // namespace engine
