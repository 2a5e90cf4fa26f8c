#pragma once
// Tells others when the size of the screen has changed, with the new width divided by the new height. Made by the first
// who asks, it lives as long as the app.

#include <functional>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace game {

class AspectRatioListener : public engine::Component {
public:
    // Not called for the present size. Ends with its owner.
    static void AddAspectChangeCallback(engine::Object* owner, std::function<void(float)> callback);
    static void Initialize();

    void InvokeCallbacks(float aspectRatio) { aspectRatioChangedFloatCallback.Raise(aspectRatio); }

    void Created() override;
    void Update() override;

private:
    int width = 0, height = 0;  // pixels at the last look
    engine::Event<float> aspectRatioChangedFloatCallback;
};

}  // namespace game
