#pragma once
// The pictures of all buttons that switch music and sounds.

#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class SoundsUiController : public MonoSingleton<SoundsUiController> {
public:
    void SetMusicButtonImage(bool muted);
    void SetSoundsButtonImage(bool muted);

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    std::vector<engine::Ref<engine::Image>> musicButtons, soundsButtons;
    engine::Ref<engine::Sprite> enabledMusicImage, disabledMusicImage, enabledSoundsImage, disabledSoundsImage;
};

}  // namespace game
