/*
 * Finds what can be touched by hit-testing a grid of points over the whole screen, not by asking
 * for known objects. Each hit is led up the parents to the object that answers it, and the points
 * are gathered per object. From these, LookAround builds one Thing each, with a place to touch,
 * its pictures and its price, all read from what is drawn on the object and its parts.
 * PointingHands works apart from the grid: it looks for the drawn hands themselves and turns their
 * fingertips into screen points.
 */
#include "tests/game/play/sight.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <map>
#include <optional>

#include "engine/core/input.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"
#include "tests/bench/bench.h"

using namespace engine;

namespace {

constexpr int kStep = 40;   // pixels between two touches; nothing for a child is smaller
constexpr int kTracks = 4;  // of a puppet: they show what it is up to

// Climbs from the object itself through its parents and stops at the first one with an enabled
// component that implements Handler. A null object, as from a touch that hits nothing, gives null.
template <class Handler>
GameObject* HandlerAbove(GameObject* object) {
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (component->IsEnabled() && dynamic_cast<Handler*>(component)) return object;
    return nullptr;
}

// The whole chain of parents is searched for a click before a press is tried, and for a press
// before a drag. So a picture that can be dragged inside a button answers as the button, although
// its own handler is nearer.
GameObject* AnswererOf(GameObject* object) {
    if (GameObject* taps = HandlerAbove<PointerClickHandler>(object)) return taps;
    if (GameObject* presses = HandlerAbove<PointerDownHandler>(object)) return presses;
    return HandlerAbove<DragHandler>(object);
}

// The pictures of the thing and of its parts, but not of other things that lie on it.
void CollectPictures(const GameObject& object, std::vector<std::string>& pictures) {
    if (const auto* image = object.Get<Image>(); image && image->IsEnabled() && image->GetSprite())
        pictures.push_back(image->GetSprite()->name);
    if (const auto* sprite = object.Get<SpriteRenderer>(); sprite && sprite->IsEnabled() && sprite->sprite)
        pictures.push_back(sprite->sprite->name);
    // A puppet adds its rig's name alone and once more with each running animation, so a caller
    // can look for the puppet or for what it is doing.
    if (auto* puppet = object.Get<SkeletonAnimation>(); puppet && puppet->rig) {
        pictures.push_back(puppet->rig->name);
        for (int track = 0; track < kTracks; ++track)
            if (const EntryRef running = puppet->State().Current(track))
                pictures.push_back(puppet->rig->name + " " + running->AnimationName());
    }
    // The walk stops at a part that answers the finger itself, since that is a Thing of its own.
    // Parts that are switched off or squeezed to no width are left out as well.
    for (GameObject* part : object.Children())
        if (part->IsActive() && part->LocalScale().x != 0 && AnswererOf(part) != part) CollectPictures(*part, pictures);
}

// The first label that begins with a number counts: "15 coins" gives 15. As atoi answers 0 for
// words too, a zero is believed only when the text is exactly "0". No such label gives an empty
// result, which is not the same as a price of 0.
std::optional<int> NumberOn(const GameObject& object) {
    for (const Label* label : object.GetAllInChildren<Label>())
        if (const int number = std::atoi(label->Text().c_str()); number || label->Text() == "0") return number;
    return {};
}

// The number on a price tag, or beside a coin.
std::optional<int> PriceOn(const GameObject& object) {
    // The first tag or coin found decides. A price tag has its number on it, but a coin stands
    // next to its number, so there the search starts from the coin's parent.
    for (const Image* image : object.GetAllInChildren<Image>()) {
        const std::string picture = image->GetSprite() ? image->GetSprite()->name : "";
        if (picture == "ui/price" || picture == "market/price") return NumberOn(image->object());
        if (picture == "objects/coin") return NumberOn(*image->object().Parent());
    }
    return {};
}

// The same button can sell different things.
std::string WaresOn(const Thing& thing) {
    // Frames and coins look alike on all offers and are skipped. What is left, each with a space
    // before it, tells the offers apart: "market/price" and "toys/ball" give " toys/ball".
    std::string wares;
    for (const std::string& picture : thing.pictures)
        if (!picture.starts_with("ui/") && !picture.starts_with("market/") && picture != "objects/coin")
            wares += " " + picture;
    return wares;
}

// Seen by the camera that draws the object's canvas, or by the main one.
Vec2 OnScreen(const GameObject& object, Vec3 point) {
    // On an overlay canvas positions are screen pixels already. Without any camera the answer is
    // (-1, -1), which PointingHands drops as off the screen.
    Canvas* canvas = object.GetInParents<Canvas>();
    if (canvas && canvas->Root().mode == CanvasMode::Overlay) return Vec2(point);
    Camera* camera = canvas && canvas->Root().camera ? canvas->Root().camera.Get() : Camera::Main();
    return camera ? Vec2(camera->WorldToScreen(point)) : Vec2(-1);
}

}  // namespace

bool Thing::Shows(std::string_view picture) const {
    return std::ranges::any_of(pictures, [&](const std::string& name) { return name.find(picture) != name.npos; });
}

bool LeadsBack(const Thing& thing) {
    return std::ranges::any_of(std::array{"btn-close", "btn-back", "btn-home", "btn-done", "ui/sheet/handle"},
                               [&](const char* picture) { return thing.Shows(picture); });
}

std::vector<Thing> LookAround() {
    UpdateCanvases();
    // The map is ordered by address, which changes from run to run; the list beside it keeps the
    // order in which the objects were first touched.
    std::map<GameObject*, std::vector<Vec2>> touched;
    std::vector<GameObject*> seen;
    for (int y = kStep / 2; y < Screen::Height(); y += kStep)
        for (int x = kStep / 2; x < Screen::Width(); x += kStep) {
            GameObject* object = AnswererOf(HitTest(Vec2(x, y)).object.Get());
            if (!object) continue;
            // Indexing creates an empty list for a new object, so this test is true just once for
            // each and must come before the point is added.
            if (touched[object].empty()) seen.push_back(object);
            touched[object].emplace_back(x, y);
        }
    std::vector<Thing> things;
    for (GameObject* object : seen) {
        const std::vector<Vec2>& places = touched[object];
        Vec2 middle(0);
        for (const Vec2 place : places) middle += place / static_cast<float>(places.size());
        Thing& thing = things.emplace_back();
        thing.object = object;
        thing.name = World::ActiveScene() + object->Path();
        // The mean of the touched points can lie outside an object that is bent or partly covered,
        // so the touched point nearest to it is taken. Points at x 20, 60 and 220 in one row have
        // their mean at 100, and 60 is chosen.
        thing.place = *std::ranges::min_element(places, {}, [&](Vec2 place) { return Distance(place, middle); });
        thing.canBeDragged = HandlerAbove<DragHandler>(object) != nullptr;
        thing.list = object->GetInParents<ScrollRect>();
        if (!object->Get<ScrollRect>())
            CollectPictures(*object, thing.pictures);  // what lies in a list is not the list's
        const auto* button = object->Get<Button>();
        // Needs the pictures collected above, because Shows searches them for the sold sign.
        thing.isButton = button && button->CanBeUsed() && !thing.Shows("market/sold");
        const std::optional<int> price = PriceOn(*object);
        // A price of 0 counts as an offer only inside a list. Without a tag nothing is for sale,
        // and the price is then 0 as well, so ask isForSale before the price.
        thing.isForSale = price && (*price > 0 || thing.list);
        thing.price = price.value_or(0);
        // The pictures join the name only for things that cost something; otherwise the name stays
        // the scene and the path.
        if (thing.price > 0) thing.name += WaresOn(thing);
    }
    return things;
}

std::vector<Vec2> PointingHands() {
    std::vector<Vec2> tips;
    for (const Image* image : World::FindAll<Image>()) {  // the finger is at the upper left of the picture
        if (!image->GetSprite() || image->GetSprite()->name != "ui/hand" || image->color.a < 0.3f) continue;
        // The tip lies 14 percent of the way along the diagonal from corner 1 to corner 3.
        const auto corners = image->Rectangle().WorldCorners();
        tips.push_back(OnScreen(image->object(), corners[1] * 0.86f + corners[3] * 0.14f));
    }
    for (const SpriteRenderer* sprite : World::FindAll<SpriteRenderer>()) {
        if (!sprite->sprite || sprite->sprite->name != "ui/hand" || sprite->color.a < 0.3f) continue;
        const Vec2 size = sprite->Size();
        // The same point as for an image, but measured from the middle: 0.5 - 0.14 = 0.36 of the
        // size to the left and up.
        tips.push_back(OnScreen(sprite->object(), sprite->object().ToWorld({-0.36f * size.x, 0.36f * size.y, 0})));
    }
    for (const SkeletonAnimation* hand : World::FindAll<SkeletonAnimation>())
        if (hand->rig && hand->rig->name == "sanctuary/hint-hand")
            tips.push_back(OnScreen(hand->object(), hand->object().Position()));
    std::erase_if(tips, [](Vec2 tip) { return !IsOnScreen(tip); });
    return tips;
}
