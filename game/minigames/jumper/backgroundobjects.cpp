/*
 * Moves the scenery behind the platforms in local coordinates. The shared base picks a sprite and
 * a random scale on creation; the moving kinds read their width and the level's bounds only when
 * they start, after the scale is settled. Clouds and fish take a step each frame, while balloons
 * and flying objects run one tween after another, each starting the next when it completes.
 * Particles are instead set up from outside with the area they have to fill.
 */
#include "game/minigames/jumper/backgroundobjects.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/jumper/levelgenerator.h"

namespace game::jumper {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float kArrived = 0.001f;

// Those that begin in an even second go to the left.
bool StartsToTheLeft() {
    // Goes by the rounded clock: 3.4 s becomes 3, which is odd and means right, while 3.6 s
    // becomes 4 and means left. Objects that start together therefore share a direction.
    return static_cast<int>(std::nearbyint(engine::Time::UnscaledNow())) % 2 == 0;
}

// Perlin noise along a line, about -0.5 to 0.5.
float Noise(float x) {
    // Each whole number gets a repeatable slope, and the result is 0 there. In between the two
    // neighbours are blended: halfway, t and ease are both 0.5, which gives a quarter of the
    // difference between the slopes.
    const float cell = std::floor(x), t = x - cell;
    const auto slope = [](float at) { return std::sin(at * 127.1f + 311.7f) * 2; };
    const float ease = t * t * t * (t * (t * 6 - 15) + 10);
    return engine::Lerp(slope(cell) * t, slope(cell + 1) * (t - 1), ease);
}

}  // namespace

// --- all pictures ----------------------------------------------------------------------------------------------------

void BackgroundObject::Created() {
    // With an empty list the renderer keeps the sprite it has.
    if (!sprites.empty()) spriteRenderer->sprite = Random::Any(sprites);
    object().SetLocalScale(Vec3(Random::Range(sizeRange.x, sizeRange.y)));
}

float BackgroundObject::JoinRow() {
    // Replaces the random scale from Created by the upper limit, so all parts of a column match;
    // it has to be called after Created. A limit of 2 and a rowHeight of 3 put the next part 6
    // higher.
    object().SetLocalScale(Vec3(sizeRange.y));
    return sizeRange.y * (rowHeight > 0 ? rowHeight : spriteRenderer->Size().y);
}

float BackgroundObject::DrawSpeed() const {
    return Random::Range(speedRange.x, speedRange.y);
}

float BackgroundObject::HalfWidth() const {
    return spriteRenderer->Size().x * object().LocalScale().x / 2;
}

void BackgroundObject::Fields(engine::FieldList& f) {
    f("spriteRenderer", spriteRenderer);
    f("sprites", sprites);
    f("sizeRange", sizeRange);
    f("speedRange", speedRange);
    f("rowHeight", rowHeight);
}

// --- balloons --------------------------------------------------------------------------------------------------------

void AirBalloon::Started() {
    // Every drift is measured from this place and not from the last target, so the balloon never
    // strays further than amplitude on either axis.
    initial = object().LocalPosition();
    Drift();
}

void AirBalloon::Drift() {
    const Vec3 away(Random::Range(-amplitude, amplitude), Random::Range(-amplitude, amplitude), 0);
    // A frequency of 1 takes 2 s for each leg, 0.5 takes 4 s; it must not be 0.
    movement = engine::tween::MoveLocal(object(), initial + away, 2 / frequency)
                   .Ease(engine::Ease::InOutSine)
                   .OnComplete([this] { Drift(); });
}

void AirBalloon::Fields(engine::FieldList& f) {
    BackgroundObject::Fields(f);
    f("amplitude", amplitude);
    f("frequency", frequency);
}

// --- clouds ----------------------------------------------------------------------------------------------------------

void Cloud::Started() {
    speed = DrawSpeed();
    spriteRenderer->flipX = Random::Chance(0.5f);
    // Half a width beyond the bounds, so that the cloud is fully out of sight before it changes
    // sides.
    leftXPoint = LevelGenerator::The().GetLeftMaxBound() - HalfWidth();
    rightXPoint = LevelGenerator::The().GetRightMaxBound() + HalfWidth();
    targetX = StartsToTheLeft() ? leftXPoint : rightXPoint;
}

void Cloud::Update() {
    Vec3 place = object().LocalPosition();
    place.x = engine::MoveTowards(place.x, targetX, speed * engine::Time::Delta());
    // Jumps to the opposite side while targetX stays the same, so a cloud keeps its direction for
    // good.
    if (std::abs(place.x - targetX) < kArrived) place.x = targetX == leftXPoint ? rightXPoint : leftXPoint;
    object().SetLocalPosition(place);
}

// --- fish ------------------------------------------------------------------------------------------------------------

void Fish::Started() {
    speed = DrawSpeed();
    initialY = object().LocalPosition().y;
    const LevelGenerator& level = LevelGenerator::The();
    SwimTo(Random::Chance(0.5f) ? level.GetLeftMaxBound() : level.GetRightMaxBound());
}

void Fish::SwimTo(float x) {
    targetX = x;
    // Takes the sign of x for the side, here and when turning, so the bounds have to lie on either
    // side of the layer's 0.
    spriteRenderer->flipX = x > 0;
}

void Fish::Update() {
    Vec3 place = object().LocalPosition();
    place.x = engine::MoveTowards(place.x, targetX, speed * engine::Time::Delta());
    // Set from initialY each frame and not added up, so the height can't creep away. Fish with the
    // same noiseFrequency rise and sink together, as they share the clock.
    place.y = initialY + noiseAmplitude * Noise(static_cast<float>(engine::Time::Now()) * noiseFrequency);
    object().SetLocalPosition(place);
    if (std::abs(place.x - targetX) >= kArrived) return;
    const LevelGenerator& level = LevelGenerator::The();
    SwimTo(targetX > 0 ? level.GetLeftMaxBound() : level.GetRightMaxBound());
}

void Fish::Fields(engine::FieldList& f) {
    BackgroundObject::Fields(f);
    f("noiseAmplitude", noiseAmplitude);
    f("noiseFrequency", noiseFrequency);
}

// --- birds and ships -------------------------------------------------------------------------------------------------

void FlyingObject::Started() {
    speed = DrawSpeed();
    initialY = object().LocalPosition().y;
    leftXPoint = LevelGenerator::The().GetLeftMaxBound() - HalfWidth();
    rightXPoint = LevelGenerator::The().GetRightMaxBound() + HalfWidth();
    Fly();
}

void FlyingObject::Fly() {
    const Vec3 place = object().LocalPosition();
    // After a flight it stands exactly on one of the two points and turns back. On the first
    // flight it is usually on neither, and the clock decides.
    const bool toTheLeft = place.x == rightXPoint || (place.x != leftXPoint && StartsToTheLeft());
    const Vec3 target(toTheLeft ? leftXPoint : rightXPoint, initialY + Random::Range(-amplitude, amplitude), place.z);
    const Vec3 way = target - place;
    // Tilts the picture along its path. A level flight to the left gives 180 degrees, which would
    // stand it on its head, hence the flip below.
    object().SetLocalEuler({0, 0, glm::degrees(std::atan2(way.y, way.x))});
    spriteRenderer->flipY = toTheLeft;  // not upside down
    // The time follows from the distance, so steeper and longer ways are flown at the same speed,
    // which must not be 0.
    flight = engine::tween::MoveLocal(object(), target, engine::Distance(place, target) / speed).OnComplete([this] {
        Fly();
    });
}

void FlyingObject::Fields(engine::FieldList& f) {
    BackgroundObject::Fields(f);
    f("amplitude", amplitude);
}

// --- snow, bubbles, fireflies ----------------------------------------------------------------------------------------

void ParticleBackgroundObject::Initialize(float left, float top, float bottom, int amount) {
    // With top 10 and bottom -2 the area is 12 high and its centre lies at 4.
    particles->shapeSize.y = top - bottom;
    // An amount of 50 means 10 new particles per second.
    particles->rateOverTime = static_cast<float>(amount) / 5;
    const Vec3 place = object().LocalPosition();
    object().SetLocalPosition({spawnInCenter ? 0 : left, (top + bottom) / 2, place.z});
}

void ParticleBackgroundObject::Fields(engine::FieldList& f) {
    f("particles", particles);
    f("spawnInCenter", spawnInCenter);
}

// --- sides -----------------------------------------------------------------------------------------------------------

void ScreenBorder::Started() {
    Vec3 place = object().LocalPosition();
    // A border authored at 9 moves in to 6 when the bounds are -6 and 6. The left bound must not
    // exceed the right one.
    place.x = std::clamp(place.x, LevelGenerator::The().GetLeftMaxBound(), LevelGenerator::The().GetRightMaxBound());
    object().SetLocalPosition(place);
}

}  // namespace game::jumper
