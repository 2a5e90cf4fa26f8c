#pragma once
// The pose and the look of one puppet. Places are in the skeleton's own space: units, y up, (0, 0) on the ground.

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/skeleton/skin.h"

namespace engine {

class Rig;
struct LinePlace;
struct RigMotion;

// A bone's space: where its x and y axis point and where its joint is.
struct BoneMatrix {
    Vec2 x{1, 0}, y{0, 1}, origin{0};
    BoneMatrix() = default;
    BoneMatrix(Vec2 xAxis, Vec2 yAxis, Vec2 joint) : x(xAxis), y(yAxis), origin(joint) {}
    explicit BoneMatrix(const BoneOffset& place);
    Vec2 Turn(Vec2 direction) const { return x * direction.x + y * direction.y; }
    Vec2 operator*(Vec2 point) const { return Turn(point) + origin; }
    BoneMatrix operator*(const BoneMatrix& m) const { return {Turn(m.x), Turn(m.y), *this * m.origin}; }
    BoneMatrix Inverse() const;
    bool IsMirrored() const { return x.x * y.y - x.y * y.x < 0; }
    float Rotation() const;  // of the x axis, in degrees
};

class Skeleton {
public:
    explicit Skeleton(Ref<Rig> rig);

    const Rig& GetRig() const;
    Color color;  // tint of the whole

    // --- look -----------------------------------------------------------------------------------------------------
    const SkinRef& WornSkin() const { return skin; }  // none: only the base skin
    const std::string& SkinName() const;              // "" without a skin
    bool SetSkin(std::string_view name);              // false, and nothing changes, for a name that the rig lacks
    void SetSkin(SkinRef worn);
    void SetSkin(std::nullptr_t) { SetSkin(SkinRef()); }  // takes it off
    void AddSkin(const Skin& other);                      // on top of what it wears, under the same name

    void SetSlotColor(int slot, Color color);  // until the slots return to their setup
    void SetSlotsToSetup();
    void SetBonesToSetup();  // animations that still play shape them anew in the next step
    void SetToSetup();

    // --- bones ----------------------------------------------------------------------------------------------------
    int FindBone(std::string_view name) const;  // -1 if there is none
    int FindSlot(std::string_view name) const;
    const BoneMatrix& BonePlace(int bone) const { return world[bone]; }
    float Growth() const { return growth; }         // 0 young to 1 grown
    float Size() const { return rest.front()[3]; }  // of the whole, with its skin and growth; 1 as the rig is drawn

    // On top of the animations from the next step on, until the share is 0.
    void DriveBone(int bone, Vec2 target, float share = 1);        // puts its joint there
    void Reach(int limbConstraint, Vec2 target, float share = 1);  // with the end of the limb
    void Look(int lookConstraint, Vec2 turn);                      // 1 is a full turn right or up, (0, 0) straight on

    // --- drawing --------------------------------------------------------------------------------------------------
    struct Shown {
        const SkinPicture* picture = nullptr;  // none: nothing is seen
        Color color;                           // of the slot, without the skeleton's own
    };
    const std::vector<Shown>& Slots() const { return shown; }
    const std::vector<std::uint16_t>& Order() const { return *order; }  // of the slots, back to front
    Rect Bounds() const;                                                // around all that is seen
    std::vector<Vec2> Outline() const;                                  // the same, without hollows, counter-clockwise

private:
    friend class PoseSum;
    using Offsets = std::array<float, 5>;  // rotation, x, y, scale x, scale y: as in MotionChannel

    struct SlotState {
        Color color;
        std::array<float, 4> factors{1, 1, 1, 1};  // of the animations
        std::uint16_t named = 0xffff;              // by an animation, as in PictureKey
        std::uint16_t resolved = 0xffff;
        bool changed = true;
    };
    struct Pull {
        int target;
        Vec2 point;
        float share;
    };

    void Finish(float newGrowth);
    void UpdateRest();
    void PlaceBones(std::size_t first = 0);
    void Turn(int bone, Vec2 from, Vec2 to, float share);
    void ApplyLook(const Pull& look);
    void ApplyLimb(const Pull& limb);
    void ApplyDrive(const Pull& drive);
    void ShowSlots();
    template <class Use>
    void ForEachCorner(Use use) const;
    static void SetPull(std::vector<Pull>& pulls, int target, Vec2 point, float share);

    Ref<Rig> rig;
    SkinRef skin;
    float growth = 1;
    bool restChanged = true;
    std::vector<Offsets> rest;  // setup with the proportions of the skin and the growth
    std::vector<Offsets> sums;  // what the animations add
    std::vector<BoneMatrix> world;
    std::vector<SlotState> slots;
    std::vector<Shown> shown;
    std::vector<std::uint16_t> ownOrder;
    const std::vector<std::uint16_t>* order = &ownOrder;
    std::vector<Pull> drives, limbs, looks;
};

// The sum of all animations of one moment, on its way into a skeleton.
class PoseSum {
public:
    explicit PoseSum(Skeleton& skeleton);
    // With a place for each line. What fades is seen only in part, whatever its weight. Of an animation that has keys
    // for young bodies too, each of the two motions adds its part; one of them turns the body round.
    struct Part {
        float size = 1;
        bool turns = true;
        float Of(float scale) const;
    };
    void Add(const RigMotion& motion, float time, float weight, Part part, bool fades, LinePlace* places);
    void ShowPictures(const RigMotion& motion, float time);  // over those shown before
    void SetOrder(const std::vector<std::uint16_t>& slots);
    void Finish(float growth);
    bool HasYouth() const;

private:
    Skeleton& skeleton;
    float turnedOver = 0;  // share of the motions that lie on their back now
};

}  // namespace engine
