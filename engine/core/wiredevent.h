#pragma once
// An event whose first listeners are authored in the scene file: an operation of a component (or SetActive of an object)
// with a fixed argument. Listeners added by code are a separate list; RemoveAll takes only those.
//
//   "onClick": [ {"target": "/Hud/ShopPanel", "type": "Popup", "call": "Show"}, {"target": "Icon", "call": "SetActive", "value": false} ]

#include <string>
#include <variant>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/object.h"

namespace engine {

using OperationArgument = std::variant<std::monostate, bool, std::int64_t, double, std::string, Ref<Object>>;

class WiredEvent : public Event<> {
public:
    struct Call {
        Ref<Object> target;       // a component, or an object for SetActive
        std::string operation;
        OperationArgument argument;
    };
    std::vector<Call> calls;      // authored, run first

    void Raise() const;
    void operator()() const { Raise(); }
};

}  // namespace engine
