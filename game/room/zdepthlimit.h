#pragma once
// How near and how far dragged things may come, as curves across the room through the children of two objects.

#include <vector>

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game {

// The first and the last child only shape the ends: the curve runs from the second to the second-to-last.
class ZDepthLimit : public engine::Component {
public:
    bool IsUsable() const { return !samples.empty(); }
    float GetDepthAt(engine::Vec3 point) const;  // of the nearest sample

    void Enabled() override;
    void Update() override { CreateSpline(); }

private:
    void CreateSpline();

    std::vector<engine::Vec3> points;   // the children, as the samples were made from
    std::vector<engine::Vec3> samples;  // evenly spaced
};

class ZDepthLimitController : public MonoSingleton<ZDepthLimitController> {
public:
    // Without a usable curve nothing is limited.
    static float GetMinDepthAt(engine::Vec3 point);
    static float GetMaxDepthAt(engine::Vec3 point);

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<ZDepthLimit> minZSpline, maxZSpline;
};

}  // namespace game
