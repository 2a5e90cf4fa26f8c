#include "game/tutorial/guidehandcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/data/prefab.h"

namespace game {

void GuideHandController::CreateNewGuide(std::unique_ptr<GuideHandState> guide) {
    auto free = std::ranges::find_if(guideHands, [](const GuideHand& entry) { return !entry.machine; });
    if (free == guideHands.end()) {
        guideHands.emplace_back().hand = &guideHandPrefab->Instantiate(guideHandPoolPosition.Get());
        free = guideHands.end() - 1;
    }
    guide->guideHand = free->hand;
    free->guide = std::move(guide);
    free->machine = stateMachinePrefab->Instantiate(&object()).Get<StateMachine>();
    free->machine->Initialize(*free->guide);
}

void GuideHandController::TerminateGuide(engine::GameObject& hand) {
    GuideHand& entry = *std::ranges::find(guideHands, &hand, [](const GuideHand& each) { return each.hand.Get(); });
    hand.SetActive(false);
    hand.SetParent(guideHandPoolPosition.Get(), false);
    entry.machine->DestroyStateMachine();
    entry.machine = nullptr;
}

void GuideHandController::Fields(engine::FieldList& f) {
    f("guideHandPrefab", guideHandPrefab);
    f("stateMachinePrefab", stateMachinePrefab);
    f("guideHandPoolPosition", guideHandPoolPosition);
}

}  // namespace game
