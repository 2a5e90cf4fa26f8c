/*
 * Gives all buttons of a list the same picture, for music and for sounds apart. The muted state
 * comes from the caller and is not kept here, so the setters must be called again when it changes.
 * Both are registered as operations.
 */
#include "game/hud/soundsuicontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

void SoundsUiController::SetMusicButtonImage(bool muted) {
    // The flag says that the music is off: true picks the disabled picture. With an empty list
    // nothing happens.
    for (Ref<Image> button : musicButtons) button->SetSprite(muted ? disabledMusicImage : enabledMusicImage);
}

void SoundsUiController::SetSoundsButtonImage(bool muted) {
    for (Ref<Image> button : soundsButtons) button->SetSprite(muted ? disabledSoundsImage : enabledSoundsImage);
}

void SoundsUiController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("musicButtons", musicButtons);
    f("soundsButtons", soundsButtons);
    f("enabledMusicImage", enabledMusicImage);
    f("disabledMusicImage", disabledMusicImage);
    f("enabledSoundsImage", enabledSoundsImage);
    f("disabledSoundsImage", disabledSoundsImage);
}

void SoundsUiController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("SetMusicButtonImage", &SoundsUiController::SetMusicButtonImage);
    o("SetSoundsButtonImage", &SoundsUiController::SetSoundsButtonImage);
}

}  // namespace game
