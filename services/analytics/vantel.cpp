#include "services/analytics/vantel.h"

#include "engine/core/appstatic.h"

namespace services {

namespace {
struct Listeners {
    engine::Event<const Vantel::Event&> onEvent;
    engine::Event<const std::string&> onPageView;
};
engine::AppStatic<Listeners> listeners;
}  // namespace

void Vantel::TrackEvent(const Event& event) {
    listeners->onEvent.Raise(event);
}
void Vantel::TrackPageView(const std::string& label) {
    listeners->onPageView.Raise(label);
}
engine::Event<const Vantel::Event&>& Vantel::OnEvent() {
    return listeners->onEvent;
}
engine::Event<const std::string&>& Vantel::OnPageView() {
    return listeners->onPageView;
}

}  // namespace services
