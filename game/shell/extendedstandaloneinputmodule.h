#pragma once
// Knows which camera draws the interface, and so whether a finger is on it rather than on the room.

#include "engine/core/component.h"

namespace engine {
class Camera;
struct PointerEvent;
struct PointerHit;
}  // namespace engine

namespace game {

class ExtendedStandaloneInputModule : public engine::Component {
public:
    static bool IsPointerOverUI();
    static bool IsOnUI(const engine::PointerEvent& finger);  // or began there: who drags a slider may leave it

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    static bool IsUI(const engine::PointerHit& hit);

    static inline engine::Ref<ExtendedStandaloneInputModule> instance;
    engine::Ref<engine::Camera> uiCamera;  // none where its canvases lie directly on the screen
};

}  // namespace game
