#pragma once
// A bump is heard when the thing hits something, softer each time until the player touches it again.

#include <string>

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class AudioSource;
}

namespace game {

class DecorItem;

class CollisionSoundsController : public engine::Component, public engine::PointerDownHandler {
public:
    void CollisionEnter(const engine::Collision& collision) override;
    void OnPointerDown(engine::PointerEvent&) override { consecutiveHits = 0; }
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::AudioSource> source;
    engine::Ref<DecorItem> decorItem;  // silent while that is locked; may be missing
    std::string soundName;
    float hitVolumeReduce = 0.2f;
    int consecutiveHits = 0;
    bool firstCollisionEntered = false;  // that is how it came to lie in the room
};

}  // namespace game
