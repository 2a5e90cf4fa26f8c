/*
 * Simulates the particles of one emitter and draws them as quads facing the camera. In each frame
 * LateUpdate calls Step, which moves the living, removes the dead and then has EmitFor create new
 * ones through Birth. Particles are kept in the object's space unless `worldSpace` is set, so
 * birth, collision and drawing each convert on their own. `playing` decides whether new ones come;
 * `endReported` keeps the end from being told twice and lets an idle system rest. `lastPosition`
 * is renewed after emission, because births by distance and their places along the path are
 * measured from it.
 */
#include "engine/render/particlesystem.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/drawlist.h"
#include "engine/render/sprite.h"

namespace engine {

namespace {

// A child without a particle system ends the descent: systems further below it are not reached.
template <class Call>
void ForSelfAndChildren(ParticleSystem& system, bool withChildren, Call call) {
    call(system);
    if (!withChildren) return;
    for (GameObject* child : system.object().Children())
        if (ParticleSystem* below = child->Get<ParticleSystem>()) ForSelfAndChildren(*below, true, call);
}

Vec3 Direction(float degrees) {
    const float angle = glm::radians(degrees);
    return {std::cos(angle), std::sin(angle), 0};
}

float OverLife(const Curve& curve, float age) {
    return curve.keys.empty() ? 1 : curve.At(age);
}

Color OverLife(const std::vector<Color>& colors, float age) {
    if (colors.empty()) return {};
    // With three colours, age 0.75 gives place 1.5, halfway between the second and the third. At
    // age 1 both ends are the last colour.
    const float place = age * static_cast<float>(colors.size() - 1);
    const auto from = std::min(static_cast<std::size_t>(place), colors.size() - 1);
    return Lerp(colors[from], colors[std::min(from + 1, colors.size() - 1)], place - static_cast<float>(from));
}

}  // namespace

float Range::Draw() const {
    return min == max ? min : Random::Range(min, max);
}

void Range::Fields(FieldList& f, const char* name) {
    // The two bounds pass through the list as one value and are copied back, so that a value read
    // from a file arrives in them.
    Vec2 both(min, max);
    f(name, both);
    min = both.x, max = both.y;
}

void ParticleBurst::Fields(FieldList& f) {
    f("time", time);
    count.Fields(f, "count");
    f("cycles", cycles);
    f("interval", interval);
}

// --- control ---------------------------------------------------------------------------------------------------------

void ParticleSystem::Play(bool withChildren) {
    ForSelfAndChildren(*this, withChildren, [](ParticleSystem& system) {
        if (system.playing) return;
        system.playing = true;
        system.endReported = false;
        // A delay of 2 starts the clock at -2; EmitFor creates nothing until it reaches 0.
        system.clock = -system.delay;
        system.owedByTime = system.owedByDistance = 0;
        // Otherwise the way the object went while the system was idle would count as distance.
        system.lastPosition = system.object().Position();
    });
}

void ParticleSystem::Stop(bool withChildren) {
    // Only emission ends here. Step reports the end once the last living particle is gone.
    ForSelfAndChildren(*this, withChildren, [](ParticleSystem& system) { system.playing = false; });
}

void ParticleSystem::Clear(bool withChildren) {
    ForSelfAndChildren(*this, withChildren, [](ParticleSystem& system) { system.particles.clear(); });
}

void ParticleSystem::Enabled() {
    Renderer::Enabled();
    if (playOnEnable) Play(false);
}

void ParticleSystem::Disabled() {
    Renderer::Disabled();
    playing = false;
    particles.clear();
}

// --- birth -----------------------------------------------------------------------------------------------------------

Vec3 ParticleSystem::PlaceOfBirth() const {
    switch (shape) {
        case EmitterShape::Point:
            return Vec3(0);
        case EmitterShape::Circle:
            return Vec3(Random::InsideUnitCircle() * shapeSize.x, 0);
        case EmitterShape::Box:
            return Vec3(Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)) * shapeSize;
        case EmitterShape::Outline:
            break;
    }
    if (outline.empty()) return Vec3(0);
    // The edge is chosen by number, not by length, so short edges get a denser crowd. The last
    // point is joined to the first.
    const auto edge = static_cast<std::size_t>(Random::Range(0, static_cast<int>(outline.size())));
    return Vec3(Lerp(outline[edge], outline[(edge + 1) % outline.size()], Random::Value()), 0);
}

// `behind`: how much of the object's last move lay still ahead when the particle was born, so that a fast object leaves
// an even track.
void ParticleSystem::Birth(float age, float behind) {
    // At the limit a birth is dropped, not put off. A negative limit counts as 0, as the
    // conversion would make it huge.
    if (particles.size() >= static_cast<std::size_t>(std::max(maxParticles, 0))) return;
    const Vec3 place = PlaceOfBirth();
    Vec3 way = Direction(direction.Draw());
    // A place in the very middle has no direction of its own and keeps the drawn one; normalizing
    // it would divide by zero.
    if (outwards && glm::length(place) > 1e-4f) way = glm::normalize(place);

    Particle p;
    // Draw divides by this lifetime, so it must not be zero.
    p.startLifetime = std::max(startLifetime.Draw(), 0.001f);
    p.remainingLifetime = p.startLifetime;
    p.position = place;
    p.velocity = way * startSpeed.Draw();
    p.size = startSize.Draw();
    p.rotation = startRotation.Draw();
    p.spin = startSpin.Draw();
    p.seed = Random::Value();
    if (!startColors.empty()) p.color = Random::Any(startColors);
    if (!sprites.empty() && !animateSprites)
        p.frame = static_cast<std::uint16_t>(Random::Range(0, static_cast<int>(sprites.size())));
    if (worldSpace) {
        // If the object moved 10 units since the last step and `behind` is 0.25, the particle is
        // born 2.5 units back.
        p.position = object().ToWorld(place) - (object().Position() - lastPosition) * behind;
        p.velocity = object().DirectionToWorld(p.velocity);
        // Applied once and for good here; Draw therefore scales only the particles of systems that
        // are not in world space.
        p.size *= object().WorldScale().x;
    }
    particles.push_back(p);
    // Makes up for the part of the frame already lived. It has to come after the conversion above,
    // because Move works in the space in which the particle is kept.
    Move(particles.back(), age);
    if (!onBorn.IsEmpty()) onBorn.Raise(InWorld(particles.back()));
}

void ParticleSystem::Emit(int count) {
    lastPosition = object().Position();
    // Lets LateUpdate step a system that is not playing, and has the end reported when these
    // particles are gone.
    endReported = false;
    for (int i = 0; i < count; ++i) Birth(0, 0);
}

void ParticleSystem::EmitFor(float seconds) {
    const float before = clock, most = static_cast<float>(maxParticles);  // more would not be born
    clock += seconds;
    if (clock < 0) return;

    // Only time after the delay counts: if a step of 0.03 takes the clock from -0.01 to 0.02, 0.02
    // seconds are owed.
    owedByTime = std::min(most, owedByTime + rateOverTime * std::min(seconds, clock));
    const int byTime = static_cast<int>(owedByTime);
    // The fraction is carried over, so low rates work too: at 10 per second and 60 frames, one is
    // born about every sixth frame.
    owedByTime -= static_cast<float>(byTime);
    for (int i = 0; i < byTime; ++i) {
        // Spreads the births over the frame. With 2 born and 0.5 left over they are 0.5 / 3 and
        // 1.5 / 3 of the frame old.
        const float ago = (static_cast<float>(i) + owedByTime) / static_cast<float>(byTime + 1);
        Birth(seconds * ago, ago);
    }
    owedByDistance = std::min(most, owedByDistance + rateOverDistance * Distance(object().Position(), lastPosition));
    const int byDistance = static_cast<int>(owedByDistance);
    owedByDistance -= static_cast<float>(byDistance);
    // Four births lie 0, 1/4, 1/2 and 3/4 of the last move behind the object.
    for (int i = 0; i < byDistance; ++i) Birth(0, static_cast<float>(i) / static_cast<float>(byDistance));

    FireBursts(std::max(before, 0.0f), clock);
    if (clock < duration) return;
    // A cycle without length cannot be repeated, so such a system ends even when it is looping.
    if (!looping || duration <= 0) {
        playing = false;
        return;
    }
    clock -= duration;
    // The part of the frame that already belongs to the new cycle: with a duration of 1 and the
    // clock at 1.02, bursts due from 0 until before 0.02.
    FireBursts(0, clock);
}

// Those that are due from one moment until before the other.
void ParticleSystem::FireBursts(float from, float until) {
    for (const ParticleBurst& burst : bursts)
        for (int cycle = 0; cycle < burst.cycles; ++cycle) {
            const float due = burst.time + static_cast<float>(cycle) * burst.interval;
            if (due >= until) break;
            // The start is included and the end is not, so a burst due exactly between two steps
            // fires once.
            if (due < from) continue;
            const float count = std::min(static_cast<float>(maxParticles), burst.count.Draw());
            // A burst due at 0.20 in a step that ends at 0.21 gives particles that are already
            // 0.01 seconds old.
            for (int i = static_cast<int>(std::lround(count)); i > 0; --i) Birth(until - due, 0);
        }
}

// --- life ------------------------------------------------------------------------------------------------------------

void ParticleSystem::Move(Particle& p, float seconds) const {
    p.velocity += gravity * seconds;
    if (const float speed = glm::length(p.velocity); speedLimit > 0 && speed > speedLimit) {
        // The damping is meant for a sixtieth of a second.
        const float kept = std::pow(1 - Clamp01(damping), seconds * 60);
        p.velocity *= (speedLimit + (speed - speedLimit) * kept) / speed;
    }
    const Vec3 before = p.position;
    // The extra velocity is not stored in the particle, so the speed limit does not touch it.
    p.position += (p.velocity + extraVelocity * extraVelocityFactor) * seconds;
    p.rotation += p.spin * seconds;
    p.remainingLifetime -= seconds;
    if (!collisionPlanes.empty()) Collide(p, before);
}

void ParticleSystem::Collide(Particle& p, Vec3 before) const {
    for (const Ref<GameObject>& ref : collisionPlanes) {
        const GameObject* plane = ref.Get();
        if (!plane) continue;
        Vec3 normal = plane->DirectionToWorld({0, 1, 0}), origin = plane->Position();
        // The plane is brought into the space of the particles. The 0 keeps the object's position
        // out of the normal, the 1 applies it to the origin.
        if (!worldSpace) {
            const Mat4 toLocal = object().WorldToLocal();
            normal = Vec3(toLocal * Vec4(normal, 0));
            origin = Vec3(toLocal * Vec4(origin, 1));
        }
        normal = glm::normalize(normal);
        const float depth = glm::dot(p.position - origin, normal), approach = glm::dot(p.velocity, normal);
        // Left alone are particles above the plane, those already moving away from it, and those
        // that were more than half a unit below it before the move, so that passing far beneath
        // does not pull them up.
        if (depth >= 0 || approach >= 0 || glm::dot(before - origin, normal) < -0.5f) continue;
        p.position -= normal * depth;
        // With approach -4 and bounce 0.3, 5.2 is added along the normal, and the particle leaves
        // at 1.2. Motion along the plane is kept.
        p.velocity -= normal * approach * (1 + bounce);
        p.remainingLifetime -= p.startLifetime * lifeLostByCollision;
    }
}

void ParticleSystem::Step(float seconds) {
    // Must come before emission: Birth has already moved the new ones by their age, and they would
    // move twice.
    for (Particle& p : particles) Move(p, seconds);
    const auto isDead = [](const Particle& p) { return p.remainingLifetime <= 0; };
    // Removing the dead first makes room below maxParticles for this step's births. The order of
    // the others is kept, the oldest first.
    const auto died = std::erase_if(particles, isDead);
    for (std::size_t i = 0; i < died && !onDied.IsEmpty(); ++i) onDied.Raise();
    if (playing) EmitFor(seconds);
    lastPosition = object().Position();
    if (!playing && particles.empty() && !endReported) Finish();
}

void ParticleSystem::Finish() {
    // Set before the event, so that a listener that calls Play can clear it again and have the
    // next end reported.
    endReported = true;
    onStopped.Raise();
    if (end == ParticleEnd::Destroy) object().Destroy();
    if (end == ParticleEnd::Deactivate) object().SetActive(false);
}

void ParticleSystem::LateUpdate() {
    // Birth keeps to maxParticles, so the list need not grow later unless that limit is raised.
    if (particles.capacity() == 0) particles.reserve(static_cast<std::size_t>(std::max(maxParticles, 0)));
    // After the reported end only the position is followed, until Play or Emit clears endReported.
    if (!endReported || !particles.empty())
        Step(Time::Delta());
    else
        lastPosition = object().Position();
}

Particle ParticleSystem::InWorld(const Particle& particle) const {
    Particle p = particle;
    if (!worldSpace) {
        p.position = object().ToWorld(p.position);
        p.velocity = object().DirectionToWorld(p.velocity);
        p.size *= object().WorldScale().x;
    }
    return p;
}

// --- sight -----------------------------------------------------------------------------------------------------------

const Sprite* ParticleSystem::PictureOf(const Particle& p, float age) const {
    if (sprites.empty()) return nullptr;
    const auto count = sprites.size();
    const std::size_t frame = animateSprites ? static_cast<std::size_t>(age * static_cast<float>(count)) : p.frame;
    // At age 1 the computed frame equals the count, one too far; the limit makes it the last. With
    // 4 sprites, age 0.6 shows number 2.
    return sprites[std::min(frame, count - 1)].Get();
}

void ParticleSystem::Draw(DrawList& list) {
    DrawState state{.glow = glow, .stencil = StencilFor(mask)};
    const float scale = worldSpace ? 1 : object().WorldScale().x;
    for (const Particle& p : particles) {
        const float age = Clamp01(1 - p.remainingLifetime / p.startLifetime);
        const Sprite* picture = PictureOf(p, age);
        // An empty entry among the sprites hides the particle; with no sprites at all it is a
        // plain square.
        if (!picture && !sprites.empty()) continue;
        state.tint = p.color * OverLife(colorsOverLife, age);
        state.tint.a *= OverLife(alphaOverLife, age);
        const float size = p.size * scale * OverLife(sizeOverLife, age);
        if (state.tint.a <= 0 || size <= 0) continue;

        Vec3 center = worldSpace ? p.position : object().ToWorld(p.position);
        // Shifts only what is drawn, not the stored position, so collisions ignore it. The seed
        // gives each particle its own phase.
        if (sway > 0)
            center += list.ViewRight() * (sway * std::sin(2 * kPi * (p.seed + swayFrequency * age * p.startLifetime)));
        const float turn = glm::radians(p.rotation);
        const Vec3 right = (list.ViewRight() * std::cos(turn) + list.ViewUp() * std::sin(turn)) * size;
        const Vec3 up = (list.ViewUp() * std::cos(turn) - list.ViewRight() * std::sin(turn)) * size;

        // One unit of `size` is the larger side of the picture, whatever its own size.
        const Rect area = picture ? picture->area : Rect{-0.5f, -0.5f, 1, 1};
        // Placed and turned around the middle of the untrimmed picture, so that frames trimmed
        // differently do not jump during an animation.
        const Vec2 middle = picture ? picture->full.Center() : Vec2(0);
        // A picture of 2 by 1 units gets 0.5 and is drawn 1 by 0.5 times the size.
        const float fit = picture ? 1 / std::max(picture->full.width, picture->full.height) : 1;
        const Rect uv = picture ? picture->uv : Rect{};
        state.texture = picture ? picture->texture : nullptr;
        const float left = (area.x - middle.x) * fit, low = (area.y - middle.y) * fit;
        const float width = area.width * fit, height = area.height * fit;
        const auto at = [&](float x, float y, float u, float v) {
            return WorldVertex{center + right * (left + width * x) + up * (low + height * y),
                               {uv.x + uv.width * u, uv.y + uv.height * v},
                               {}};
        };
        // Counter-clockwise from the lower left; v is 1 at the bottom because picture rows run
        // downwards.
        const std::array<WorldVertex, 4> quad{at(0, 0, 0, 1), at(1, 0, 1, 1), at(1, 1, 1, 0), at(0, 1, 0, 0)};
        list.Add(state, quad, kQuadIndices);
    }
}

void ParticleSystem::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("duration", duration);
    f("looping", looping);
    f("playOnEnable", playOnEnable);
    f("delay", delay);
    f("maxParticles", maxParticles);
    f("rateOverTime", rateOverTime);
    f("rateOverDistance", rateOverDistance);
    f("bursts", bursts);
    f("end", end);
    f("shape", shape);
    f("shapeSize", shapeSize);
    f("outline", outline);
    // Ranges pass through their own Fields, which makes one value of their two bounds.
    startLifetime.Fields(f, "startLifetime");
    startSpeed.Fields(f, "startSpeed");
    startSize.Fields(f, "startSize");
    startRotation.Fields(f, "startRotation");
    startSpin.Fields(f, "startSpin");
    direction.Fields(f, "direction");
    f("outwards", outwards);
    f("startColors", startColors);
    f("sprites", sprites);
    f("animateSprites", animateSprites);
    f("worldSpace", worldSpace);
    f("gravity", gravity);
    f("extraVelocity", extraVelocity);
    f("extraVelocityFactor", extraVelocityFactor);
    f("speedLimit", speedLimit);
    f("damping", damping);
    f("sizeOverLife", sizeOverLife);
    f("alphaOverLife", alphaOverLife);
    f("colorsOverLife", colorsOverLife);
    f("sway", sway);
    f("swayFrequency", swayFrequency);
    f("collisionPlanes", collisionPlanes);
    f("bounce", bounce);
    f("lifeLostByCollision", lifeLostByCollision);
    f("glow", glow);
    f("mask", mask);
}

void ParticleSystem::Operations(OperationList& o) {
    Renderer::Operations(o);
    // The wrappers take no argument, since a pointer to Play or Stop would not carry the default.
    // Both include the child systems.
    o("Play", &ParticleSystem::PlayAll);
    o("Stop", &ParticleSystem::StopAll);
}

}  // namespace engine
