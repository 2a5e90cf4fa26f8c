/*
 * Works the library's ad units: a full-screen ad keeps one unit for its lifetime, while a banner
 * gets a new one at each load. Events arrive in OnEvent, which sets ad states by type and tracks
 * what happened. Impression data comes through a separate callback and is posted as a task. A
 * full-screen show is therefore tracked once, with the data if it comes soon enough and otherwise
 * without it, which relies on Update being called regularly.
 */
#include "services/ads/mediationads.h"

#include <array>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/net/tasks.h"
#include "services/debug/sdkdebug.h"

namespace services {

using platform::MediationAdUnit;

namespace {

// Counted from the moment the ad is displayed, not from the call of ShowAd.
constexpr double IMPRESSION_WAIT_TIME = 1;  // seconds

void LogMediation(const std::string& text) {
    SDKDebug::Log(ServiceName::IronSourceMediation, text);
}

const char* NameOf(MediationAdUnit::Event event) {
    using Event = MediationAdUnit::Event;
    switch (event) {
        case Event::Loaded:
            return "OnLoaded";
        case Event::LoadFailed:
            return "OnLoadFailed";
        case Event::Displayed:
            return "OnAdDisplayed";
        case Event::DisplayFailed:
            return "OnAdDisplayFailed";
        case Event::Rewarded:
            return "OnRewarded";
        case Event::Closed:
            return "OnAdClosed";
        case Event::Clicked:
            return "OnAdClicked";
    }
    return "";
}

std::string NameOfBannerEvent(MediationAdUnit::Event event) {
    std::string name = NameOf(event);
    // Brings both forms of name to one pattern: "OnLoaded" becomes "OnAdLoadedEvent", and
    // "OnAdClicked" becomes "OnAdClickedEvent".
    if (!name.starts_with("OnAd")) name.insert(2, "Ad");
    return name + "Event";
}

ImpressionData ToBaseImpressionData(const platform::MediationImpression& data) {
    return {.impression_id = data.auctionId,
            .ad_placement = data.placement,
            .ad_platform = "IronSource",
            .ad_source = data.network,
            .ad_unit_id = data.instanceId,
            .ad_unit_name = data.instanceName,
            .ad_format = data.format,
            .currency = "USD",
            .value = data.revenue};
}

platform::BannerFormat FormatOf(const AdPreferences& preferences) {
    using Size = platform::BannerFormat::Size;
    static constexpr std::array kSizes{Size::Standard, Size::Large, Size::Adaptive};
    // The size option is used as an index, so kSizes must keep the order of the options. A value
    // past its end makes at() throw.
    return {kSizes.at(static_cast<std::size_t>(preferences.bannerSize)),
            preferences.bannerPosition == AdPreferences::BannerPositionOptions::Top};
}

}  // namespace

// --- full-screen ads -------------------------------------------------------------------------------------------------

FullScreenAd::FullScreenAd(AdService& service, std::string type, const std::string& unitId)
    : adService(service),
      adType(std::move(type)),
      adUnit(IsRewarded() ? MediationAdUnit::Kind::Rewarded : MediationAdUnit::Kind::Interstitial, unitId,
             {[this](Event event, const std::string& information) { OnEvent(event, information); },
              [this](const platform::MediationImpression& impression) {
                  // The impression is copied into the task, because the reference may be gone by
                  // the time the task runs.
                  engine::Tasks::Post([this, impression] { OnImpression(impression); });
              }}) {}

bool FullScreenAd::LoadAd(AdData& ad, const AdPreferences&) {
    // A unit that still holds an ad answers at once. The library is not asked, so no loaded event
    // follows and lastLoadData keeps its value.
    if (adUnit.IsReady()) {
        ad.SetLoaded();
        return true;
    }
    // Both are set before Load, so that an answer given during the call finds the right ad and is
    // not overwritten.
    lastLoadData = &ad;
    ad.SetStartedLoading();
    adUnit.Load();
    return true;
}

bool FullScreenAd::ShowAd(AdData& ad) {
    // An ad can be lost between load and show, so readiness is asked again. Emptying the ad lets
    // it be loaded anew.
    if (!adUnit.IsReady()) {
        LogMediation(IsRewarded() ? "IronSource Mediation: Rewarded ad is no longer available!"
                                  : "IronSource Mediation: Interstitial ad is no longer available!");
        ad.SetEmpty();
        return false;
    }
    // What is left of the previous show is cleared before the library is called, or its data and
    // reward would count for this one. A reportDue of 0 means that nothing has been displayed yet.
    canTrackImpressionEvent = true;
    reportDue = 0;
    impressionData.reset();
    completed = false;
    adService.state = AdService::State::ShowingAd;  // before the library can tell of a failure
    adUnit.Show(ad.adLocation->keyword);
    return true;
}

void FullScreenAd::OnEvent(Event event, const std::string& information) {
    LogMediation((IsRewarded() ? "IronSource Mediation: Rewarded video Event "
                               : "IronSource Mediation: Interstitial ad event ") +
                 std::string(NameOf(event)) + "\n" + information);
    switch (event) {
        case Event::Loaded:
            adService.SetAdLoaded(adType);
            adService.TrackAdLoaded(lastLoadData);
            return adService.TrackEvent(AdService::EVENT_LOADED, adType);
        // The result is tracked for the ad of the last load, while the state is set for the whole
        // type.
        case Event::LoadFailed:
            adService.SetAdEmpty(adType);
            return adService.TrackAdLoaded(lastLoadData, "failedToLoad_code_" + information);
        case Event::Displayed:
            // Displayed at 50 s, the report is due at 51. Data that comes at 50.4 is tracked at
            // once; with none, the first Update from 51 on tracks the show without it.
            reportDue = engine::Time::Device() + IMPRESSION_WAIT_TIME;
            return;
        case Event::DisplayFailed:
            // ShowAd has already put the service into ShowingAd, so a failed display must end the
            // show too, as not completed.
            adService.SetAdEmpty(adType);
            return adService.AdCompleted(false);
        case Event::Rewarded:
            completed = true;
            return;
        case Event::Closed:
            return OnClosed();
        case Event::Clicked:
            return adService.TrackEvent(AdService::EVENT_CLICK, adType, Impression());
    }
}

void FullScreenAd::OnClosed() {
    // An interstitial counts as completed whenever it is closed. A rewarded video does so only if
    // Rewarded came before; closed early, it gives false.
    adService.AdCompleted(!IsRewarded() || completed);
    adService.TrackEvent(AdService::EVENT_FINISHED, adType, Impression());
    adService.SetAdEmpty(adType);
}

void FullScreenAd::OnImpression(const platform::MediationImpression& impression) {
    // Data that arrives after the show was tracked is still kept, and goes along with later click
    // and finished events.
    impressionData = ToBaseImpressionData(impression);
    TryTrackShow();
}

void FullScreenAd::Update() {
    // reportDue stays in the past after the report, so this goes on calling TryTrackShow, which
    // then returns at once.
    if (reportDue > 0 && engine::Time::Device() >= reportDue) TryTrackShow();
}

void FullScreenAd::TryTrackShow() {
    // Taking the flag down as it is read lets whichever comes first, the data or the end of the
    // wait, report the show. ShowAd raises it again.
    if (!std::exchange(canTrackImpressionEvent, false)) return;
    LogMediation(
        engine::Format("IronSource Mediation: AdImplementation tracking impression event for {}, Impression Data is "
                       "null: {}",
                       adType, !impressionData));
    adService.TrackEvent(AdService::EVENT_SHOW, adType, Impression());
}

// --- banners ---------------------------------------------------------------------------------------------------------

bool BannerAd::LoadAd(AdData& ad, const AdPreferences& preferences) {
    LogMediation("IronSource Mediation: Load banner ad");
    // Replaces the unit of an earlier load, because size and position are given when a unit is
    // made.
    adUnit.emplace(
        MediationAdUnit::Kind::Banner, adUnitId,
        MediationAdUnit::Listener{
            [this](MediationAdUnit::Event event, const std::string& information) { OnEvent(event, information); },
            [this](const platform::MediationImpression& impression) {
                engine::Tasks::Post([this, impression] { impressionData = ToBaseImpressionData(impression); });
            }},
        FormatOf(preferences));
    ad.SetStartedLoading();
    adUnit->Load();
    return true;
}

bool BannerAd::ShowAd(AdData& ad) {
    LogMediation("IronSource Mediation: Show banner ad");
    // There is no unit before the first load. The answer is false even when the banner is shown,
    // and unlike a full-screen ad it leaves the service's state alone.
    if (adUnit) adUnit->Show(ad.adLocation->keyword);
    return false;
}

void BannerAd::Hide() {
    LogMediation("IronSource Mediation: Hide banner ad");
    if (adUnit) adUnit->Hide();
}

void BannerAd::OnEvent(MediationAdUnit::Event event, const std::string& information) {
    LogMediation("IronSource Mediation: banner " + NameOfBannerEvent(event) + " event\n" + information);
    // Loads and failures change the state of the banner ads without being tracked here; a click is
    // tracked, with impression data if some has come. The other events are only logged.
    if (event == MediationAdUnit::Event::Loaded) adService.SetAdLoaded(AdData::TYPE_BANNER);
    if (event == MediationAdUnit::Event::LoadFailed) adService.SetAdEmpty(AdData::TYPE_BANNER);
    if (event == MediationAdUnit::Event::Clicked)
        adService.TrackEvent(AdService::EVENT_CLICK, AdData::TYPE_BANNER, impressionData ? &*impressionData : nullptr);
}

}  // namespace services
