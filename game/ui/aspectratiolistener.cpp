/*
 * Keeps a single persistent object that compares the screen size with the last one on each frame
 * and calls the subscribers on a change. Subscribing creates it on demand, and Created has to set
 * the instance before the callback is added.
 */
#include "game/ui/aspectratiolistener.h"

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

using namespace engine;

namespace {
AppStatic<Ref<AspectRatioListener>> instance;
}

void AspectRatioListener::AddAspectChangeCallback(Object* owner, std::function<void(float)> callback) {
    Initialize();
    (*instance)->aspectRatioChangedFloatCallback.Add(owner, std::move(callback));
}

void AspectRatioListener::Initialize() {
    if (!*instance) GameObject::Create("[AspectRatioListener]").Add<AspectRatioListener>();
}

void AspectRatioListener::Created() {
    // A second listener removes itself, so no change is reported twice.
    if (*instance) return object().Destroy();
    *instance = this;
    object().Persist();
    width = Screen::Width();
    height = Screen::Height();
}

void AspectRatioListener::Update() {
    if (width == Screen::Width() && height == Screen::Height()) return;
    Log::Message("Resolution changed!", kOrange);
    width = Screen::Width();
    height = Screen::Height();
    // Divided as floats: whole numbers would turn 1920 by 1080 into 1.
    InvokeCallbacks(static_cast<float>(width) / static_cast<float>(height));
}

}  // namespace game
