#pragma once
// Takes the game's analytics events and page views. Who sends them on listens here.

#include <optional>
#include <string>

#include "engine/core/event.h"

namespace services {

class Vantel {
public:
    struct Event {
        std::string name, category, action, label;
        std::optional<int> value;
    };

    static void TrackEvent(const Event& event);
    static void TrackPageView(const std::string& label);

    static engine::Event<const Event&>& OnEvent();
    static engine::Event<const std::string&>& OnPageView();
};

}  // namespace services
