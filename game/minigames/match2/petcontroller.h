#pragma once
// The hungry dog beside the board. What the player matches flies into its bowl; it eats when there is enough, or when
// it gets what it wishes for, which a bubble shows.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class Image;
class Prefab;
class Sprite;
}  // namespace engine

namespace game {
class AnimationsControllerUI;
class MinigameCompanionController;
}  // namespace game

namespace game::match2 {

class PetController : public MonoSingleton<PetController> {
public:
    void OnNewLevel();
    // One sprite for each kind of treat that was matched, tilesCleared in all.
    void SpawnFoodToBowl(engine::Vec3 position, const std::vector<engine::Ref<engine::Sprite>>& sprites,
                         int tilesCleared);
    void OnPetClicked();
    bool IsEatFirstAnimPlaying() const;
    void Cheer();

    void SetCompanion(MinigameCompanionController& newCompanion);
    void FadeCompanion(float value, float duration);
    void UnmuteSound();
    void GraduallyMuteSound(float duration);

    void PlayBarkingAnimOnWinScreen();
    void ResetWinScreenSkeleton();

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr int kMinFoodCountBeforeEating = 8;
    static constexpr float kOffsetAddition = 0.03f;  // units
    static constexpr float kMaxVolume = 0.7f;

    std::string OwnAnimation(const std::string& motion) const;  // of its age
    void PlayIdle();                                            // its companion is calm, too
    void SetParent(engine::GameObject& container);

    engine::Vec3 ApplyPosOffset(engine::Vec3 position) const;
    void ThrowFood(engine::Ref<engine::Sprite> sprite, engine::Vec3 start, float delay, bool wanted);

    engine::Routine Eat();
    void ResetEatParams(bool fullyResetTimer);

    engine::Ref<engine::Sprite> GetActiveGoalSprite() const;
    void EnableFoodBubble();
    void DisableFoodBubble();

    engine::Ref<AnimationsControllerUI> gameAreaPet, gameWonPopupPet;
    engine::Ref<engine::AudioSource> petAudioSource, gameWonAudioSource;
    engine::Ref<engine::Prefab> heartParticles, foodBubbleParticles, foodPrefab;
    float timeForBubble = 12;               // seconds without a wish
    float animDuration = 0.7f;              // seconds that food flies
    engine::Vec3 targetScale{0.54f};        // of food in the bowl
    engine::Vec2 rotationRange{-35, 35};    // of food in the bowl
    engine::Vec2 offsetRange{-0.2f, 0.2f};  // units
    engine::Curve curve;                    // height of the flight
    engine::Ref<engine::GameObject> bowlTarget, foodContainer;
    engine::Ref<engine::GameObject> petEatingContainer, petDefaultContainer;  // before the bowl's back, and behind it
    engine::Ref<engine::Image> foodBubbleImage;
    engine::Ref<engine::GameObject> foodBubble, bubbleParticleContainer;

    bool shouldEat = false, wantedFoodEaten = false;
    float bubbleTimer = 0;
    double lastClickTime = -1, lastFoodAddedTime = 0;
    engine::Ref<engine::Sprite> wantedFoodSprite;
    std::vector<engine::Ref<engine::GameObject>> spawnedFood, foodInBowl;  // in flight, and landed
    engine::RoutineSlot meal;
    engine::Tween volumeFade, companionFade;
    engine::Ref<MinigameCompanionController> companion;
};

}  // namespace game::match2
