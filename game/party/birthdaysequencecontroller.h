/*
 * Declares the controller that stages a birthday and the spots on which guests stand. An outside
 * call or event starts the party, and a routine, tweens and screen-cover callbacks carry it on
 * across frames, so what one stage needs from an earlier one is kept in the private fields. Values
 * saved at the start, such as the field of view and the gift box index, are used up or put back at
 * the end.
 */
#pragma once
// The room's birthday party. Pauses the game, gathers all pets behind a screen cover, and gives the room back behind a
// second one. The age is raised at the start.

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/records/identities.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class Camera;
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace game {

class AnimationsController;
class BirthdayProgressionSO;
class ConfettiHandler;
class PetBehaviour;
class RoomPetBehaviour;
class SkeletonSlotAttachment;

// A guest's place, with the way it faces and what it plays there. The occupied flag is set when
// the spot is given out and cleared for all spots when the pets return.
struct BirthdaySpot {
    engine::Ref<engine::GameObject> spot;
    Facing rotation = Facing::Left;
    std::vector<std::string> animationsSequence;  // one for each of the party's six steps
    bool occupied = false;

    engine::Vec3 GetPosition() const;
    std::string GetAnimationName(int stepIndex) const;
    void Fields(engine::FieldList& f);
};

class BirthdaySequenceController : public MonoSingleton<BirthdaySequenceController> {
public:
    void StartBirthdaySequence(RoomPetBehaviour& jubilee);
    void FinishCurrentJubileeBirthday();  // the skip button
    float GetAnimationAlphaFromAge(int age) const;

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void SetUpParty();
    engine::Routine Celebrate();
    engine::Routine Grow(engine::Ref<PetBehaviour> pet);
    void MoveCamera(float height, float fromView, float toView);
    void PreparePets();
    void ReturnPets();
    void SetObjectsTo(bool state);
    void PrepareConfetti();
    void ShootBirthdayConfetti();
    void DestroyConfetti();
    void PlayAttendeeAnimations(int stepIndex);
    void BringCake();
    void SetFinalBirthdayStep();
    void FinishBirthdaySequence();
    void RestoreRoom();
    void FinishIn(float seconds);
    BirthdaySpot& GetFreeSpot();
    void FreeAllSpots();

    engine::Ref<engine::Sprite> fadeSprite;
    // The height in cameraPos is also the one to which the camera returns after the growth scene
    // and at the end.
    engine::Vec3 jubileePos{0}, cameraPos{0};
    // Guests keep pointers to these elements during a party, so the vector must stay as it is
    // until they return.
    std::vector<BirthdaySpot> spots;
    std::vector<engine::Ref<engine::GameObject>> confettiSpots, objectsToDisable;
    engine::Ref<AnimationsController> cakeAnimationsController;
    engine::Ref<engine::GameObject> skipBirthdayButton;
    engine::Ref<SkeletonSlotAttachment> jubileeHat, attendeeHat;
    engine::Ref<engine::ParticleSystem> birthdayIdleParticles;
    engine::Ref<engine::AudioSource> mainSoundtrackSource, birthdaySoundtrackSource, birthdaySongSource;
    int maxConfettiCount = 5;
    engine::Ref<BirthdayProgressionSO> birthdayProgressionSO;
    // A multiplier below 1 brings the camera nearer; the result never exceeds the initial field of
    // view.
    float growthSequenceCameraHeight = 0, growthSequenceCameraZoomMultiplier = 0.7f,
          growthSequenceCameraZoomDuration = 1;

    engine::RoutineSlot party;
    engine::Tween finishTween, cameraZoomTween, cameraMoveTween;
    // -1 while no prepared box waits to be placed.
    int giftBoxIndex = -1;
    float initialCameraFieldOfView = 0;
    // Not cleared after a party, so it does not tell whether one is running; the active branch
    // does.
    engine::Ref<RoomPetBehaviour> jubilee;
    std::string jubileesMagic;  // the animation with which its breed shines, interrupted by the cake
    std::vector<engine::Ref<ConfettiHandler>> spawnedConfetti;
};

}  // namespace game
