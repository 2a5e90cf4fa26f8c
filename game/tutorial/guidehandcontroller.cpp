/*
 * Keeps a pool of hands and runs a guide on each busy one. Creating a guide takes a free hand of
 * the right type or instantiates one, then starts a state machine for it; terminating hides the
 * hand, returns it to the pool object and clears the machine, which marks it as free.
 */
#include "game/tutorial/guidehandcontroller.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/data/prefab.h"

namespace game {

void GuideHandController::CreateNewGuide(std::unique_ptr<GuideHandState> guide, GuideHandType type) {
    auto free = std::ranges::find_if(guideHands,
                                     [type](const GuideHand& entry) { return entry.type == type && !entry.machine; });
    if (free == guideHands.end()) {
        const auto kind = std::ranges::find(guideHandPrefabs, type, &GuideHandPrefab::type);
        if (kind == guideHandPrefabs.end()) throw std::out_of_range("there is no hand that shows this");
        guideHands.push_back({type, &kind->prefab->Instantiate(guideHandPoolPosition.Get())});
        // push_back may move the entries, so the iterator is taken anew.
        free = guideHands.end() - 1;
    }
    // The guide needs its hand before Initialize starts the machine on it.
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
    // The guide itself stays in the entry until the next one replaces it, because it may be the
    // caller and still be running.
    entry.machine = nullptr;
}

void GuideHandController::GuideHandPrefab::Fields(engine::FieldList& f) {
    f("type", type);
    f("prefab", prefab);
}

void GuideHandController::Fields(engine::FieldList& f) {
    f("guideHandPrefabs", guideHandPrefabs);
    f("stateMachinePrefab", stateMachinePrefab);
    f("guideHandPoolPosition", guideHandPoolPosition);
}

}  // namespace game
