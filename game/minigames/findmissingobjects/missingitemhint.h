#pragma once
// A place at the lower edge for one stolen thing: a question mark until it is found.

#include "engine/core/component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game::findmissingobjects {

class MissingItemHint : public engine::Component {
public:
    void ResetHint();
    void RevealItem(engine::Ref<engine::Sprite> picture);
    bool CanBeRevealed() const { return !isRevealed; }

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Image> hintImage, actualItemImage;
    bool isRevealed = false;
};

}  // namespace game::findmissingobjects
