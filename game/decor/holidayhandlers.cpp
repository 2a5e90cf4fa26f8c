/*
 * Changes animation, music, sprites, position or visibility to suit the holiday periods that
 * GameManager reports. Created runs HandleHolidayAction once on each handler, which checks the
 * holidays in its own fields through IsPeriodPresent and applies the matching look. Nothing here
 * listens for a later change of period, so a new state needs another call of HandleHolidayAction.
 */
#include "game/decor/holidayhandlers.h"

#include <algorithm>

#include "engine/audio/audioclip.h"
#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/gamemanager.h"

namespace game {

namespace {
constexpr int kHolidayTrack = 5;
}

bool HolidayHandler::IsPeriodPresent(HolidayType type) {
    return GameManager::The().IsHolidayPeriod(type);
}

bool HolidayHandler::IsAnyPeriodPresent() const {
    // An empty list gives false, which counts as an ordinary day.
    return std::ranges::any_of(holidayTypes, IsPeriodPresent);
}

void HolidayHandler::Fields(engine::FieldList& f) {
    f("holidayTypes", holidayTypes);
}

// --- windows ---------------------------------------------------------------------------------------------------------

void SkeletonObjectStateHandler::HandleHolidayAction() {
    // The first running period that has an animation wins, so the order of the list matters: with
    // winter before Christmas and both running, the window shows snow. Other holiday types are
    // passed over.
    for (HolidayType type : holidayTypes) {
        const bool isChristmas = type == HolidayType::ChristmasDecorations;
        if (!IsPeriodPresent(type) || (!isChristmas && type != HolidayType::WinterDecorations)) continue;
        animationsController->SetAnimation(isChristmas ? "christmas" : "snow", kHolidayTrack).SetLoop(true);
        return;
    }
    // Reached only when neither animation applies; it clears this one track and leaves the others
    // alone.
    animationsController->StopAnimationOnTrack(kHolidayTrack);
}

void SkeletonObjectStateHandler::Fields(engine::FieldList& f) {
    HolidayHandler::Fields(f);
    f("animationsController", animationsController);
}

// --- music -----------------------------------------------------------------------------------------------------------

void HolidayAudioHandler::HandleHolidayAction() {
    const bool isChristmas = std::ranges::any_of(holidayTypes, [](HolidayType type) {
        return type == HolidayType::ChristmasDecorations && IsPeriodPresent(type);
    });
    // The clip has to be set before Play, which starts whatever clip the source holds at that
    // moment.
    soundtrackAudioSource->clip = isChristmas ? christmasSound : defaultSound;
    soundtrackAudioSource->Play();
}

void HolidayAudioHandler::Fields(engine::FieldList& f) {
    HolidayHandler::Fields(f);
    f("soundtrackAudioSource", soundtrackAudioSource);
    f("defaultSound", defaultSound);
    f("christmasSound", christmasSound);
}

// --- pictures --------------------------------------------------------------------------------------------------------

void SpriteSwapHandler::HandleHolidayAction() {
    const bool isDressed = std::ranges::any_of(holidayTypes, [](HolidayType type) {
        return (type == HolidayType::ChristmasDecorations || type == HolidayType::WinterDecorations) &&
               IsPeriodPresent(type);
    });
    // Christmas and winter share one picture, so it makes no difference which of them is running.
    spriteRenderer->sprite = isDressed ? spriteHolder->ChristmasSprite() : spriteHolder->DefaultSprite();
}

void SpriteSwapHandler::Fields(engine::FieldList& f) {
    HolidayHandler::Fields(f);
    f("spriteHolder", spriteHolder);
    f("spriteRenderer", spriteRenderer);
}

void SpriteHolderParameter::Fields(engine::FieldList& f) {
    f("defaultSprite", defaultSprite);
    f("christmasSprite", christmasSprite);
}

void DecorSpriteSwapHandler::HandleHolidayAction() {
    // There is no stop at the first match: when two listed periods run at once, both sets are
    // handed over in list order. When none runs, the decor sprite is not touched.
    for (const HolidayDecoratableSprites& event : holidayEvents)
        if (IsPeriodPresent(event.holiday)) decorSprite->ChangeOutThemeSprites(event.decoratableSprites);
}

void DecorSpriteSwapHandler::HolidayDecoratableSprites::Fields(engine::FieldList& f) {
    f("holiday", holiday);
    f("decoratableSprites", decoratableSprites);
}

void DecorSpriteSwapHandler::Fields(engine::FieldList& f) {
    // The base fields are left out because the holidays of this handler come from holidayEvents,
    // and holidayTypes is not read.
    f("decorSprite", decorSprite);
    f("holidayEvents", holidayEvents);
}

// --- places and decorations ------------------------------------------------------------------------------------------

void ObjectPositionHandler::HandleHolidayAction() {
    object().SetLocalPosition(IsAnyPeriodPresent() ? holidayPosition : defaultPosition);
}

void ObjectPositionHandler::Fields(engine::FieldList& f) {
    HolidayHandler::Fields(f);
    f("defaultPosition", defaultPosition);
    f("holidayPosition", holidayPosition);
}

void SpriteStateHandler::HandleHolidayAction() {
    // Equality covers both uses: with enableSprite true the object is on during a holiday and off
    // otherwise, with false it is off during a holiday and on otherwise.
    if (!disableAction) object().SetActive(IsAnyPeriodPresent() == enableSprite);
}

void SpriteStateHandler::Fields(engine::FieldList& f) {
    HolidayHandler::Fields(f);
    f("enableSprite", enableSprite);
}

}  // namespace game
