#pragma once
// Shows by its picture whether what a button switches is on or off.

#include "engine/core/component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class ButtonStateHandler : public engine::Component {
public:
    void SetButtonImage(bool disabled);

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::Sprite> enabledSprite, disabledSprite;
};

}  // namespace game
