#pragma once
// A dance mat, and a robot whose screen shows which of its four buttons comes next. Bunnies dance on it; when the mat
// is free a tap starts a dance for the player, who answers each symbol with a tap and may miss five.

#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/tween/tween.h"
#include "game/pets/actionwithobject.h"

namespace engine {
class AudioSource;
class Collider;
}  // namespace engine

namespace game {

class AnimationsController;

class DDRController : public ActionWithObject {
public:
    ENGINE_NESTED_ENUM(DDRScore, Excellent, Good, X)

    void OnClick();  // the tap on the mat
    bool CanPetBeAssigned() override { return !isInMiniGameMode && ActionWithObject::CanPetBeAssigned(); }
    bool CanPetBeSnappedOn() override { return !isInMiniGameMode && ActionWithObject::CanPetBeSnappedOn(); }
    engine::Vec3 GetActionStartPosition(PetBehaviour& pet) override;
    void ExecuteActionSequence(PetBehaviour& pet) override;

    void Started() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    void ResetObjectMidAction(PetBehaviour&) override { ResetObject(); }
    void ResetObject() override;

private:
    engine::Routine Visit(engine::Ref<PetBehaviour> pet, bool wasDropped);
    engine::Routine Hop(engine::Ref<PetBehaviour> pet, engine::Vec3 to);
    engine::Routine PlayerDance();
    engine::Routine StartDanceSequence();  // all symbols; the robot dances meanwhile
    engine::Routine PlayRobotDanceSequence();
    void PrepareForDanceSequence(float speed);
    void GenerateRandomDanceSequence();
    void PlayRobot(const std::string& animation, int track);  // once, and back to rest
    void HandleButton();
    void SetPetButtonPressAnimation(PetBehaviour& pet);
    void HandleUserInput();
    void ShowScore(DDRScore score);
    void ResetDDR();

    engine::Ref<engine::Collider> clickCollider;
    engine::Ref<AnimationsController> robotAnimationsController, matAnimationsController;
    engine::Ref<engine::GameObject> startPos, jumpOffPos;
    engine::Vec2 sequenceLength{6, 10};  // range of the number of symbols
    float animationSpeed = 1;            // of the robot while a pet dances
    bool enableOnClickTesting = false;   // the player may dance
    engine::Ref<engine::AudioSource> ddrSoundtrack;

    engine::RoutineSlot robotDance;
    engine::Tween jump;
    std::vector<int> buttonSequence;  // still to come, the next one first
    int currentSymbolIndex = 0;       // the one on the screen
    bool isInMiniGameMode = false, userPressed = false;
    int missCounter = 0;
};

}  // namespace game
