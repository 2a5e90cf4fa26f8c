/*
 * Ties objects and bones together through three kinds of components, each kept in a list of its
 * own from Enabled to Disabled. StepBoneFollowers places the objects that follow a bone, then lets
 * utility bones follow or pull; TurnEyes passes a smoothed direction to the skeletons.
 */
#include "engine/skeleton/bonefollower.h"

#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/steplist.h"
#include "engine/skeleton/skeletonanimation.h"

namespace engine {

static AppStatic<StepList<BoneFollower>> followers;
static AppStatic<StepList<UtilityBone>> utilityBones;
static AppStatic<StepList<EyeConstraint>> eyes;

namespace {

int FindBone(const Component& who, const Ref<SkeletonAnimation>& skeleton, const std::string& bone) {
    // An unset skeleton, rig or name is no error and stays quiet; only a name that the skeleton
    // lacks is logged.
    if (!skeleton || !skeleton->rig || bone.empty()) return -1;
    int index = skeleton->FindBone(bone);
    if (index < 0)
        LogOnce(LogLevel::Error,
                Format("{}: {} has no bone \"{}\"", who.object().Path(), skeleton->object().Path(), bone));
    return index;
}

Vec2 InSkeleton(SkeletonAnimation& skeleton, Vec3 place) {
    return Vec2(skeleton.object().ToLocal(place));
}

}  // namespace

// --- followers -------------------------------------------------------------------------------------------------------

void BoneFollower::Bind(Ref<SkeletonAnimation> newSkeleton, std::string_view newBone) {
    skeleton = newSkeleton;
    bone = newBone;
}

void BoneFollower::Follow() {
    if (!skeleton || !skeleton->rig) return;
    // The lookup is kept, also a failed one, until one of the three differs. The rig is among them
    // because the index belongs to it; the public fields may change without Bind.
    if (boundTo != skeleton || boundRig != skeleton->rig || boundBone != bone) {
        boundTo = skeleton;
        boundRig = skeleton->rig;
        boundBone = bone;
        index = FindBone(*this, skeleton, bone);
    }
    if (index < 0) return;

    const BoneMatrix& place = skeleton->GetSkeleton().BonePlace(index);
    GameObject& target = skeleton->object();
    if (followPosition) {
        Vec3 position = target.ToWorld(Vec3(place.origin, 0));
        if (!followDepth) position.z = object().Position().z;
        object().SetPosition(position);
    }
    if (followRotation) {
        // keepUpright takes `lean` out again: a skeleton leaning by 30 degrees about z with a bone
        // at 20 gives 50 without it and 20 with it.
        const Quat lean = target.Rotation(), turned = lean * FromEuler({0, 0, place.Rotation()});
        object().SetRotation(keepUpright ? turned * glm::inverse(lean) : turned);
    }
    // Lengths have no sign, so a mirrored bone shows in y: axes 2 and 3 long give a scale of 2,
    // -3, 1.
    if (followScale)
        object().SetLocalScale(
            {glm::length(place.x), std::copysign(glm::length(place.y), place.IsMirrored() ? -1.0f : 1.0f), 1});
}

void BoneFollower::Enabled() {
    followers->Add(*this);
    Follow();
}
void BoneFollower::Disabled() {
    followers->Remove(*this);
}

void BoneFollower::Fields(FieldList& f) {
    Component::Fields(f);
    f("skeleton", skeleton);
    f("bone", bone);
    f("followPosition", followPosition);
    f("followDepth", followDepth);
    f("followRotation", followRotation);
    f("keepUpright", keepUpright);
    f("followScale", followScale);
}

// --- utility bones ---------------------------------------------------------------------------------------------------

void UtilityBone::Follow() {
    if (!skeleton) return;
    int index = FindBone(*this, skeleton, bone);
    if (index < 0) return;
    if (mode == Mode::Override) {
        Pull(share);
        return;
    }
    // Left over from mode Override: the bone must be let go first, or the object would be put
    // where the bone was last pulled to.
    if (pulling) Pull(0);
    object().SetPosition(skeleton->BonePosition(index));
}

void UtilityBone::Pull(float amount) {
    Skeleton& puppet = skeleton->GetSkeleton();
    Vec2 place = InSkeleton(*skeleton, object().Position());
    // Without a limb, or with one that the rig lacks, the single bone is driven.
    int arm = limb.empty() ? -1 : puppet.GetRig().FindLimb(limb);
    if (arm >= 0)
        puppet.Reach(arm, place, amount);
    else
        puppet.DriveBone(puppet.FindBone(bone), place, amount);
    pulling = amount > 0;
    skeleton->Step(0);
}

void UtilityBone::Enabled() {
    utilityBones->Add(*this);
}
void UtilityBone::Disabled() {
    utilityBones->Remove(*this);
    if (pulling && skeleton) Pull(0);
}

void UtilityBone::Fields(FieldList& f) {
    Component::Fields(f);
    f("skeleton", skeleton);
    f("bone", bone);
    f("limb", limb);
    f("mode", mode);
    f("share", share);
}

void StepBoneFollowers() {
    // Followers come first, so that a bone pulled towards an object which itself follows a bone
    // gets the place of this step.
    followers->ForEach("bone follower", [](BoneFollower& follower) { follower.Follow(); });
    utilityBones->ForEach("utility bone", [](UtilityBone& bone) { bone.Follow(); });
}

// --- eyes ------------------------------------------------------------------------------------------------------------

void EyeConstraint::Enabled() {
    eyes->Add(*this);
}
void EyeConstraint::Disabled() {
    eyes->Remove(*this);
    // Enabled again, the eyes start from straight ahead and not from an old turn.
    turn = Vec2(0);
    if (skeleton && skeleton->IsInitialized()) skeleton->GetSkeleton().Look(skeleton->rig->FindLook(constraint), turn);
}

void EyeConstraint::Fields(FieldList& f) {
    Component::Fields(f);
    f("skeleton", skeleton);
    f("constraint", constraint);
    f("target", target);
    f("smoothTime", smoothTime);
}

void EyeConstraint::Turn(float seconds) {
    if (!skeleton || !skeleton->rig) return;
    int look = skeleton->rig->FindLook(constraint);
    if (look < 0) return;
    Vec2 wanted = target ? TurnTowards(skeleton->rig->looks[look], target->Position()) : Vec2(0);
    // The exponential is the part of the turn still missing: about 0.37 after smoothTime, however
    // many frames that takes. At a smoothTime of 0 it would divide by zero, so the eyes jump.
    turn = smoothTime > 0 ? Lerp(wanted, turn, std::exp(-seconds / smoothTime)) : wanted;
    skeleton->GetSkeleton().Look(look, turn);
}

// The direction from the face to the point. A point in front of the picture is the player's side.
Vec2 EyeConstraint::TurnTowards(const LookConstraint& look, Vec3 point) const {
    Vec3 way = point - skeleton->BonePosition(look.center);
    float distance = glm::length(way);
    // Too near to have a direction; this also keeps the divisions below away from zero.
    if (distance < 0.01f) return Vec2(0);
    Vec3 local = glm::inverse(skeleton->object().Rotation()) * (way / distance);
    // A `way` of (3, 0, -4) is 5 long; with an unturned skeleton that gives (0.6, 0) plus 0.8 of
    // `viewer`. With a positive z, `viewer` adds nothing.
    return Vec2(local) + look.viewer * std::max(0.0f, -way.z / distance);
}

void TurnEyes(float seconds) {
    eyes->ForEach("eyes", [seconds](EyeConstraint& constraint) { constraint.Turn(seconds); });
}

}  // namespace engine
