/*
 * Carries out authored calls in order: finds the operation by name, hands it the call's own
 * argument or else the event's value, and logs a failing call so that the rest still run.
 */
#include "engine/core/wiredevent.h"

#include "engine/core/log.h"
#include "engine/core/operations.h"

namespace engine {

namespace {

void Run(const WiredCalls::Call& call, const OperationArgument& argument) {
    if (GameObject* object = dynamic_cast<GameObject*>(&*call.target)) {
        if (call.operation != "SetActive") throw std::invalid_argument("objects only know \"SetActive\"");
        object->SetActive(std::get<bool>(argument));
        return;
    }
    Component& component = dynamic_cast<Component&>(*call.target);
    const OperationList::Entry* operation = component.Type().Operations().Find(call.operation);
    if (!operation) throw std::invalid_argument("there is no such operation");
    operation->call(component, argument);
}

}  // namespace

void WiredCalls::RunCalls(const OperationArgument& value) const {
    for (std::size_t i = 0; i < calls.size(); ++i) {
        // Copied, and the size read anew each time, because an operation may change the list it is
        // called from.
        const Call call = calls[i];
        try {
            Run(call, std::holds_alternative<std::monostate>(call.argument) ? value : call.argument);
        } catch (...) {
            LogException("wired call of \"" + call.operation + "\"");
        }
    }
}

}  // namespace engine
