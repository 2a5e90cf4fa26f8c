#pragma once
// Opens a card of the reward calendar on a dimmed screen: its present comes to the middle, a tap bursts it, the rewards
// pop out and fly to where the player will find them. A pet comes out of a cradle.
//
// What is given is booked and saved when it comes to light; the rest is only show.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class CanvasGroup;
class ParticleSystem;
class Prefab;
class SkeletonAnimation;
class Sprite;
}  // namespace engine

namespace game {

class HolidayPassCardBase;
struct PassReward;

class HolidayUnboxing : public engine::Component {
public:
    void StartUnboxingSequence(HolidayPassCardBase& card);
    void PlayUnboxSequence();     // the tap on the present
    void PlayPetUnboxSequence();  // the tap on the cradle

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr int COINS_INSTEAD_OF_CLOTHES_OR_DECOR = 30, COINS_INSTEAD_OF_PET = 500, WAITING_GIFT_COUNT = 10;

    using Buttons = std::vector<engine::Ref<engine::GameObject>>;

    // A reward on its way: what is seen of it, and the copies of the buttons behind which it waits. It flies to the
    // one in the middle.
    struct Shown {
        engine::Ref<engine::Sprite> picture;  // none: the pet itself flies
        float scale = 1;
        int amount = 0;  // none: without a number
        Buttons targets;
    };

    engine::Routine BringGift();
    engine::Routine OpenGift();
    engine::Routine OpenCradle();
    void MoveGift();
    void ReturnGift();
    std::vector<Shown> GiveRewards();
    Shown Give(const PassReward& reward, int waitingCards);
    Shown GiveCoins(const PassReward& reward, int waitingCards);
    bool IsNewPet(const PassReward& reward) const;
    Buttons Houses() const;
    engine::Routine Claim();
    engine::GameObject& MakePicture(const Shown& reward, std::size_t place);
    void Fly(engine::GameObject& picture, const Shown& reward);
    void Arrive(const Shown& reward);
    void ShowButton(engine::GameObject& button, float delay);

    engine::Ref<engine::CanvasGroup> overlay, sunrays;
    engine::Ref<engine::GameObject> unboxingPosition, giftButton, cradleButton;
    engine::Ref<engine::SkeletonAnimation> cradle;
    engine::Ref<engine::ParticleSystem> collectParticles, transitionParticles;
    std::vector<engine::Ref<engine::GameObject>> placeholderBones;  // where the rewards of a day pop up
    engine::Ref<engine::Prefab> rewardPicture;
    std::vector<engine::Ref<engine::Prefab>> petPictures;  // of each species
    engine::Ref<engine::Sprite> coinSprite;
    // Copies of the buttons and of the purse, over the dimmed screen.
    engine::Ref<engine::GameObject> money, dressUpButton, decorButton, confettiButton, petsButton;
    Buttons roomButtons;  // by RoomType; on them a lock, for houses that are not built yet
    float giftBoxSkeletonScale = 1.8f;
    engine::Vec2 giftBoxPlace{0, -170};

    engine::Ref<HolidayPassCardBase> card;
    engine::Ref<engine::GameObject> giftParent, pet;
    engine::Vec3 giftPosition{0}, giftScale{1};
    int giftIndex = 0;
};

}  // namespace game
