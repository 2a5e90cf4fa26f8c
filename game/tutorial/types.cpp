#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/tutorial/notification.h"
#include "game/tutorial/statemachine.h"
#include "game/tutorial/tutorialcontroller.h"

void game::AddTutorialTypes() {
    engine::Add<Notification>("Notification");
    engine::Add<StateMachine>("StateMachine");
    engine::Add<TutorialController>("TutorialController");
}
