#pragma once
// The frame rate in the upper left corner and a strip with a bar for each frame: the longer the frame, the higher the
// bar. Placed in any scene it makes one copy of itself that stays; a tap into that corner hides the strip and shows it
// again.

#include <array>

#include "engine/core/component.h"
#include "engine/render/texture.h"
#include "engine/ui/label.h"

namespace services {

class PerformanceMonitor : public engine::Component {
public:
    float maxDeltaTime = 0.1f;  // seconds; a bar of full height
    float fpsUpdateRate = 1;    // a second
    int maxMsCount = 300;       // bars of a picture

    void AddComponents(engine::GameObject& canvas);  // makes this the working copy, on an empty canvas

    void Fields(engine::FieldList& f) override;
    void Started() override;
    void Update() override;

private:
    void BuildImages();
    void UpdateLabel();
    void AddBar();
    void Scroll();

    struct Picture {
        engine::Ref<engine::GameObject> object;
        std::unique_ptr<engine::Texture> texture;
    };
    std::array<Picture, 2> pictures;
    std::size_t current = 1;
    int msCount = 0, frameCount = 0;
    float deltaTime = 0;
    engine::Ref<engine::GameObject> canvas, mask;
    engine::Ref<engine::Label> label;
    bool created = false;
};

}  // namespace services
