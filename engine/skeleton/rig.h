#pragma once
// A rig: a puppet of bones, the slots that hang on them, the skins that say what the slots show, and its animations.
// The content tool fills a Rig and writes it with WriteRig (rigfile.h); the game loads it with
// Assets::Load<Rig>("dog").
//
// Units: 100 pixels of art are 1, x right, y up, angles in degrees counter-clockwise.
//
// Everything adds up. A bone's place is its setup, plus what the worn skin changes, plus every animation that plays,
// each times its weight: positions and rotations are added, scales and colour factors multiplied. So an animation holds
// differences from rest and fits every breed and age, and a channel that it does not name stays at rest.
//
// What a slot shows: the picture that an animation names just now (of the highest track that names one), else its own
// (RigSlot::picture). The name is looked up in the worn skin and then in the base skin; a slot whose name is found in
// neither, or whose entry has no sprite, shows nothing. A breed with other ears puts its pictures under the same names.
//
// Young animals: a skin's `youth` holds the proportions of a young body. They fade out with the skeleton's growth, 0 to
// 1, which is the sum of the Growth channels that play: an animation "06age" with Growth 1 and weight 0.5 shows a
// half-grown pet. An animation may have a second set of keys for the young body (`young`); both are blended by growth,
// so that paws stay on the ground at every age. A skin without youth is always grown.

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/math.h"
#include "engine/skeleton/skin.h"
#include "engine/tween/ease.h"

namespace engine {

using RigIndex = std::uint16_t;
inline constexpr RigIndex kNoIndex = 0xffff;

struct RigBone {
    std::string name;
    RigIndex parent = kNoIndex;  // always an earlier bone
    BoneOffset setup;            // relative to the parent
};

struct RigSlot {
    std::string name;
    RigIndex bone = 0;
    std::string picture;  // its own picture at rest: a name in the skins; empty for a place that is free at rest
    Color color;          // tint of whatever it shows
};

// A line from key to key. Before the first and after the last key the value stays.
struct MotionKey {
    float time = 0, value = 0;
    Ease ease = Ease::Linear;  // of the way from the key before to this one; Hold: jumps at this key
};

enum class MotionChannel : std::uint8_t {
    Rotation,
    X,
    Y,
    ScaleX,
    ScaleY,  // of a bone; scales rest at 1, the others at 0
    Red,
    Green,
    Blue,
    Alpha,   // of a slot: factors, resting at 1
    Growth,  // of the whole skeleton, see above
};

struct MotionLine {
    MotionChannel channel{};
    RigIndex target = 0;                 // bone or slot
    std::uint32_t first = 0, count = 0;  // keys of the motion
    bool straight = true;                // all keys are Ease::Linear
};

struct PictureKey {
    float time = 0;
    RigIndex slot = 0;
    RigIndex picture = 0;                      // Rig::pictures, kOwn or kNone
    static constexpr RigIndex kOwn = 0xffff;   // back to the slot's own picture
    static constexpr RigIndex kNone = 0xfffe;  // nothing
};

// Where an animation that is played stands in one of its lines.
struct LinePlace {
    std::uint16_t key = 0;  // see RigMotion::At
    float angle = 0;        // of a rotation, as it was seen last
};

// The keys of an animation. Filled with Add.
struct RigMotion {
    std::vector<MotionLine> lines;     // by channel
    std::vector<float> times, values;  // of all lines
    std::vector<std::uint8_t> eases;   // empty while all lines are straight
    std::vector<PictureKey> pictures;  // by slot, then by time

    void Add(MotionChannel channel, RigIndex target, const std::vector<MotionKey>& keys);
    bool IsEmpty() const { return lines.empty() && pictures.empty(); }
    float At(const MotionLine& line, float time) const;
    // Quicker for whoever asks again and again with a time that moves on: `place` is the key found last, 0 at first.
    float At(const MotionLine& line, float time, std::uint16_t& place) const;
};

struct OrderKey {
    float time = 0;
    std::vector<RigIndex> slots;  // all, back to front; empty: the rig's own order
};

struct EventKey {
    float time = 0;
    std::string name;
    float value = 0;  // free for its listeners
};

struct RigAnimation {
    float duration = 0;  // above 0
    bool loops = false;  // how it is meant; the player decides
    float speed = 0;     // ground covered in units a second where paws do not slide; 0: none
    RigMotion motion;
    RigMotion young;  // empty: young bodies play `motion` too
    std::vector<OrderKey> orders;
    std::vector<EventKey> events;  // by time
};

// A name that the game plays. Many names may share an animation.
struct RigClip {
    std::string name;
    RigIndex animation = 0;
    float stretch = 1;  // its duration as a multiple of the animation's
    bool backwards = false;
};

// Slides the parts of a face towards a point: the eyes follow a toy.
struct LookConstraint {
    std::string name;     // "eyes"
    RigIndex center = 0;  // bone from which the direction is taken
    Vec2 viewer{1, 0};    // the turn that looks at the player; to the other side it goes only half as far
    struct Part {
        RigIndex bone = 0;
        Vec2 move{0};     // at a full turn right (1, 0), and up (0, 1)
        float widen = 0;  // added to the bone's ScaleX at a full turn right
    };
    std::vector<Part> parts;
};

// Two bones in a row that reach for a point with their end: an arm and its hand.
struct LimbConstraint {
    std::string name;               // "arm"
    RigIndex upper = 0, lower = 0;  // lower hangs on upper
    RigIndex end = 0;               // hangs on lower; comes to lie on the target
    bool bendsLeft = false;         // the side on which the elbow is, seen from upper to the target
    float stretch = 1;              // how much longer it may get to reach a far target
};

class Rig final : public Asset {
public:
    static constexpr const char* kKind = "rig";

    std::vector<RigBone> bones;
    std::vector<RigSlot> slots;         // back to front
    std::vector<std::string> pictures;  // names that picture keys refer to
    std::vector<RigAnimation> animations;
    std::vector<RigClip> clips;                   // in file order
    std::vector<SkinRef> skins;                   // in file order
    SkinRef baseSkin = std::make_shared<Skin>();  // for what the worn skin lacks
    std::vector<LookConstraint> looks;
    std::vector<LimbConstraint> limbs;
    float mixTime = 0.2f;  // cross-fade between two animations of a track, in seconds

    int FindBone(std::string_view name) const;  // -1 if there is none
    int FindSlot(std::string_view name) const;
    const RigClip* FindClip(std::string_view name) const;  // null if there is none
    SkinRef FindSkin(std::string_view name) const;
    float Duration(std::string_view clip) const;  // seconds, 0 if there is none
    float Duration(const RigClip& clip) const { return animations[clip.animation].duration * clip.stretch; }
    RigIndex PictureIndex(std::string_view name);  // adds the name if it is new

    int FindLook(std::string_view name) const;
    int FindLimb(std::string_view name) const;

private:
    friend std::unique_ptr<Rig> ReadRig(const std::filesystem::path& file);
    std::unordered_map<std::string_view, RigIndex> clipIndex;  // of loaded rigs, which are not changed any more
};

}  // namespace engine
