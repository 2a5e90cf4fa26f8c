#pragma once
// Components that tie scene objects and bones together. Followers take their place after all skeletons have advanced
// and before LateUpdate.

#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"

namespace engine {

class GameObject;
class Rig;
class SkeletonAnimation;
struct LookConstraint;

// Keeps its object on a bone. Switched off, it leaves the object where it is.
class BoneFollower : public Component {
public:
    Ref<SkeletonAnimation> skeleton;
    std::string bone;
    bool followPosition = true;
    bool followDepth = true;  // z of the skeleton too
    bool followRotation = true;
    bool keepUpright = false;  // turns with the bone, but does not take over how the skeleton itself leans
    bool followScale = false;

    // Another skeleton and bone; one that the skeleton lacks is logged, and nothing is followed. Does not switch it on.
    void Bind(Ref<SkeletonAnimation> newSkeleton, std::string_view newBone);
    void Follow();  // now

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    int index = -1;  // of the bone
    Ref<SkeletonAnimation> boundTo;
    Ref<Rig> boundRig;
    std::string boundBone;
};

// A bone and an object, the one leading the other. Follow: the object stays on the bone. Override: the bone comes to
// the object; with a limb of the rig named, the whole arm reaches for it.
class UtilityBone : public Component {
public:
    ENGINE_NESTED_ENUM(Mode, Follow, Override)

    Ref<SkeletonAnimation> skeleton;
    std::string bone;
    std::string limb;
    Mode mode = Mode::Follow;
    float share = 1;  // of the way to the object, in mode Override

    void Follow();

    void Enabled() override;
    void Disabled() override;  // gives the bone back to the animation
    void Fields(FieldList& f) override;

private:
    void Pull(float amount);
    bool pulling = false;
};

// Turns the eyes of a skeleton towards an object, smoothly; without a target they look straight ahead.
class EyeConstraint : public Component {
public:
    Ref<SkeletonAnimation> skeleton;
    std::string constraint = "eyes";
    Ref<GameObject> target;
    float smoothTime = 0.12f;  // seconds in which most of a turn happens

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

    void Turn(float seconds);

private:
    Vec2 TurnTowards(const LookConstraint& look, Vec3 point) const;
    Vec2 turn{0};
};

void TurnEyes(float seconds);  // all of them, before the skeletons advance

}  // namespace engine
