/*
 * Plays a film of fixed length over the game. Frame moves the clock and the puppies, reads touches
 * and settles the outcome; Draw paints the same moment and changes nothing. The outcome comes from
 * the close button, from End or from the clock, and Frame passes it on before it returns false.
 */
#include "platform/ads/film.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/input.h"
#include "engine/render/render.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/stretchedpicture.h"

namespace platform {

using namespace engine;

namespace {

constexpr float kLength = 5;  // seconds

// The stage: units from the middle of the screen's lower edge.
constexpr Vec2 kStageSize{12.8f, 7.2f};
constexpr float kGround = 1.1f, kBallRadius = 0.45f, kBallReach = 2.05f, kBallHeight = 3.7f;

// Each puppy kicks every two seconds, a second after the other one.
constexpr float kTurn = 1, kKick = 0.62f;  // seconds; the second one into the animation

constexpr float kButtonSize = 132, kButtonMargin = 32;  // pixels at a height of 720

Vec2 ScreenSize() {
    return {Screen::Width(), Screen::Height()};
}

float PixelScale() {
    // The smaller ratio keeps the whole stage on the screen. 1280 x 720 gives 1; 1920 x 720 also
    // gives 1, with room left at the sides.
    return std::min(ScreenSize().x / kStageSize.x, ScreenSize().y / kStageSize.y) / 100;
}

Vec2 ButtonPlace() {
    // The button's middle, 98 scaled pixels from the upper right corner: (1182, 622) on a screen
    // of 1280 x 720.
    return ScreenSize() - Vec2(kButtonMargin + kButtonSize / 2) * PixelScale();
}

Mat4 Place(Vec2 position, float scale) {
    return glm::scale(glm::translate(Mat4(1), Vec3(position, 0)), Vec3(scale, scale, 1));
}

Mat4 Stage() {
    return Place({ScreenSize().x / 2, 0}, PixelScale() * 100);
}

// How often somebody has begun a kick after so much time.
int Turns(float time) {
    // Counts from 1: 1 at 0.5 s, 2 from 1 s on. Frame compares the counts before and after its
    // step to notice a new turn.
    return static_cast<int>(std::floor(time / kTurn)) + 1;
}

}  // namespace

// --- puppies ---------------------------------------------------------------------------------------------------------

Film::Puppy::Puppy(const char* skin, Vec3 place, float size)
    : skeleton(Assets::Load<Rig>("pets/dog")), state(Assets::Load<Rig>("pets/dog")), place(place), size(size) {
    skeleton.SetSkin(skin);
    state.Set(0, "child00idle1", true);
}

void Film::Puppy::Step(float seconds) {
    state.Step(seconds);
    state.Apply(skeleton);
}

void Film::Puppy::Draw(DrawList& list, const Mat4& stage) const {
    // Only the width keeps the sign of the size, so a negative one mirrors the puppy without
    // standing it on its head.
    DrawSkeleton(list, {}, glm::scale(glm::translate(stage, place), Vec3(size, std::abs(size), 1)), skeleton);
}

// --- the film --------------------------------------------------------------------------------------------------------

Film::Film(std::function<void(bool completed)> finished)
    : finished(std::move(finished)),
      left("retrieverChild", {-3.6f, kGround, 0}, -2.5f),
      right("dalmatianChild", {3.6f, kGround, 0}, 2.5f),
      fan("pomeranianChild", {0, kGround + 0.8f, 0}, 1.8f),
      garden(Assets::Load<Sprite>("rooms/intro/garden")),
      shadow(Assets::Load<Sprite>("objects/shadow")),
      ball(Assets::Load<Sprite>("objects/ball")),
      button(Assets::Load<Sprite>("ui/btn-close")),
      ringTrack(Assets::Load<Sprite>("ui/ring/track")),
      ringFill(Assets::Load<Sprite>("ui/ring/fill")) {
    // The first turn must begin here, as Frame starts a kick only when the count of turns changes.
    left.state.Set(0, "child00toyBall1");
    fan.state.Set(0, "child00birthdayHappy1", true);
}

bool Film::Frame(float seconds) {
    const float before = std::exchange(time, time + seconds);
    // Odd turns are the left puppy's, even ones the right one's: a step from 0.98 s to 1.02 s goes
    // from 1 to 2 and lets the right one kick.
    if (Turns(time) != Turns(before)) (Turns(time) % 2 == 0 ? right : left).state.Set(0, "child00toyBall1");
    for (Puppy* puppy : {&left, &right, &fan}) puppy->Step(seconds);
    ReadTouches();
    // Touches are read first and an outcome that is set stays, so a tap on the button in the very
    // last frame still counts as closed early.
    if (!outcome && time >= kLength) outcome = true;
    if (!outcome) return true;
    // The outcome stays set afterwards: another call of Frame would report it a second time.
    finished(*outcome);
    return false;
}

void Film::ReadTouches() {
    for (const Touch& touch : Input::Touches()) {
        const bool hits = Distance(touch.position, ButtonPlace()) <= kButtonSize / 2 * PixelScale();
        // A tap must begin and end on the button; sliding off and back between the two is allowed.
        // One flag serves all fingers, so a touch that begins elsewhere lets go of the button.
        if (touch.phase == TouchPhase::Began) buttonHeld = hits;
        if (touch.phase != TouchPhase::Ended) continue;
        if (buttonHeld && hits) End(false);
        buttonHeld = false;
    }
}

// --- the picture -----------------------------------------------------------------------------------------------------

void Film::Draw() {
    RenderAlone(Color(0.61f, 0.83f, 0.47f), [this](DrawList& list) {
        const Mat4 stage = Stage();
        DrawGarden(list);
        // The cheering puppy stands further back and is added first, then the players, and the
        // ball after all of them.
        for (const Puppy* puppy : {&fan, &left, &right}) {
            DrawShadow(list, stage, puppy->place, std::abs(puppy->size) * 0.5f, 0.8f);
            puppy->Draw(list, stage);
        }
        DrawBall(list, stage);
        DrawButton(list);
    });
}

void Film::DrawGarden(DrawList& list) const {
    // The larger ratio fills the screen in both directions; what is too much in the other one runs
    // over the edge.
    const Vec2 fit = ScreenSize() / garden->Size();
    list.Add({}, Place(ScreenSize() / 2.f, std::max(fit.x, fit.y)), *garden);
}

void Film::DrawShadow(DrawList& list, const Mat4& stage, Vec3 place, float size, float strength) const {
    list.Add({.tint = {1, 1, 1, strength}}, glm::scale(glm::translate(stage, place), Vec3(size)), *shadow);
}

// From the left to the right puppy and back, in an arc.
void Film::DrawBall(DrawList& list, const Mat4& stage) const {
    // Flights since the first kick, from 0 to 2: below 1 the ball goes right, above it comes back.
    // Until 0.62 s the maximum holds it at the left puppy.
    const float flown = std::fmod(std::max(0.f, time - kKick) / kTurn, 2.f);
    const float way = flown < 1 ? flown : 2 - flown;
    // A parabola, 0 at both ends and highest halfway. At 2.12 s, flown is 1.5 and way 0.5, which
    // gives the full 3.7.
    const float height = kBallHeight * 4 * way * (1 - way);
    const Vec3 ground(Lerp(-kBallReach, kBallReach, way), kGround, 0);
    // The shadow stays on the ground and fades from 0.8 to 0.3 as the ball rises.
    DrawShadow(list, stage, ground, 0.45f, 0.8f - height / kBallHeight / 2);
    const Mat4 middle = glm::translate(stage, ground + Vec3(0, height + kBallRadius, 0));
    // One full turn for each flight, reversed on the way back because way shrinks. Turning comes
    // before the shift by the radius, so the ball spins around its middle.
    const Mat4 turned = glm::rotate(middle, -way * 2 * kPi, Vec3(0, 0, 1));
    list.Add({}, glm::scale(glm::translate(turned, Vec3(0, -kBallRadius, 0)), Vec3(2 * kBallRadius)), *ball);
}

void Film::DrawButton(DrawList& list) const {
    const Mat4 place = Place(ButtonPlace(), PixelScale() * (buttonHeld ? 92 : 100));
    list.Add({}, place, *button);
    list.Add({}, place, *ringTrack);
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
    StretchedPicture ring{vertices, indices};
    ring.Stretch(*ringFill, ringFill->full);
    // The angle follows the clock: 180 degrees after 2.5 s.
    ring.CutSector({0, 0.06f}, time / kLength * 360, false);
    list.Add({.texture = ringFill->texture}, place, vertices, indices);
}

}  // namespace platform
