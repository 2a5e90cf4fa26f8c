/*
 * Shows a film as the app's covering view and keeps no state of its own: readiness and the running
 * film are both read from the app.
 */
#include "platform/ads/ads.h"

#include "engine/app/app.h"
#include "platform/ads/film.h"

namespace platform {

namespace {
Film* Running() {
    return dynamic_cast<Film*>(engine::App::Get().Covering());
}
}  // namespace

bool Ads::IsReady() {
    return !engine::App::Get().Covering();
}

void Ads::Show(std::function<void(bool completed)> finished) {
    engine::App::Get().Cover(std::make_unique<Film>(std::move(finished)));
}

void Ads::End(bool completed) {
    if (Film* film = Running()) film->End(completed);
}

}  // namespace platform
