#pragma once
// A bar with a percentage. Tells once that it is full, one frame after it is.

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class ProgressBar : public engine::Component {
public:
    engine::Event<int> onChange;  // whole percent, every frame until it is full
    engine::Event<> onDone;       // its listeners and those of onChange are dropped afterwards

    float Value() const { return value; }
    void SetValue(float newValue) { value = newValue; }
    void Refresh();

    void Created() override;
    void Update() override { Refresh(); }
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> fillImage;  // on the same object or authored; both may be missing
    engine::Ref<engine::Label> fillText;
    float value = 0;
    bool isDone = false;
};

}  // namespace game
