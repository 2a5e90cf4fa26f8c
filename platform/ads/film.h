#pragma once
// Two puppies kick a ball to each other, a third one cheers. In the corner a button closes the film; the ring around it
// shows how much has been seen.

#include <functional>
#include <optional>

#include "engine/app/app.h"
#include "engine/core/asset.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeleton.h"

namespace engine {
class DrawList;
class Sprite;
}  // namespace engine

namespace platform {

class Film final : public engine::CoveringView {
public:
    explicit Film(std::function<void(bool completed)> finished);

    bool Frame(float seconds) override;
    void Draw() override;
    void End(bool completed) { outcome = completed; }

private:
    struct Puppy {
        Puppy(const char* skin, engine::Vec3 place, float size);  // a size below 0 looks to the right
        void Step(float seconds);
        void Draw(engine::DrawList& list, const engine::Mat4& stage) const;

        engine::Skeleton skeleton;
        engine::AnimationState state;
        engine::Vec3 place;
        float size;
    };

    void ReadTouches();
    void DrawGarden(engine::DrawList& list) const;
    void DrawShadow(engine::DrawList& list, const engine::Mat4& stage, engine::Vec3 place, float size,
                    float strength) const;
    void DrawBall(engine::DrawList& list, const engine::Mat4& stage) const;
    void DrawButton(engine::DrawList& list) const;

    std::function<void(bool completed)> finished;
    std::optional<bool> outcome;
    float time = 0;
    bool buttonHeld = false;
    Puppy left, right, fan;
    engine::Ref<engine::Sprite> garden, shadow, ball, button, ringTrack, ringFill;
};

}  // namespace platform
