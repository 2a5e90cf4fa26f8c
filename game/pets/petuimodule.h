#pragma once
// The small signs that float with a pet: the bubble of its need, its timers and buttons, and what it says to other
// pets. It also fills the two panels in which a waiting time is shortened, for the pet they were opened for.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/records/identities.h"

namespace engine {
class Button;
class EventTrigger;
class Image;
class Label;
class SkeletonGraphic;
class Sprite;
}  // namespace engine

namespace game {

class PetBehaviour;
class PetNeed;
class RoomPetBehaviour;

class PetUiModule : public engine::Component {
public:
    struct SpeciesConversationImageList {
        Species species = Species::dog;
        std::vector<engine::Ref<engine::Sprite>> conversationImages;
        void Fields(engine::FieldList& f);
    };

    void AdjustPosition(engine::Vec2 adjustment);  // beside its start position, in half a second
    void ResetPosition();
    void SetStage(Stage stage);  // signs float above the head: lower for children
    void OffsetZPosition(float zOffset);
    void ResetZPosition() { OffsetZPosition(0); }

    void UpdateNeedTag(PetNeed& need, std::function<void()> onTap);
    bool NeedTagIsActive() const;
    void DisableNeedTagHolder();
    bool CanShowNeedsBubble() const;

    void UpdateTimer(float remainingStateTime, RoomPetBehaviour& pet);
    void EnableWakeUpButton();
    void DisableWakeUpButton();
    bool WakeUpButtonEnabled() const;
    bool IsSleepTimerActive() const;
    void EnableHatchButton();
    void DisableHatchButton();
    engine::GameObject* GetHatchButtonTransform() const { return hatchButton.Get(); }
    engine::Ref<engine::GameObject> GetNeedTagTransform() const { return needTagHolder; }
    engine::GameObject* GetWakeUpButtonTransform() const { return wakeUpButton.Get(); }
    void EnableTransitionButton();
    void DisableTransitionButton();
    bool IsTransitionButtonActive() const;

    void OpenSkipHatchPanel();
    void OpenSkipSleepPanel();
    void AddHatchTimeButtonListener(float reduceValue);  // seconds that the panel's button takes off
    void AddSleepTimeButtonListener(float reduceValue);

    void EnableConversation();
    void EnableEmojis();
    void DisableConversation();
    engine::GameObject* GetNeedDialogueTransform() const { return conversationBubble.Get(); }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Sort();
    void ShowSleepTimer(float remaining, RoomPetBehaviour& pet);
    void ShowHatchTimer(float remaining, RoomPetBehaviour& pet);
    void GrowBubble(float scale);
    static void SetSkin(engine::SkeletonGraphic& graphic, const std::string& skin);
    static void SetAgeAlpha(engine::SkeletonGraphic& graphic, PetBehaviour& pet);

    engine::Ref<PetBehaviour> petBehaviour;
    engine::Ref<engine::Label> hatchTimer, sleepTimer, hatchPanelTimer, hatchPanelTimerAfter, sleepPanelTimer;
    std::vector<SpeciesConversationImageList> conversationImagesBySpecies;
    std::vector<engine::Ref<engine::Sprite>> emojis;
    engine::Ref<engine::GameObject> needTagHolder, conversationBubble, hatchTimerObject, sleepTimerObject,
        sleepTimerAdIcon, skipSleepTimePanel, skipHatchTimePanel, hatchTimerAdIcon, hatchPuppy, hatchCradleAfter,
        hatchButton, transitionButton, wakeUpButton;
    engine::Ref<engine::Image> conversationTag, hatchTimerBar, sleepTimerBar, hatchPanelTimerBar,
        hatchPanelTimerAfterBar, sleepPanelTimerBar, needTagIcon, wakeUpButtonIcon;
    std::vector<engine::Ref<engine::SkeletonGraphic>> cradles;
    engine::Ref<engine::SkeletonGraphic> skipSleepSleepingPet, skipSleepAwakePet;
    engine::Ref<engine::Button> sleepTimerAdButton, hatchSkipTimeButton, sleepSkipTimeButton;
    engine::Ref<engine::EventTrigger> actionButton;  // on the need bubble

    bool conversationHappening = false;
    engine::Tween repositionX, repositionY;
    float hatchTimeReduceValue = 0;
    engine::Ref<RoomPetBehaviour> correspondingPet;  // of the last timer update
    engine::Vec3 initialLocalPos{0};
    float adultHeight = 2.1f, childHeight = 1.4f;
};

}  // namespace game
