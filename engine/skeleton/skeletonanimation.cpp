/*
 * Joins the pose and the playback of one rig: the state advances in time, then writes its result
 * into the skeleton for others to read. Access to either goes through Initialize, so no caller has
 * to start them first. Enabled components stand in a shared list, which StepSkeletons runs through
 * after TurnEyes.
 */
#include "engine/skeleton/skeletonanimation.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/steplist.h"
#include "engine/skeleton/bonefollower.h"

namespace engine {

static AppStatic<StepList<SkeletonAnimation>> skeletons;

// A restart replaces the skeleton but keeps the state object, so a reference from GetSkeleton does
// not outlive it. Without a rig it throws before anything has changed.
void SkeletonAnimation::Initialize(bool anew) {
    if (state && !anew) return;
    if (!rig) throw MissingReference(object().Path() + ": the skeleton has no rig");
    skeleton = std::make_unique<Skeleton>(rig);
    if (state)
        state->Restart(rig);
    else
        state = std::make_unique<AnimationState>(rig);
    if (!initialSkin.empty() && !skeleton->SetSkin(initialSkin))
        LogOnce(LogLevel::Error, Format("{}: rig {} has no skin \"{}\"", object().Path(), rig->name, initialSkin));
    if (!initialAnimation.empty()) state->Set(0, initialAnimation, initialLoop);
    // Poses the skeleton at once, so that it can be read before the first step.
    state->Apply(*skeleton);
}

Skeleton& SkeletonAnimation::GetSkeleton() {
    Initialize();
    return *skeleton;
}

AnimationState& SkeletonAnimation::State() {
    Initialize();
    return *state;
}

void SkeletonAnimation::Step(float seconds) {
    Initialize();
    state->Step(seconds * timeScale);
    state->Apply(*skeleton);
}

Vec3 SkeletonAnimation::BonePosition(int bone) {
    return object().ToWorld(Vec3(GetSkeleton().BonePlace(bone).origin, 0));
}

void SkeletonAnimation::Created() {
    // Initialize would throw without a rig; one that is set later is picked up at the first use.
    if (rig) Initialize();
}
void SkeletonAnimation::Enabled() {
    skeletons->Add(*this);
}
void SkeletonAnimation::Disabled() {
    skeletons->Remove(*this);
}

void SkeletonAnimation::Fields(FieldList& f) {
    Component::Fields(f);
    f("rig", rig);
    f("initialSkin", initialSkin);
    f("initialAnimation", initialAnimation);
    f("initialLoop", initialLoop);
    f("timeScale", timeScale);
}

void StepSkeletons(float seconds) {
    TurnEyes(seconds);
    skeletons->ForEach("skeleton", [seconds](SkeletonAnimation& animation) {
        // One that is not started yet shows its pose already, but its time has not begun.
        if (animation.rig) animation.Step(animation.HasStarted() ? seconds : 0);
    });
}

}  // namespace engine
