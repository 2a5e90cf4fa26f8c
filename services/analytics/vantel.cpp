/*
 * Hands each event and page view first to the app's own subscribers and then to the analytics
 * client's listener. The sent callback goes to the listener alone; subscribers do not see it.
 */
#include "services/analytics/vantel.h"

#include "services/analytics/vantellistener.h"

namespace services {

void Vantel::TrackEvent(const Event& event, std::function<void(int)> sent) {
    OnEvent().Raise(event);
    VantelListener::Tell(&IVantelBaseListener::TrackCustomEvent, event.name, event.category, event.action, event.label,
                         event.value, std::move(sent));
}
void Vantel::TrackPageView(const std::string& label, std::optional<int> seconds) {
    OnPageView().Raise(label);
    VantelListener::Tell(&IVantelBaseListener::TrackPageView, label, seconds);
}

}  // namespace services
