#include "services/base/hapticstest.h"

#include "engine/core/log.h"
#include "services/base/haptics.h"
#include "services/debug/integrationtest.h"

namespace services {

namespace {

struct PexoHapticsTest : IntegrationTest {
    PexoHapticsTest() { name = "PexoHaptics"; }

    Results TestIntegration() override {
        const auto text = [](bool value) { return value ? "True" : "False"; };
        return {{name},
                {engine::Format("Device Supports Haptics: {}", text(Haptics::SupportsHaptics()))},
                {engine::Format("Device Has amplitude control: {}", text(Haptics::HasAmplitudeControl()))}};
    }
};

}  // namespace

void RegisterHapticsTest() {
    IntegrationTest::Register("Pexoverse.PexoHapticsTest", [] { return std::make_unique<PexoHapticsTest>(); });
}

}  // namespace services
