/*
 * Registers three console commands and one integration test, all of them as callbacks, so nothing
 * is played or queried when the registration itself runs. The commands ignore their text argument
 * and call Haptics directly, or build the sample effect anew and play it. The test only asks the
 * device for its two abilities and returns the answers as text; it plays nothing.
 */
#include "services/base/hapticstest.h"

#include "engine/core/log.h"
#include "services/base/haptics.h"
#include "services/debug/debugconsole.h"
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

VibrationEffect SampleEffect() {
    using enum VibrationEffect::CurvePattern;
    VibrationEffect effect;
    // Each step starts with the number the one before it ended with (0.1 to 0.5, then 0.5 to 0.1,
    // then 0.1 to 0.5), and the last one stays at 0.5.
    effect.AddComposition(LinearRise, 0.1, 0.5, 500).AddComposition(LinearFall, 0.5, 0.1, 500);
    effect.AddComposition(Thump, 0.1, 0.5, 500).AddComposition(None, 0.5, 0.5, 500);
    return effect.Build();
}

}  // namespace

void RegisterHapticsTest() {
    DebugConsole::AddCommand("haptics_simple_click",
                             {"Plays a click", [](const std::string&) { Haptics::SimpleClick(); }});
    DebugConsole::AddCommand("haptics_soft_click",
                             {"Plays a soft click", [](const std::string&) { Haptics::SoftClick(); }});
    DebugConsole::AddCommand("haptics_effect",
                             {"Plays an effect of four steps", [](const std::string&) { SampleEffect().Play(); }});
    IntegrationTest::Register("Pexoverse.PexoHapticsTest", [] { return std::make_unique<PexoHapticsTest>(); });
}

}  // namespace services
