/*
 * Counts frames and their time for one stretch of play and turns them into a single average.
 * StartMeasuring waits, Begin checks whether the place already has a saved mark, Update gathers,
 * and StopMeasuring reports if asked and clears the counters. The report goes to the event first
 * and then either to the screen or to analytics, and only the latter leaves the mark that prevents
 * another measurement of the same place.
 */
#include "services/performance/scenefpstracker.h"

#include <algorithm>
#include <cmath>

#include "engine/core/asset.h"
#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/world.h"
#include "engine/tween/tween.h"
#include "engine/ui/recttransform.h"
#include "services/analytics/vantellistener.h"
#include "services/base/saveddata.h"
#include "services/base/timeutils.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

bool IsDefault(std::string_view name) {
    // Letter case and surrounding blanks do not matter, so " Default " also stands for the active
    // scene.
    return engine::EqualIgnoringCase(engine::Trimmed(name), "default");
}

engine::Label& MakeText() {
    engine::GameObject& container = layout::Screen("FPS measure container", 1900);  // over the game, under the console
    engine::GameObject& object = engine::GameObject::Create("Text", &container);
    engine::RectTransform& rect = engine::MakeRect(object);
    rect.SetAnchors({1, 1}, {1, 1});
    rect.SetAnchoredPosition({-230, -200});
    rect.SetSizeDelta({440, 0});
    engine::Label& label = object.Add<engine::Label>();
    label.takesTouches = false;
    label.color = {1, 1, 1, 1};
    label.style = {.font = engine::Assets::Load<engine::Font>("plain"),
                   .size = 30,
                   .bold = true,
                   .align = engine::TextAlign::Center,
                   .verticalAlign = engine::TextVerticalAlign::Middle,
                   .outlineColor = {0, 0, 0, 1},
                   .outlineWidth = 0.1f};
    return label;
}

}  // namespace

void SceneFPSTracker::Fields(engine::FieldList& f) {
    f("autoStart", autoStart);
    f("locationName", locationName);
}

void SceneFPSTracker::Operations(engine::OperationList& o) {
    Component::Operations(o);
    // The cast picks one of the two overloads, since the name alone would be ambiguous.
    o("StartMeasuring", static_cast<void (SceneFPSTracker::*)(float)>(&SceneFPSTracker::StartMeasuring));
    o("StopMeasuring", &SceneFPSTracker::StopMeasuring);
}

void SceneFPSTracker::Created() {
    // The reference is static and may still point at a tracker that has been destroyed; such a one
    // must not keep its successor out.
    if (instance && !instance->IsDestroyed()) {
        engine::LogWarning("Found another SceneFPSTracker instance, destroying this script...");
        return object().Remove(*this);
    }
    instance = this;
}

void SceneFPSTracker::Started() {
    if (autoStart) StartMeasuring();
}

void SceneFPSTracker::StartMeasuring(float delay) {
    engine::tween::Call(this, delay, [this] { Begin(); });
}
void SceneFPSTracker::StartMeasuring(float delay, std::string location) {
    // The new name holds at once, so Begin looks up the mark of this place when the delay is over.
    locationName = std::move(location);
    StartMeasuring(delay);
}

void SceneFPSTracker::Begin() {
    // Looked up after the delay and not when it is requested, so a mark saved in the meantime
    // still counts.
    if (IsAlreadyTracked()) return engine::LogInfo("FPS already tracked in '" + GetTrackingLocation() + "'");
    engine::LogInfo("Started measuring FPS for '" + GetTrackingLocation() + "'");
    measuringInProgress = true;
}

void SceneFPSTracker::Update() {
    if (!measuringInProgress) return;
    // Tested before counting, so the frame that reaches ten seconds is still included and the
    // report follows in the next update.
    if (measureTime >= DEFAULT_MEASURE_DURATION) return StopMeasuring(true);
    ++framesElapsed;
    measureTime += TimeUtils::CappedUnscaledDeltaTime();
}

// May be called early: with true the average covers the time so far, with false the counts are
// thrown away. Report reads both counters, so it has to run before they are cleared. With no frame
// counted there is nothing to divide, and no report is made.
void SceneFPSTracker::StopMeasuring(bool shouldTrack) {
    if (!measuringInProgress) return;
    if (shouldTrack && framesElapsed) Report();
    measuringInProgress = false;
    framesElapsed = 0;
    measureTime = 0;
}

bool SceneFPSTracker::IsAlreadyTracked() const {
    // Only the presence of the key matters; the stored number is not read.
    return SavedData::HasKey(GetFormattedSaveKey());
}
std::string SceneFPSTracker::GetTrackingLocation() const {
    return IsDefault(locationName) ? engine::World::ActiveScene() : locationName;
}
std::string SceneFPSTracker::GetFormattedSaveKey() const {
    return "tracked FPS_" + GetTrackingLocation();
}

void SceneFPSTracker::Report() {
    // Rounded to the nearest whole number: 597 frames in 10.01 seconds are 59.6, reported as 60.
    const int average = static_cast<int>(std::nearbyint(static_cast<float>(framesElapsed) / measureTime));
    const std::string location = GetTrackingLocation();
    FpsTracked(average);
    // Returns before the mark is set, so a measurement with the console open does not use up the
    // place's one report.
    if (DebugConsole::IsOpen()) return ShowOnScreen(average);
    if (IsAlreadyTracked())
        return engine::LogInfo("FPS already tracked in '" + location + "'. This should never happen.");
    VantelListener::Tell(&IVantelBaseListener::TrackLocationFPS, location, static_cast<float>(average));
    SavedData::SetInt(GetFormattedSaveKey(), 1);
    engine::LogInfo("FPS tracked successfully for '" + location + "'");
}

void SceneFPSTracker::ShowOnScreen(int average) {
    const std::string message = engine::Format("'{}' average FPS: {}. Measure duration: {}s.", GetTrackingLocation(),
                                               average, static_cast<int>(DEFAULT_MEASURE_DURATION));
    // The label is built at the first message and used again for later ones.
    if (!debugText) debugText = &MakeText();
    debugText->SetText(message);
    debugText->object().SetActive(true);
    engine::LogInfo(message);
    engine::tween::Call(this, DEFAULT_TEXT_SHOW_DURATION, [this] {
        if (debugText) debugText->object().SetActive(false);
    });
}

}  // namespace services
