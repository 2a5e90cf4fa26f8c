/*
 * Answers questions about a component's state by combining its own flags with its owner's, and
 * hands changes on to the lifecycle and the routine scheduler.
 */
#include "engine/core/component.h"

#include "engine/core/lifecycle.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/core/routines.h"

namespace engine {

Component::~Component() = default;

void Component::SetEnabled(bool value) {
    if (enabled == value) return;
    enabled = value;
    owner->TreeChanged();
    // Settle is given just the component, so the flag has to be changed before this call.
    Lifecycle::Settle(*this);
}

bool Component::IsActiveAndEnabled() const {
    return enabled && owner->IsActiveInHierarchy();
}

bool Component::IsDestroyed() const {
    return markedDestroyed || destroyed || owner->IsDestroyed();
}

// Order fills the upper 32 bits and age the lower: order 2 with age 5 gives 8589934597. Age is
// unsigned, so it cannot disturb the order, and a negative order sorts before 0.
std::int64_t Component::StepKey() const {
    return (static_cast<std::int64_t>(type->order) << 32) | age;
}

RoutineHandle Component::Start(Routine routine) {
    const RoutineHandle handle = Routines::Take(*this, std::move(routine));
    Routines::Begin(handle);
    return handle;
}

void Component::Stop(RoutineHandle routine) {
    Routines::Stop(routine);
}

void Component::StopAllRoutines() {
    Routines::StopAll(*this);
}

void Component::Operations(OperationList& o) {
    o("SetEnabled", &Component::SetEnabled);
}

void LogComponentError(const Component& component, const char* callback) noexcept {
    try {
        const std::string type = detail::TypeName(typeid(component).name());
        LogException(component.object().Path() + " " + type + "." + callback);
    } catch (...) {
        // Building the full text failed, so the callback's name alone has to do.
        LogException(callback);
    }
}

}  // namespace engine
