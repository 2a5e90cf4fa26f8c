#pragma once
// A window in the wall at which the raccoon shows itself to play with the pets. While it is open the other raccoons of
// the room stay away.

#include "engine/core/event.h"
#include "game/pets/actionwithobject.h"

namespace game {

class AnimationsController;
class RacoonRoomController;

class RaccoonWindow : public ActionWithObject {
public:
    static inline engine::AppEvent<bool> OnRaccoonIsHere;  // at any of them, or at none

    void OnClick();  // the tap on the window
    bool CanStartSequence() const { return !windowOpened; }
    bool CanPetBeAssigned() override { return !windowOpened && ActionWithObject::CanPetBeAssigned(); }
    bool CanPetBeSnappedOn() override { return !windowOpened; }

    void Started() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void OpenWindow() = 0;
    virtual void CancelSequence() = 0;  // shut at once
    void Open();                        // and sends the others away
    void ShowOpened();
    void ShowClosed(bool cancelled);    // the raccoon is gone, the others may come

    engine::Ref<AnimationsController> windowAnimationsController, racoonAnimControl;
    engine::Ref<engine::GameObject> startPos, targetPos;  // of the raccoon: where it comes from, and in the window
    bool windowOpened = false;

private:
    engine::Ref<RacoonRoomController> raccoonRoomController;  // the visitor; may be missing
};

}  // namespace game
