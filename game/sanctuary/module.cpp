/*
 * Collects the companions found below this object once, at creation, and passes stop, resume and
 * reset calls on to those that are active at that moment. Stopping also turns their particles off;
 * resuming turns them on again after the limits for dragging have been updated.
 */
#include "game/sanctuary/module.h"

#include "engine/core/fields.h"
#include "game/sanctuary/companiondragcontroller.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"

namespace game {

void Module::Created() {
    for (auto* companion : object().GetAllInChildren<SanctuaryCompanionController>(true))
        companionsList.emplace_back(companion);
}

template <class Call>
void Module::ForEachCompanion(Call call) const {
    // Tested at every call, not when the list is filled, so a companion hidden now can still be
    // reached later.
    for (const auto& companion : companionsList)
        if (companion && companion->object().IsActiveInHierarchy()) call(*companion);
}

void Module::StopCompanions() {
    ForEachCompanion([](SanctuaryCompanionController& companion) {
        companion.StopMoving();
        companion.SetParticlesState(false);
    });
}

void Module::ResumeCompanions() {
    ForEachCompanion([](SanctuaryCompanionController& companion) {
        engine::Existing(companion.GetDragController()).UpdateXClamps();
        companion.SetParticlesState(true);
    });
}

void Module::ResetCompanionsMovement() {
    ForEachCompanion([](SanctuaryCompanionController& companion) { companion.ResetCompanionMovement(); });
}

void Module::Fields(engine::FieldList& f) {
    f("onChangeTo", onChangeTo);
    f("onChangeFrom", onChangeFrom);
}

}  // namespace game
