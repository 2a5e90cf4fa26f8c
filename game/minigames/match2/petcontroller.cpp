/*
 * Animates the pet beside the board, feeds it with flying treats, shows what it wishes for and
 * lets it bark when tapped. SpawnFoodToBowl throws pieces that move from spawnedFood to foodInBowl
 * as they land; once shouldEat is set, Update starts the Eat routine, and ResetEatParams empties
 * the bowl and clears the flag. bubbleTimer leads up to the next wish, drawn from the goals still
 * open in LevelManager. Food that matches the wish hides the bubble and starts a meal when it
 * lands, however little is in the bowl. A companion, if set, reacts alongside.
 */
#include "game/minigames/match2/petcontroller.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/animationscontrollerui.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/match2/levelmanager.h"
#include "game/minigames/stage/basepetsskincontroller.h"
#include "game/minigames/stage/goaluicontainer.h"
#include "game/shell/soundscontroller.h"

namespace game::match2 {

using engine::Ease;
using engine::Random;
using engine::Ref;
using engine::Seconds;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

// Animation tracks: the pet plays on kBody alone, while the companion's moods on kEmotion can
// change without ending its loop on kSpecial.
constexpr int kBody = 0, kEmotion = 3, kSpecial = 4;
constexpr float kMix = 0.25f;

// These are motions without an age; OwnAnimation must turn them into the name that the pet's
// skeleton is asked for.
constexpr const char *kDefaultAnim = "01idle2", *kOnClickAnim = "00idle4", *kCheer = "00birthdayHappy1";
constexpr std::array kEatFirstAnims{"00minigameEatFirst", "00minigameEatFirst2"};
constexpr float kBehindBowlShare = 0.8f;  // of the first bite
constexpr float kChewingTime = 3.5f;      // seconds at least ...
constexpr float kWaitForMoreFood = 1.5f;  // ... and as long as food keeps coming
constexpr float kTimeToStandUp = 0.1f;

constexpr const char* kBark = "SN-dog-adult00idle4";
constexpr float kBarkSoundStart = 2, kBarkStart = 1.15f;  // the leaps and their barks, without what leads there
constexpr float kDoubleTap = 0.5f;

constexpr int kMostPieces = 7;  // of one treat in a flight
constexpr float kTimeBetweenPieces = 0.05f;
constexpr float kEarliestWish = 0.4f;  // share of the time between wishes, after a meal

}  // namespace

// --- at rest ---------------------------------------------------------------------------------------------------------

void PetController::Started() {
    foodBubble->SetActive(false);
}

// The age comes from the initial skin of the pet in the game area, also when the name is meant for
// the pet on the win screen.
std::string PetController::OwnAnimation(const std::string& motion) const {
    return AnimationOfAge(gameAreaPet->GetSkeletonGraphic().initialSkin, motion);
}

void PetController::PlayIdle() {
    gameAreaPet->SetAnimation(OwnAnimation(kDefaultAnim), kBody).SetLoop(true);
    if (companion) companion->Animations().SetEmptyAnimation(kEmotion, kMix);
}

void PetController::SetParent(engine::GameObject& container) {
    gameAreaPet->object().SetParent(&container);
}

// Food in the air is destroyed here and food in the bowl by ResetEatParams. The meal may be
// stopped while the pet sits in the eating container, so it has to be put back into the default
// one before it idles.
void PetController::OnNewLevel() {
    DisableFoodBubble();
    for (const auto& food : spawnedFood) food->Destroy();
    spawnedFood.clear();
    meal.Stop();
    ResetEatParams(true);
    SetParent(*petDefaultContainer);
    PlayIdle();
}

void PetController::OnPetClicked() {
    auto& hearts = heartParticles->Instantiate(&gameAreaPet->object()).Need<engine::ParticleSystem>();
    // A particle may be born at the very end of the duration, so the longest lifetime is added
    // before the hearts are destroyed.
    tween::Call(hearts, hearts.duration + hearts.startLifetime.max, [&hearts] { hearts.object().Destroy(); });
    const double now = engine::Time::Now();
    // The exchange stores this tap and yields the one before, so in a quick series each tap after
    // the first is compared with its neighbour and gets single-cycle bursts.
    if (now - std::exchange(lastClickTime, now) < kDoubleTap)
        for (engine::ParticleBurst& burst : hearts.bursts) burst.cycles = 1;
    const std::string bark = OwnAnimation(kOnClickAnim);
    // Hearts come with every tap, the bark does not: shouldEat stays set through the bites and the
    // chewing, so a tap cannot break off a meal, nor restart a bark that is still playing.
    if (shouldEat || gameAreaPet->IsAnimationPlaying(kBody, bark)) return;
    SoundsController::The().PlayOnce(kBark, false, petAudioSource.Get(), kBarkSoundStart);
    gameAreaPet->SetAnimation(bark, kBody, kBarkStart).SetOnComplete(this, [this] { PlayIdle(); });
    if (!companion) return;
    companion->Animations().SetAnimation("04specialIdle", kSpecial).SetOnComplete(this, [this] {
        companion->Animations().SetAnimation("00idle", kSpecial).SetLoop(true);
    });
}

void PetController::Cheer() {
    DisableFoodBubble();
    if (companion) companion->Animations().SetAnimation("03happy1", kEmotion);
    // During a meal only the companion cheers; a new body animation would cut off the eating while
    // the routine went on.
    if (meal.IsRunning()) return;
    gameAreaPet->SetAnimation(OwnAnimation(kCheer), kBody).SetOnComplete(this, [this] { PlayIdle(); });
}

// --- food flies ------------------------------------------------------------------------------------------------------

void PetController::SpawnFoodToBowl(Vec3 position, const std::vector<Ref<engine::Sprite>>& sprites, int tilesCleared) {
    // Also keeps the division below from dividing by zero.
    if (sprites.empty()) return;
    lastFoodAddedTime = engine::Time::Now();
    // The cleared tiles are shared among the treats: 9 tiles and 2 sprites give 4 pieces each, 2
    // tiles and 3 sprites still give 1, and 20 tiles and 2 sprites are cut from 10 to 7.
    const int pieces = std::clamp(tilesCleared / static_cast<int>(sprites.size()), 1, kMostPieces);
    float delay = 0;
    for (const auto& sprite : sprites) {
        // Kept in a local because DisableFoodBubble clears wantedFoodSprite, while the pieces
        // thrown below still need to know.
        const bool wanted = wantedFoodSprite && wantedFoodSprite == sprite;
        wantedFoodEaten = wanted;
        if (wanted) {
            DisableFoodBubble();
            // Below zero, the timer first has to make up for the flight before it counts towards
            // the next wish.
            bubbleTimer -= animDuration;
        }
        for (int i = 0; i < pieces; ++i, delay += kTimeBetweenPieces)
            ThrowFood(sprite, ApplyPosOffset(position), delay, wanted);
    }
}

Vec3 PetController::ApplyPosOffset(Vec3 position) const {
    const auto offset = [this](float place) {
        const float moved = place + Random::Range(offsetRange.x, offsetRange.y);
        return moved + std::copysign(kOffsetAddition, moved);
    };
    return {offset(position.x), offset(position.y), position.z};
}

void PetController::ThrowFood(Ref<engine::Sprite> sprite, Vec3 start, float delay, bool wanted) {
    engine::GameObject& food = foodPrefab->Instantiate(foodContainer.Get());
    food.Need<engine::Image>().SetSprite(sprite);
    food.SetPosition(start);
    spawnedFood.push_back(&food);
    const float aside = Random::Range(offsetRange.x, offsetRange.y);
    // The extra step goes the same way as the random one, so pieces land to the left or right of
    // the target and not on its middle.
    const Vec3 target = bowlTarget->Position() + Vec3(aside + std::copysign(kOffsetAddition, aside), 0, 0);
    // The straight way from start to bowl is run through once, with the curve's height added on
    // top; scale and rotation below share its delay and duration, so all three end together.
    tween::Value(food, 0, 1, animDuration,
                 [this, &food, start, target](float way) {
                     food.SetPosition(engine::Lerp(start, target, way) + Vec3(0, curve.At(way), 0));
                 })
        .Delay(delay)
        .OnComplete([this, &food, wanted] {
            // From here on the piece belongs to the bowl and goes with the next ResetEatParams, no
            // longer with the flying food.
            std::erase(spawnedFood, Ref<engine::GameObject>(&food));
            foodInBowl.push_back(&food);
            if (wanted) shouldEat = true;
        });
    tween::Scale(food, targetScale, animDuration).Delay(delay).Ease(Ease::InQuad);
    tween::RotateZ(food, Random::Range(rotationRange.x, rotationRange.y), animDuration).Delay(delay);
}

// --- it eats ---------------------------------------------------------------------------------------------------------

void PetController::Update() {
    if (foodInBowl.size() >= kMinFoodCountBeforeEating) shouldEat = true;
    // A bark is left to finish first. The check for a running meal is needed because shouldEat
    // stays set until the chewing is over, and Update would otherwise start Eat again in each
    // frame.
    if (shouldEat && !meal.IsRunning() && !gameAreaPet->IsAnimationPlaying(kBody, OwnAnimation(kOnClickAnim)))
        meal.Start(*this, Eat());
    // The timer goes back to zero even if there is nothing to wish for, so the next try comes
    // after another full wait. It stands still while a bubble is shown, a meal is due or no level
    // is running.
    if (bubbleTimer > timeForBubble) {
        bubbleTimer = 0;
        EnableFoodBubble();
    } else if (LevelManager::The().IsLevelRunning() && !foodBubble->IsActive() && !shouldEat) {
        bubbleTimer += engine::Time::Delta();
    }
}

engine::Routine PetController::Eat() {
    if (companion) companion->Animations().SetAnimation("03happy" + std::to_string(Random::Range(1, 3)), kEmotion);
    SetParent(*petDefaultContainer);
    const std::string firstBite = OwnAnimation(Random::Any(kEatFirstAnims));
    gameAreaPet->SetAnimation(firstBite, kBody);
    const float length = gameAreaPet->GetAnimationDuration(firstBite);
    // The pet changes containers within the bite: with an animation of 5 seconds, it moves after 4
    // and the remaining 1 is waited for in the eating container.
    co_await Seconds(length * kBehindBowlShare);
    SetParent(*petEatingContainer);
    co_await Seconds(length * (1 - kBehindBowlShare));

    gameAreaPet->SetAnimation(OwnAnimation("00minigameEatSecond"), kBody).SetLoop(true);
    // Food counts from when it is thrown, not when it lands. If some is thrown 3 seconds into the
    // chewing, the check at 3.5 waits once more, and the one at 5 finds it 2 seconds old and ends
    // the meal.
    co_await Seconds(kChewingTime);
    while (engine::Time::Now() - lastFoodAddedTime <= kWaitForMoreFood) co_await Seconds(kWaitForMoreFood);

    // The bowl is emptied before the last animation, so pieces that land from now on count for the
    // next meal. That one cannot start until this routine has put the pet back into its default
    // container.
    ResetEatParams(false);
    gameAreaPet->SetAnimation(OwnAnimation("00minigameEatThird"), kBody).SetOnComplete(this, [this] { PlayIdle(); });
    co_await Seconds(kTimeToStandUp);
    SetParent(*petDefaultContainer);
}

// Both variants are tested, since Eat picks one at random.
bool PetController::IsEatFirstAnimPlaying() const {
    return std::ranges::any_of(kEatFirstAnims, [this](const char* bite) {
        return gameAreaPet->IsAnimationPlaying(kBody, OwnAnimation(bite));
    });
}

void PetController::ResetEatParams(bool fullyResetTimer) {
    shouldEat = false;
    // After a wish was met, or on a full reset, the whole wait begins anew. Otherwise the progress
    // is kept within bounds: with timeForBubble at 10, a timer of 2 is raised to 4, 7 stays, and
    // 9.6 drops to 9, which leaves a second before the bubble.
    bubbleTimer = fullyResetTimer || wantedFoodEaten
                      ? 0
                      : std::max(kEarliestWish * timeForBubble, std::min(bubbleTimer, timeForBubble - 1));
    wantedFoodEaten = false;
    for (const auto& food : foodInBowl) food->Destroy();
    foodInBowl.clear();
}

// --- it wishes -------------------------------------------------------------------------------------------------------

Ref<engine::Sprite> PetController::GetActiveGoalSprite() const {
    std::vector<Ref<engine::Sprite>> wishes;
    // Only goals that are on screen and still open can be wished for; with none left, the empty
    // reference tells EnableFoodBubble to show nothing.
    for (const auto& goal : LevelManager::The().GetGoalUiContainers())
        if (goal->object().IsActiveInHierarchy() && !goal->IsCompleted()) wishes.push_back(goal->GetGoalSprite());
    return wishes.empty() ? Ref<engine::Sprite>() : Random::Any(wishes);
}

void PetController::EnableFoodBubble() {
    wantedFoodSprite = GetActiveGoalSprite();
    if (!wantedFoodSprite) return;
    foodBubbleImage->SetSprite(wantedFoodSprite);
    foodBubble->SetActive(true);
}

void PetController::DisableFoodBubble() {
    // The wish and a negative timer are cleared even when no bubble is up; the burst of particles
    // below is only for one that was visible.
    wantedFoodSprite = {};
    bubbleTimer = std::max(bubbleTimer, 0.f);
    if (!foodBubble->IsActive()) return;
    foodBubble->SetActive(false);
    auto& bubbles = foodBubbleParticles->Instantiate(bubbleParticleContainer.Get()).Need<engine::ParticleSystem>();
    tween::Call(bubbles, bubbles.duration, [&bubbles] { bubbles.object().Destroy(); });
}

// --- companion and sound ---------------------------------------------------------------------------------------------

void PetController::SetCompanion(MinigameCompanionController& newCompanion) {
    companion = &newCompanion;
    // The body track is emptied and the idle loop runs on kSpecial, the track to which
    // OnPetClicked returns it after its own animation.
    companion->Animations().SetEmptyAnimation(kBody, kMix);
    companion->Animations().SetAnimation("00idle", kSpecial).SetLoop(true);
}

void PetController::FadeCompanion(float value, float duration) {
    // An earlier fade is ended first, or two would set the same value at once.
    companionFade.Cancel();
    if (companion) companionFade = tween::Fade(companion->Animations(), value, duration);
}

void PetController::UnmuteSound() {
    // Must come first: a fade still running from GraduallyMuteSound would pull the volume down
    // again.
    volumeFade.Cancel();
    petAudioSource->mute = SoundsController::GetSoundsMuted();
    petAudioSource->volume = kMaxVolume;  // also for who switches the sounds on later
}

void PetController::GraduallyMuteSound(float duration) {
    // Starts from full volume, whatever the source is at; the mute set at the end lasts until
    // UnmuteSound.
    volumeFade = tween::Value(this, kMaxVolume, 0, duration, [this](float volume) { petAudioSource->volume = volume; });
    volumeFade.OnComplete([this] { petAudioSource->mute = true; });
}

// Uses the popup's own pet and audio source, apart from those of the game area. When the leap
// ends, the pet walks in a loop and the rest of the sound is cut off.
void PetController::PlayBarkingAnimOnWinScreen() {
    SoundsController::The().PlayOnce(kBark, false, gameWonAudioSource.Get(), kBarkSoundStart);
    gameWonPopupPet->SetAnimation(OwnAnimation(kOnClickAnim), kBody, kBarkStart).SetOnComplete(this, [this] {
        gameWonPopupPet->SetAnimation(OwnAnimation("01walk2"), kBody).SetLoop(true);
        gameWonAudioSource->Stop();
    });
}

// Clears the track, the pose and the sound together, so that nothing of a bark or walk is left
// when the win screen is shown again.
void PetController::ResetWinScreenSkeleton() {
    gameWonPopupPet->StopAnimationOnTrack(kBody);
    gameWonPopupPet->SetToSetupPose();
    gameWonAudioSource->Stop();
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("gameAreaPet", gameAreaPet);
    f("gameWonPopupPet", gameWonPopupPet);
    f("petAudioSource", petAudioSource);
    f("gameWonAudioSource", gameWonAudioSource);
    f("heartParticles", heartParticles);
    f("foodBubbleParticles", foodBubbleParticles);
    f("foodPrefab", foodPrefab);
    f("timeForBubble", timeForBubble);
    f("animDuration", animDuration);
    f("targetScale", targetScale);
    f("rotationRange", rotationRange);
    f("offsetRange", offsetRange);
    f("curve", curve);
    f("bowlTarget", bowlTarget);
    f("foodContainer", foodContainer);
    f("petEatingContainer", petEatingContainer);
    f("petDefaultContainer", petDefaultContainer);
    f("foodBubbleImage", foodBubbleImage);
    f("foodBubble", foodBubble);
    f("bubbleParticleContainer", bubbleParticleContainer);
}

void PetController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("OnPetClicked", &PetController::OnPetClicked);
    o("PlayBarkingAnimOnWinScreen", &PetController::PlayBarkingAnimOnWinScreen);
    o("ResetWinScreenSkeleton", &PetController::ResetWinScreenSkeleton);
}

}  // namespace game::match2
