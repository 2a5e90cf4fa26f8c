#pragma once
// A skeleton on an object, and what it plays. It is drawn by another component on the same object: SkeletonRenderer in
// the scene, SkeletonGraphic in a canvas. All skeletons advance in one phase of the frame, by order and age;
// completions and events are raised inside.

#include <memory>
#include <string>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeleton.h"

namespace engine {

class SkeletonAnimation : public Component {
public:
    // Authored values.
    Ref<Rig> rig;
    std::string initialSkin;
    std::string initialAnimation;  // played on track 0 from the start
    bool initialLoop = true;
    float timeScale = 1;  // of this skeleton; the state has one of its own

    // Makes skeleton and state, if that has not happened yet or `anew`. Everything below does it by itself. Who listens
    // to the state's events goes on.
    void Initialize(bool anew = false);
    bool IsInitialized() const { return state != nullptr; }

    Skeleton& GetSkeleton();
    AnimationState& State();

    void Step(float seconds);  // advances and shows; 0 shows what has been set since

    Color GetColor() { return GetSkeleton().color; }
    void SetColor(Color color) { GetSkeleton().color = color; }
    float GetAlpha() { return GetSkeleton().color.a; }
    void SetAlpha(float alpha) { GetSkeleton().color.a = alpha; }

    Vec3 BonePosition(int bone);  // in the world
    int FindBone(std::string_view name) { return GetSkeleton().FindBone(name); }

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    std::unique_ptr<Skeleton> skeleton;
    std::unique_ptr<AnimationState> state;
};

// The frame's steps, called by the app.
void StepSkeletons(float seconds);
void StepBoneFollowers();

}  // namespace engine
