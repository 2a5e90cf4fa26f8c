#pragma once
// Takes the game's analytics events and page views, and hands them to the analytics client if there is one.

#include <functional>
#include <optional>
#include <string>

#include "engine/core/event.h"

namespace services {

class Vantel {
public:
    struct Event {
        std::string name, category, action, label;
        std::optional<double> value;
    };

    static void TrackEvent(const Event& event, std::function<void(int result)> sent = {});
    static void TrackPageView(const std::string& label, std::optional<int> seconds = {});

    static inline engine::AppEvent<const Event&> OnEvent;
    static inline engine::AppEvent<const std::string&> OnPageView;
};

}  // namespace services
