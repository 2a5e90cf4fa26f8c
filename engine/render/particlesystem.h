#pragma once
// Many small pictures that are born, fly and fade.
//
// Everything is authored; code mostly plays and stops. The directions of shape, speed and gravity are the object's, so
// that "up" for a picture leaning back is up on the screen. With `worldSpace` particles stay where they were born when
// the object moves. The list of particles is made once, for `maxParticles`.

#include <span>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/render/renderer.h"
#include "engine/tween/curve.h"

namespace engine {

class Sprite;

// A value drawn evenly between two. In files [1, 2], or 1 for always the same.
struct Range {
    float min = 0, max = 0;
    Range() = default;
    Range(float value) : min(value), max(value) {}
    Range(float min, float max) : min(min), max(max) {}
    float Draw() const;
    void Fields(FieldList& f, const char* name);
};

struct Particle {
    Vec3 position{0};
    Vec3 velocity{0};
    float startLifetime = 1, remainingLifetime = 1;
    float size = 1, rotation = 0, spin = 0;  // units, degrees, degrees per second
    Color color;
    float seed = 0;           // 0..1, its own for its whole life
    std::uint16_t frame = 0;  // into the sprites
};

struct ParticleBurst {
    float time = 0;  // after the start of a cycle
    Range count{10};
    int cycles = 1;         // repeated so often ...
    float interval = 0.1f;  // ... every so many seconds
    void Fields(FieldList& f);
};

// Point, or within a circle, a box or along the edges of an outline, in units of the object.
ENGINE_ENUM(EmitterShape, Point, Circle, Box, Outline)
ENGINE_ENUM(ParticleEnd, Nothing, Destroy, Deactivate)  // with the whole object, when the last particle is gone

class ParticleSystem : public Renderer {
public:
    // --- when and how many
    float duration = 1;  // of a cycle, in seconds
    bool looping = true, playOnEnable = true;
    float delay = 0;
    int maxParticles = 100;
    float rateOverTime = 10;     // per second
    float rateOverDistance = 0;  // per unit that the object moves
    std::vector<ParticleBurst> bursts;
    ParticleEnd end = ParticleEnd::Nothing;

    // --- how they are born
    EmitterShape shape = EmitterShape::Point;
    Vec3 shapeSize{1, 1, 0};    // of the box; of the circle x is the radius
    std::vector<Vec2> outline;  // for the shape of that name; may be renewed in every frame
    Range startLifetime{1}, startSpeed{1}, startSize{0.3f}, startRotation, startSpin;
    Range direction{0, 360};                  // degrees, counter-clockwise from right
    bool outwards = false;                    // away from the middle of the shape instead
    std::vector<Color> startColors{Color{}};  // one of them
    std::vector<Ref<Sprite>> sprites;         // one of them, or all in turn over a life
    bool animateSprites = false;
    bool worldSpace = false;

    // --- how they live
    Vec3 gravity{0};                // units per second squared
    Vec3 extraVelocity{0};          // added to their own all the time ...
    float extraVelocityFactor = 1;  // ... times this
    float speedLimit = 0;           // above 0: faster ones are slowed down to it by `damping` (0..1)
    float damping = 0.2f;
    Curve sizeOverLife, alphaOverLife;             // factors over 0..1; without keys 1
    std::vector<Color> colorsOverLife;             // evenly spread, multiplied
    float sway = 0, swayFrequency = 1;             // units to the sides, swings per second
    std::vector<Ref<GameObject>> collisionPlanes;  // bounce on their upper side (the object's y)
    float bounce = 0.3f;
    float lifeLostByCollision = 0;  // 0..1
    float glow = 0;                 // see DrawState
    MaskInteraction mask = MaskInteraction::None;

    void Play(bool withChildren = true);  // goes on when it was stopped, starts anew when it had ended
    void Stop(bool withChildren = true);  // no new ones; the living fly on
    void Clear(bool withChildren = true);
    void Emit(int count);
    void Step(float seconds);                   // for effects that should begin in full flight
    bool IsPlaying() const { return playing; }  // new ones may come
    bool IsAlive() const { return playing || !particles.empty(); }
    // The living, the oldest first; relative to the object unless the system is in world space.
    std::span<const Particle> Particles() const { return particles; }
    Particle InWorld(const Particle& particle) const;

    Event<const Particle&> onBorn;  // (in the world)
    Event<> onDied;                 // a single particle
    Event<> onStopped;              // the last one of a finished or stopped system is gone

    void Enabled() override;
    void Disabled() override;  // the living are gone, too
    void LateUpdate() override;
    void Draw(DrawList& list) override;
    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);

private:
    void PlayAll() { Play(); }
    void StopAll() { Stop(); }
    Vec3 PlaceOfBirth() const;
    void Birth(float age, float behind);
    void EmitFor(float seconds);
    void FireBursts(float from, float until);
    void Move(Particle& particle, float seconds) const;
    void Collide(Particle& particle, Vec3 before) const;
    void Finish();
    const Sprite* PictureOf(const Particle& particle, float age) const;

    std::vector<Particle> particles;
    float clock = 0, owedByTime = 0, owedByDistance = 0;
    Vec3 lastPosition{0};
    bool playing = false, endReported = true;
};

}  // namespace engine
