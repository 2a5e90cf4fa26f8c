/*
 * Starts tweens and steers them through their handles. All of them live in one shared TweenList; a
 * handle is looked up there for every call, so one that has ended finds nothing and the call does
 * nothing. Move, Rotate, Scale and Value all end in FromCurrent, which stores a getter, a setter
 * and the end value in a new entry, with Vec4 as the common form. No value is applied until Step
 * advances the list.
 */
#include "engine/tween/tween.h"

#include "engine/core/appstatic.h"
#include "engine/core/component.h"
#include "engine/core/gameobject.h"
#include "engine/tween/curve.h"
#include "engine/tween/spline.h"
#include "engine/tween/tweenlist.h"

namespace engine {

static AppStatic<TweenList> tweens;

namespace {

// Changes the entry behind a handle and gives the handle back even when there is no entry, so that
// a chain of options goes on either way.
template <class Change>
Tween& With(Tween& tween, Change change) {
    if (TweenList::Entry* entry = tweens->Find(tween)) change(*entry);
    return tween;
}

}  // namespace

Tween& Tween::Ease(engine::Ease ease) {
    return With(*this, [&](auto& entry) { entry.ease = ease; });
}
Tween& Tween::Ease(const Curve& curve) {
    return With(*this, [&](auto& entry) { entry.curve = curve; });
}
Tween& Tween::Delay(float seconds) {
    return With(*this, [&](auto& entry) { entry.delay = seconds; });
}
Tween& Tween::Loop(int times) {
    // 0 counts as one pass. Advance counts only positive passes down, so a negative number runs
    // without end.
    return With(*this, [&](auto& entry) { entry.passes = times ? times : 1; });
}
Tween& Tween::PingPong(int passes) {
    return With(*this, [&](auto& entry) { entry.passes = passes ? passes : 1, entry.pingPong = true; });
}
Tween& Tween::Unscaled(bool value) {
    return With(*this, [&](auto& entry) { entry.unscaled = value; });
}
Tween& Tween::OnUpdate(std::function<void(float)> callback) {
    return With(*this, [&](auto& entry) {
        // Shared, so that Show can hold the function while it runs: the callback may replace
        // itself through OnUpdate.
        entry.onUpdate = callback ? std::make_shared<std::function<void(float)>>(std::move(callback)) : nullptr;
    });
}
Tween& Tween::OnComplete(std::function<void()> callback) {
    return With(*this, [&](auto& entry) { entry.onComplete = std::move(callback); });
}

void Tween::Cancel() {
    // Inside a callback of this tween Remove only marks and unlinks the entry; Guarded frees it
    // once the callback is back.
    With(*this, [](auto& entry) { tweens->Remove(entry); });
}
void Tween::Pause() {
    With(*this, [](auto& entry) { entry.paused = true; });
}
void Tween::Resume() {
    With(*this, [](auto& entry) { entry.paused = false; });
}
bool Tween::IsRunning() const {
    return tweens->Find(*this) != nullptr;
}

namespace tween {

Owner::Owner(const GameObject* owner) : object(const_cast<GameObject*>(owner)) {}
// A component's object is noted too, which puts the tween into the object's list; null leaves both
// empty, as for a tween without owner.
Owner::Owner(const Component* owner)
    : object(owner ? &owner->object() : nullptr), component(const_cast<Component*>(owner)) {}

Tween FromCurrent(Owner owner, std::function<Vec4()> get, Vec4 to, float seconds, std::function<void(Vec4)> set) {
    // The entry is alive from here on, but `get` is not called before the tween begins, so changes
    // to the value until then still count.
    TweenList::Entry& entry = tweens->Start(owner, seconds);
    entry.get = std::move(get);
    entry.set = std::move(set);
    entry.to = to;
    return entry.self;
}

namespace {

// Steps run only while their owner lives, so the object is there in all of them.
using Read = Vec3 (GameObject::*)() const;
using Write = void (GameObject::*)(Vec3);

Tween Change(GameObject& object, Read read, Write write, Vec3 to, float seconds) {
    Ref<GameObject> ref(&object);
    return FromCurrent(
        object, [ref, read] { return Vec4((ref.Get()->*read)(), 0); }, Vec4(to, 0), seconds,
        [ref, write](Vec4 value) { (ref.Get()->*write)(Vec3(value)); });
}

// One coordinate; others may change the rest of the place meanwhile.
template <Read read, Write write, int axis>
Tween ChangeAxis(GameObject& object, float to, float seconds) {
    Ref<GameObject> ref(&object);
    return FromCurrent(
        object, [ref] { return Vec4((ref.Get()->*read)()[axis]); }, Vec4(to), seconds,
        [ref](Vec4 value) {
            // Read anew in each step, so that MoveX and MoveY can run on one object side by side
            // without undoing each other.
            Vec3 place = (ref.Get()->*read)();
            place[axis] = value.x;
            (ref.Get()->*write)(place);
        });
}

Tween Turn(GameObject& object, Read read, Write write, Vec3 to, float seconds) {
    Tween tween = Change(object, read, write, to, seconds);
    // Just started, so the entry is found. The flag must be set before the first step, where
    // Advance reads the start and shifts the end to the shortest way: 350 to 10 becomes 350 to
    // 370.
    tweens->Find(tween)->angles = true;
    return tween;
}

}  // namespace

Tween Move(GameObject& object, Vec3 to, float seconds) {
    return Change(object, &GameObject::Position, &GameObject::SetPosition, to, seconds);
}
Tween MoveX(GameObject& object, float to, float seconds) {
    return ChangeAxis<&GameObject::Position, &GameObject::SetPosition, 0>(object, to, seconds);
}
Tween MoveY(GameObject& object, float to, float seconds) {
    return ChangeAxis<&GameObject::Position, &GameObject::SetPosition, 1>(object, to, seconds);
}
Tween MoveLocal(GameObject& object, Vec3 to, float seconds) {
    return Change(object, &GameObject::LocalPosition, &GameObject::SetLocalPosition, to, seconds);
}
Tween MoveLocalX(GameObject& object, float to, float seconds) {
    return ChangeAxis<&GameObject::LocalPosition, &GameObject::SetLocalPosition, 0>(object, to, seconds);
}
Tween MoveLocalY(GameObject& object, float to, float seconds) {
    return ChangeAxis<&GameObject::LocalPosition, &GameObject::SetLocalPosition, 1>(object, to, seconds);
}
// Starts at the way's own start, wherever the object is. Spline::At clamps the ratio, so an ease
// that overshoots waits at the end of the way.
Tween MoveAlong(GameObject& object, Spline way, float seconds) {
    return Value(object, 0, 1, seconds, [ref = Ref<GameObject>(&object), way = std::move(way)](float ratio) {
        ref->SetPosition(way.At(ratio));
    });
}

Tween Rotate(GameObject& object, Vec3 euler, float seconds) {
    return Turn(object, &GameObject::Euler, &GameObject::SetEuler, euler, seconds);
}
Tween RotateLocal(GameObject& object, Vec3 euler, float seconds) {
    return Turn(object, &GameObject::LocalEuler, &GameObject::SetLocalEuler, euler, seconds);
}
Tween RotateZ(GameObject& object, float degrees, float seconds) {
    Tween tween = ChangeAxis<&GameObject::LocalEuler, &GameObject::SetLocalEuler, 2>(object, degrees, seconds);
    tweens->Find(tween)->angles = true;
    return tween;
}

Tween Scale(GameObject& object, Vec3 to, float seconds) {
    return Change(object, &GameObject::LocalScale, &GameObject::SetLocalScale, to, seconds);
}
Tween Scale(GameObject& object, float to, float seconds) {
    return Scale(object, Vec3(to), seconds);
}

namespace {

Tween FromGiven(Owner owner, Vec4 from, Vec4 to, float seconds, std::function<void(Vec4)> set) {
    // Without a getter Advance leaves `from` alone, so the value set here stays the start.
    Tween tween = FromCurrent(owner, nullptr, to, seconds, std::move(set));
    tweens->Find(tween)->from = from;
    return tween;
}

}  // namespace

Tween Value(Owner owner, float from, float to, float seconds, std::function<void(float)> set) {
    return FromGiven(owner, Vec4(from), Vec4(to), seconds, [set = std::move(set)](Vec4 v) { set(v.x); });
}
Tween Value(Owner owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> set) {
    return FromGiven(owner, Vec4(from, 0, 0), Vec4(to, 0, 0), seconds,
                     [set = std::move(set)](Vec4 v) { set(Vec2(v)); });
}
Tween Value(Owner owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> set) {
    return FromGiven(owner, Vec4(from, 0), Vec4(to, 0), seconds, [set = std::move(set)](Vec4 v) { set(Vec3(v)); });
}
Tween Value(Owner owner, Color from, Color to, float seconds, std::function<void(Color)> set) {
    return FromGiven(owner, {from.r, from.g, from.b, from.a}, {to.r, to.g, to.b, to.a}, seconds,
                     [set = std::move(set)](Vec4 v) {
                         set({v.x, v.y, v.z, v.w});
                     });
}

// No getter and no setter: the steps only count time. With Loop the callback still comes once,
// after the last pass: 1 second and Loop(3) call it after 3 seconds.
Tween Call(Owner owner, float seconds, std::function<void()> callback) {
    TweenList::Entry& entry = tweens->Start(owner, seconds);
    entry.onComplete = std::move(callback);
    return entry.self;
}

// True for paused and delayed tweens as well; a component is asked for its whole object.
bool IsTweening(Owner owner) {
    return owner.object && tweens->FirstOf(*owner.object);
}
// Remove takes the head out of the list at once, even while its callback runs, so each round finds
// another one.
void Cancel(Owner owner) {
    while (TweenList::Entry* entry = owner.object ? tweens->FirstOf(*owner.object) : nullptr) tweens->Remove(*entry);
}
// Reaches only the tweens there are now; one started later runs.
void Pause(Owner owner) {
    for (auto* entry = owner.object ? tweens->FirstOf(*owner.object) : nullptr; entry; entry = entry->next)
        entry->paused = true;
}
void Resume(Owner owner) {
    for (auto* entry = owner.object ? tweens->FirstOf(*owner.object) : nullptr; entry; entry = entry->next)
        entry->paused = false;
}
void CancelAll() {
    tweens->RemoveAll();
}
void Step(float seconds, float unscaledSeconds) {
    tweens->Step(seconds, unscaledSeconds);
}

}  // namespace tween
}  // namespace engine
