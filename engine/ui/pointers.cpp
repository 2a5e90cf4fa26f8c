#include "engine/ui/pointers.h"

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/guard.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/canvashits.h"
#include "engine/ui/meetplane.h"
#include "engine/ui/pointerraycaster.h"
#include "engine/ui/recttransform.h"

namespace engine {

namespace {

struct PointerState {
    PointerEvent event;
    double pressTime = 0;                  // unscaled
    Ref<GameObject> clickHandler;          // of the place where it went down
    std::vector<Ref<GameObject>> entered;  // what it is over, with all ancestors
    std::vector<Ref<GameObject>> chain;    // scratch
};

struct State {
    std::map<int, PointerState> pointers;  // never moves its elements
    int primary = 0;
    int last = 0;  // that came down or was lifted
    PointerPress latestTap;
    Ref<GameObject> tapped;
    std::vector<Ref<GameObject>> closeBy;  // what canvases had there for another tap
};
AppStatic<State> state;

// Below this way a finger counts as resting: small hands do not hold still.
float DragThreshold() {
    return static_cast<float>(std::min(Screen::Width(), Screen::Height())) / 50;
}

template <class Handler>
bool Handles(const GameObject& object) {
    if (!object.IsActiveInHierarchy()) return false;
    for (Component* component : object.Components())
        if (component->IsEnabled() && dynamic_cast<Handler*>(component)) return true;
    return false;
}

template <class Handler>
Ref<GameObject> HandlerAbove(Ref<GameObject> from) {
    for (GameObject* object = from.Get(); object; object = object->Parent())
        if (Handles<Handler>(*object)) return object;
    return nullptr;
}

// To all handlers on the object. Any of them may change or destroy it.
template <class Handler>
void Send(Ref<GameObject> to, void (Handler::*call)(PointerEvent&), PointerEvent& event) {
    for (std::size_t i = 0; GameObject* object = to.Get(); ++i) {
        if (i >= object->Components().size() || !object->IsActiveInHierarchy() || World::IsLeaving()) return;
        Component* component = object->Components()[i];
        auto* handler = component->IsEnabled() ? dynamic_cast<Handler*>(component) : nullptr;
        if (handler) Guard(*component, "pointer event", [&] { (handler->*call)(event); });
    }
}

void Enter(PointerState& pointer, Ref<GameObject> target) {
    auto& [event, pressTime, clickHandler, entered, chain] = pointer;
    if ((entered.empty() ? Ref<GameObject>() : entered.front()) == target) return;
    chain.clear();
    for (GameObject* object = target.Get(); object; object = object->Parent()) chain.push_back(object);
    std::swap(entered, chain);
    const auto isIn = [](const auto& list, Ref<GameObject> object) {
        return std::ranges::find(list, object) != list.end();
    };
    for (Ref<GameObject> object : chain)
        if (object && !isIn(entered, object)) Send(object, &PointerExitHandler::OnPointerExit, event);
    for (Ref<GameObject> object : entered)
        if (!isIn(chain, object)) Send(object, &PointerEnterHandler::OnPointerEnter, event);
}

std::vector<Ref<GameObject>> TappableAround(Vec2 place, float way) {
    std::vector<Ref<GameObject>> found;
    for (int y = -2; y <= 2; ++y)
        for (int x = -2; x <= 2; ++x)
            found.push_back(HandlerAbove<PointerClickHandler>(CanvasHits::Find(place + Vec2(x, y) * way / 2.f).object));
    return found;
}

// Who taps twice means what lay there at first: not what stands on the panel that it has opened, nor what lay behind
// the one that it has closed. Who goes on tapping means what is there now, and who taps one of two signs and then the
// other means both.
bool IsStraySecondTap(const PointerEvent& event) {
    constexpr double kPause = 0.4;  // seconds
    const float way = 4 * DragThreshold();
    const auto handlerOf = [](const PointerHit& hit) { return HandlerAbove<PointerClickHandler>(hit.object); };
    const PointerPress tap{event.position, Time::UnscaledNow()}, &first = state->latestTap;
    const Ref<GameObject> hit = handlerOf(event.hit);
    const bool isSecond = tap.time - first.time < kPause && Distance(tap.place, first.place) < way;
    const bool isNew = hit && hit != state->tapped && event.hit.onCanvas &&
                       std::ranges::find(state->closeBy, hit) == state->closeBy.end();
    if (isSecond && isNew && state->tapped && handlerOf(HitTest(first.place)) != state->tapped) return true;
    state->latestTap = tap;
    state->tapped = hit;
    state->closeBy = TappableAround(tap.place, way);
    return false;
}

void Press(PointerState& pointer) {
    PointerEvent& event = pointer.event;
    const Ref<GameObject> tapped = IsStraySecondTap(event) ? nullptr : event.hit.object;
    pointer.pressTime = Time::UnscaledNow();
    event.pressPosition = event.position;
    event.pressHit = event.hit;
    event.isDown = true;
    event.isDragging = event.hasLeft = false;
    event.dragThreshold = DragThreshold();
    pointer.clickHandler = HandlerAbove<PointerClickHandler>(tapped);
    event.pressed = HandlerAbove<PointerDownHandler>(tapped);
    event.dragged = HandlerAbove<DragHandler>(event.hit.object);
    const Ref<GameObject> takesDown = event.pressed;
    if (!event.pressed) event.pressed = pointer.clickHandler;
    Send(takesDown, &PointerDownHandler::OnPointerDown, event);
    Send(event.dragged, &DragHandler::OnPotentialDrag, event);
}

// What the finger went down on is there now: it may have moved the view since.
Vec2 PlaceOfPress(const PointerEvent& event) {
    const PointerHit& then = event.pressHit;
    return then.camera ? Vec2(then.camera->WorldToScreen(then.position)) : event.pressPosition;
}

// A small finger that slips off a small thing means it all the same, if it is still there. Another finger may have
// moved the view far away from one that rests.
bool IsTap(const PointerState& pointer) {
    const PointerEvent& event = pointer.event;
    const auto isOnIt = [&pointer](const PointerHit& hit) {
        return pointer.clickHandler && HandlerAbove<PointerClickHandler>(hit.object) == pointer.clickHandler;
    };
    const Vec2 place = PlaceOfPress(event);
    const bool slips = !event.hasLeft && Distance(event.position, place) <= event.kSlip * DragThreshold();
    return isOnIt(event.hit) || (slips && isOnIt(HitTest(place)));
}

void Drag(PointerState& pointer) {
    PointerEvent& event = pointer.event;
    event.hasLeft |= Distance(event.position, event.pressPosition) > event.kSlip * DragThreshold();
    if (!event.dragged || event.delta == Vec2(0)) return;
    if (!event.isDragging) {
        if (Distance(event.position, event.pressPosition) < event.dragThreshold) return;
        event.isDragging = true;
        Send(event.dragged, &DragHandler::OnBeginDrag, event);
    }
    // The finger belongs to the list now, not to the button on it.
    if (event.pressed != event.dragged && event.hasLeft) {
        state->tapped = nullptr;
        Send(event.pressed, &PointerUpHandler::OnPointerUp, event);
        event.pressed = nullptr;
        pointer.clickHandler = nullptr;
    }
    Send(event.dragged, &DragHandler::OnDrag, event);
}

void Release(PointerState& pointer, bool mayClick) {
    PointerEvent& event = pointer.event;
    event.isDown = false;
    const bool isTap = mayClick && IsTap(pointer);
    Send(event.pressed, &PointerUpHandler::OnPointerUp, event);
    if (isTap) Send(pointer.clickHandler, &PointerClickHandler::OnPointerClick, event);
    if (event.isDragging) Send(event.dragged, &DragHandler::OnEndDrag, event);
    event.isDragging = false;
    event.pressed = event.dragged = pointer.clickHandler = nullptr;
    Enter(pointer, nullptr);
}

void Step(PointerState& pointer, const Touch& touch) {
    PointerEvent& event = pointer.event;
    const bool begins = !event.isDown;
    const bool ends = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    if (begins && touch.phase != TouchPhase::Began) return;
    event.id = touch.id;
    event.position = touch.position;
    event.delta = begins ? Vec2(0) : touch.delta;
    event.hit = HitTest(touch.position);
    Enter(pointer, event.hit.object);
    if (begins || ends) state->last = touch.id;
    if (begins)
        Press(pointer);
    else
        Drag(pointer);
    if (ends) Release(pointer, touch.phase == TouchPhase::Ended);
}

}  // namespace

PointerHit HitTest(Vec2 screenPosition) {
    const PointerHit hit = CanvasHits::Find(screenPosition);
    return hit ? hit : PointerRaycaster::Find(screenPosition);
}

void StepPointers() {
    const std::span<const Touch> touches = Input::Touches();
    for (const Touch& touch : touches) {
        if (World::IsLeaving()) return;
        if (touches.size() == 1 && touch.phase == TouchPhase::Began) state->primary = touch.id;
        Step(state->pointers[touch.id], touch);
    }
}

Vec2 PointerIn(const RectTransform& rect, const PointerEvent& event) {
    const Camera* camera = event.isDown ? event.pressHit.camera.Get() : event.hit.camera.Get();
    Vec3 at{0};
    MeetPlane(rect.object(), PointerRay(event.position, camera), at);
    return at;
}

const PointerEvent& Pointer(int id) {
    return state->pointers[id].event;
}
const PointerEvent& PrimaryPointer() {
    return Pointer(state->primary);
}
PointerPress LastPress() {
    const PointerState& pointer = state->pointers[state->last];
    return {pointer.event.pressPosition, pointer.pressTime};
}

}  // namespace engine
