/*
 * Counts down a random pause, flies the plane once from startPos to endPos with its sound, and
 * starts over; outside the Christmas period the object turns itself off.
 */
#include "game/map/holidayplane.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"

namespace game {

namespace {
constexpr const char* kEngineSound = "SN-map-airplane-engine";
}

float HolidayPlane::DrawPause() const {
    return engine::Random::Range(flyIntervalRange.x, flyIntervalRange.y);
}

void HolidayPlane::Started() {
    if (!GameManager::The().IsHolidayPeriod(HolidayType::ChristmasDecorations)) {
        object().SetActive(false);
        return;
    }
    startFlyTimer = DrawPause();
}

void HolidayPlane::Update() {
    if (isFlying) return;
    startFlyTimer -= engine::Time::Delta();
    if (startFlyTimer <= 0) Fly();
}

void HolidayPlane::Fly() {
    isFlying = true;
    // Drawn at takeoff, but Update leaves it alone during the flight: a pause of 15 seconds after
    // a flight of 25 puts the takeoffs 40 seconds apart.
    startFlyTimer = DrawPause();
    SoundsController::The().PlayOnce(kEngineSound, true, animController->GetAudioSource());
    animController->SetAnimation("christmas", 0).SetLoop(true);
    // The last flight left the plane at endPos, and Move starts from where it is.
    plane->SetPosition(startPos->Position());
    engine::tween::Move(*plane, endPos->Position(), flightTime).OnComplete([this] {
        isFlying = false;
        SoundsController::The().StopPlaying(kEngineSound, animController->GetAudioSource());
    });
}

void HolidayPlane::Fields(engine::FieldList& f) {
    f("plane", plane);
    f("animController", animController);
    f("flyIntervalRange", flyIntervalRange);
    f("startPos", startPos);
    f("endPos", endPos);
    f("flightTime", flightTime);
}

}  // namespace game
