/*
 * Plays the part of an ad library, with a mood that decides how it behaves. An ad unit is loaded,
 * asked whether it is ready and shown; its listener hears of each step. Films cover the app and
 * report their end through a posted task, while banners stay until they are hidden or clicked.
 */
#include "platform/ads/mediation.h"

#include <utility>

#include "engine/app/app.h"
#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/net/tasks.h"
#include "platform/ads/banner.h"
#include "platform/ads/film.h"

namespace platform {

namespace {
struct SimulatedLibrary {
    Mediation::Mood mood = Mediation::Mood::Willing;
    Mediation::Values metaData, segment;
};
engine::AppStatic<SimulatedLibrary> simulated;
}  // namespace

void Mediation::SetMetaData(const std::string& key, const std::string& value) {
    simulated->metaData[key] = value;
}
void Mediation::SetSegment(Values segment) {
    simulated->segment = std::move(segment);
}
void Mediation::Init(const std::string&, std::function<void(const std::string& error)> done) {
    // Called before Init returns; the empty text means success.
    done({});
}
void Mediation::ValidateIntegration() {
    engine::LogInfo("Mediation: films are shown in place of all networks");
}
void Mediation::LaunchTestSuite() {
    engine::LogInfo("Mediation: there is no test suite on this device");
}
void Mediation::SetMood(Mood mood) {
    simulated->mood = mood;
}
const Mediation::Values& Mediation::MetaData() {
    return simulated->metaData;
}
const Mediation::Values& Mediation::Segment() {
    return simulated->segment;
}

void Mediation::End(bool completed) {
    if (Film* film = dynamic_cast<Film*>(engine::App::Get().Covering())) film->End(completed);
}

// --- ad units --------------------------------------------------------------------------------------------------------

MediationAdUnit::MediationAdUnit(Kind kind, std::string id, Listener listener, BannerFormat format)
    : kind(kind), id(std::move(id)), listener(std::move(listener)), format(format) {}
MediationAdUnit::~MediationAdUnit() = default;

void MediationAdUnit::Load() {
    if (simulated->mood == Mediation::Mood::Silent) return;
    ready = simulated->mood != Mediation::Mood::NoFill;
    // The listener is called within Load, after ready is set, so it can already ask IsReady.
    ready ? listener.onEvent(Event::Loaded, id) : listener.onEvent(Event::LoadFailed, "509");
}

bool MediationAdUnit::IsReady() const {
    // The mood is looked at again, so an ad loaded earlier is no longer ready once the mood is
    // NoFill.
    return ready && simulated->mood != Mediation::Mood::NoFill && !engine::App::Get().Covering();
}

void MediationAdUnit::Show(const std::string& placement) {
    if (simulated->mood == Mediation::Mood::Silent) return;
    if (kind == Kind::Banner) return ShowBanner(placement);
    // Each film uses up its load, even when displaying fails: another Load must come before
    // IsReady can be true again. Banners have left above and keep theirs.
    ready = false;
    if (simulated->mood == Mediation::Mood::DisplayFails) return listener.onEvent(Event::DisplayFailed, "no display");
    engine::App::Get().Cover(std::make_unique<Film>([this](bool completed) {
        // Both lambdas hold this, so the unit must outlive the film and the posted task.
        engine::Tasks::Post([this, completed] { Finish(completed); });  // after what was told of its beginning
    }));
    listener.onEvent(Event::Displayed, id);
    listener.onImpression({.placement = placement, .network = "film", .instanceId = id});
}

void MediationAdUnit::ShowBanner(const std::string& placement) {
    // A second Show replaces the strip; a click takes it away before the listener hears of it.
    banner = std::make_unique<Banner>(format, [this] {
        Hide();
        listener.onEvent(Event::Clicked, id);
    });
    listener.onEvent(Event::Displayed, id);
    listener.onImpression({.placement = placement, .network = "banner", .instanceId = id});
}

void MediationAdUnit::Hide() {
    banner.reset();
}

void MediationAdUnit::Finish(bool completed) {
    // The reward is told before the closing, and only for a rewarded film seen to its end. An
    // interstitial reports just Closed.
    if (completed && kind == Kind::Rewarded) listener.onEvent(Event::Rewarded, id);
    listener.onEvent(Event::Closed, id);
}

}  // namespace platform
