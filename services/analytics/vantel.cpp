#include "services/analytics/vantel.h"

#include "engine/core/appstatic.h"
#include "services/analytics/vantellistener.h"

namespace services {

namespace {
struct Listeners {
    engine::Event<const Vantel::Event&> onEvent;
    engine::Event<const std::string&> onPageView;
};
engine::AppStatic<Listeners> listeners;
}  // namespace

void Vantel::TrackEvent(const Event& event, std::function<void(int)> sent) {
    listeners->onEvent.Raise(event);
    VantelListener::Tell(&IVantelBaseListener::TrackCustomEvent, event.name, event.category, event.action, event.label,
                         event.value, std::move(sent));
}
void Vantel::TrackPageView(const std::string& label, std::optional<int> seconds) {
    listeners->onPageView.Raise(label);
    VantelListener::Tell(&IVantelBaseListener::TrackPageView, label, seconds);
}
engine::Event<const Vantel::Event&>& Vantel::OnEvent() {
    return listeners->onEvent;
}
engine::Event<const std::string&>& Vantel::OnPageView() {
    return listeners->onPageView;
}

}  // namespace services
