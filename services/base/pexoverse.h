#pragma once
// Starts the services in their order, gives them their frames and tells them of the end. Stands in the first scene and
// lives for the whole process.

#include "engine/core/component.h"

namespace services {

class Pexoverse : public engine::Component {
public:
    static Pexoverse* Instance() { return instance.Get(); }

    void Created() override;
    void Update() override;
    void AppPaused(bool paused) override;
    void AppQuit() override;

private:
    static void Init();
    static void SetOverlay(bool show);  // while an ad plays, nothing else can be touched

    static inline engine::Ref<Pexoverse> instance;
    static inline engine::Ref<engine::GameObject> adOverlay;
};

}  // namespace services
