#pragma once
// The pose and the look of one puppet. Places are in the skeleton's own space: units, y up, (0, 0) on the ground.

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "engine/skeleton/skin.h"

namespace engine {

class Rig;

// A bone's space: where its x and y axis point and where its joint is.
struct BoneMatrix {
    Vec2 x{1, 0}, y{0, 1}, origin{0};
    Vec2 operator*(Vec2 p) const { return x * p.x + y * p.y + origin; }
    BoneMatrix operator*(const BoneMatrix& m) const { return {Turn(m.x), Turn(m.y), *this * m.origin}; }
    Vec2 Turn(Vec2 direction) const { return x * direction.x + y * direction.y; }
    BoneMatrix Inverse() const;
    float Rotation() const;  // of the x axis, degrees
};

class Skeleton {
public:
    explicit Skeleton(Ref<Rig> rig);

    const Rig& rig() const;
    Color color;                                       // tint of the whole

    // --- look -----------------------------------------------------------------------------------------------------
    const SkinRef& WornSkin() const { return skin; }   // none: only the base skin
    const std::string& SkinName() const;               // "" without a skin
    bool SetSkin(std::string_view name);               // false, and nothing changes, for a name that the rig lacks
    void SetSkin(SkinRef worn);                        // none takes it off
    void AddSkin(const Skin& other);                   // on top of what it wears, under the same name

    void SetSlotColor(int slot, Color color);          // until the slots return to their setup
    void ShowPicture(int slot, std::string_view name); // instead of its own, "" for nothing, until then
    void SetSlotsToSetup();
    void SetBonesToSetup();                            // animations that still play shape them anew in the next step
    void SetToSetup();

    // --- bones ----------------------------------------------------------------------------------------------------
    int FindBone(std::string_view name) const;         // -1 if there is none
    int FindSlot(std::string_view name) const;
    const BoneMatrix& BonePlace(int bone) const { return world[bone]; }
    float Growth() const { return growth; }

    // From outside, on top of the animations, until released. Places in the skeleton's space.
    void DriveBone(int bone, Vec2 place);
    void ReleaseBone(int bone);
    void Look(int lookConstraint, Vec2 target, float share = 1);   // share 0 ends it
    void Reach(int limbConstraint, Vec2 target, float share = 1);

    // --- drawing --------------------------------------------------------------------------------------------------
    struct Shown {
        const SkinPicture* picture = nullptr;              // none: nothing is seen
        Color color;                                   // of the slot, without the skeleton's own
    };
    const std::vector<Shown>& Slots() const { return shown; }
    const std::vector<std::uint16_t>& Order() const;   // of the slots, back to front
    Rect Bounds() const;                               // around all that is seen

private:
    friend class AnimationState;
    friend class SkeletonPose;

    // Differences from setup, summed up over all animations by AnimationState::Apply.
    struct Sum {
        float rotation = 0, x = 0, y = 0, scaleX = 1, scaleY = 1;
    };
    struct SlotState {
        Color own, animated;                           // set from outside; factor of the animations
        std::string picture;                           // its own picture
        std::uint16_t named = 0xffff;                  // by an animation: PictureKey
        bool changed = true;
    };
    struct Drive {
        int constraint;
        Vec2 target;
        float share;
    };
    void BeginPose();
    void FinishPose();
    void PlaceBones(int from = 0);
    void ApplyLook(const Drive& look);
    void ApplyLimb(const Drive& limb);
    void ResolvePictures();

    Ref<Rig> rigRef;
    SkinRef skin;
    float growth = 0;
    std::vector<BoneOffset> grown, young;              // setup with the skin's proportions
    std::vector<Sum> sums;
    std::vector<BoneMatrix> world;
    std::vector<SlotState> slots;
    std::vector<Shown> shown;
    const std::vector<std::uint16_t>* order = nullptr;
    std::vector<Drive> drivenBones, looks, limbs;
};

}  // namespace engine
