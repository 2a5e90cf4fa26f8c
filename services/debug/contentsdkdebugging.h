#pragma once
// The page with a switch for each service: it then starts in its test mode the next time, and its lines are shown.

#include "engine/core/component.h"
#include "services/debug/sdkdebug.h"

namespace engine {
class Button;
class ScrollRect;
}  // namespace engine

namespace services {

class ContentSDKDebugging final : public engine::Component {
public:
    void Init();

private:
    void InitDebugEntry(ServiceName service);
    void Flip(ServiceName service, engine::Button& button);

    engine::Ref<engine::ScrollRect> scrollRect;
};

}  // namespace services
