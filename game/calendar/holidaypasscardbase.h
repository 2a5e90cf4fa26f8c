#pragma once
// One day of a holiday's reward calendar: locked, waiting with a wrapped present, or claimed. A tap opens a waiting
// one.

#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/records/holidaypassdata.h"
#include "game/records/identities.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class AnimationsControllerUI;
class Pulsate;

class HolidayPassCardBase : public engine::Component, public engine::PointerClickHandler {
public:
    void SetState(CardState state);  // and shows it
    CardState GetState() const { return cardState; }
    void StartShortPulsate();  // of a locked one: here it is
    AnimationsControllerUI& Gift() const;
    Breed GetPetBreed() const;  // of a card that brings a pet

    void OnPointerClick(engine::PointerEvent& event) override;
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float PULSATE_CARD_DURATION = 1.2f;  // seconds

    void RefreshCardState();
    void ShowPet();

    engine::Ref<engine::GameObject> lockObject, lockedMask, claimedObject, checkmarkImage;
    engine::Ref<engine::Image> giftImage;  // that does not move
    engine::Ref<engine::Sprite> openGiftSprite;
    engine::Ref<AnimationsControllerUI> giftBoxAnimControl;
    engine::Ref<AnimationsControllerUI> petAnimControl;  // the pet that the card brings; may be missing
    engine::Ref<Pulsate> pulsate;
    CardState cardState = CardState::Locked;
    bool hasMask = true;  // the last day's card shines from the first day on
    engine::Tween pulsateStop;
};

}  // namespace game
