#pragma once
// An event whose first listeners are authored in the scene file: an operation of a component (or SetActive of an
// object) with a fixed argument. A call without one gets the event's own value, if it has any. Listeners added by code
// are a separate list; RemoveAll takes only those.
//
//   "onClick": [{"target": "/Hud/ShopPanel#Popup", "call": "Show"},
//               {"target": "Icon", "call": "SetActive", "value": false}]
//
//   WiredEvent onClick;  WiredEventOf<float> onValueChanged;

#include <cstdint>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

using OperationArgument = std::variant<std::monostate, bool, std::int64_t, double, std::string, Ref<Object>>;

class WiredCalls {
public:
    struct Call {
        Ref<Object> target;  // a component, or an object for SetActive
        std::string operation;
        OperationArgument argument;
    };
    std::vector<Call> calls;

protected:
    void RunCalls(const OperationArgument& value) const;  // each guarded by itself
};

template <class... Value>
class WiredEventOf : public Event<Value...>, public WiredCalls {
public:
    void Raise(Value... value) const {
        RunCalls(ToArgument(value...));
        Event<Value...>::Raise(value...);
    }
    void operator()(Value... value) const { Raise(value...); }

private:
    static OperationArgument ToArgument() { return {}; }
    template <class T>
    static OperationArgument ToArgument(const T& value) {
        if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>)
            return value;
        else if constexpr (std::is_floating_point_v<T>)
            return static_cast<double>(value);
        else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            return static_cast<std::int64_t>(value);
        else
            return {};
    }
};

using WiredEvent = WiredEventOf<>;

}  // namespace engine
