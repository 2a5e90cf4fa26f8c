/*
 * Builds a console page with the user ID, a field for the device's percentage and the text of each
 * event config. Init creates the widgets that the other methods use, so it has to run before them.
 * Enabled fills the page at once and again when VantelWrapper reports that it is initialized; both
 * ways go through OnInitialized. The values stay in VantelWrapper: the page reads them and passes
 * edits on.
 */
#include "services/analytics/vanteltabcontroller.h"

#include "engine/core/format.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/textfield.h"
#include "platform/device/device.h"
#include "services/analytics/numbertext.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/systemutils.h"
#include "services/debug/contenttext.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr std::size_t kLongestPercentage = 10;  // characters

std::string UserIdText() {
    return "User ID: " + std::to_string(VantelWrapper::UserID());
}

std::string TextOf(const EventConfig& event) {
    // Only an mts above 0 is written as a limit: 5 gives "5", while 0 and -1 both give "infinite".
    // mp is written as it is.
    std::string text = engine::Format(
        "{}\nEnabled: {}\nMaximum times event can be tracked: {}\nMaximum amount of additional parameters: {}\n"
        "Percentage of events tracked: {}\n",
        event.ev, event.en ? "True" : "False", event.mts > 0 ? std::to_string(event.mts) : "infinite", event.mp,
        NumberText(event.p));
    if (!event.pr.empty()) text += "Custom Parameters: \n";
    for (const auto& [key, value] : event.pr) text += "  '" + key + "': '" + value + "'\n";
    return text;
}

}  // namespace

void VantelTabController::Init() {
    engine::GameObject& head = layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column");
    engine::GameObject& row = layout::Row(head);
    userId = &layout::Button(row, "User ID", 420, [this] { OnClickUserId(); });
    layout::Text(row, "Place among all devices, 0 to 1:", 300);
    percentageInputField = &layout::Field(row, "percentage", 170);
    percentageInputField->onEndEdit.Add(this, &VantelTabController::SetCurrentValue);
    events = &layout::List(layout::Area(object(), "List", {4, 4}, {4, layout::kLine + 10}));
}

void VantelTabController::Enabled() {
    // VantelWrapper may have raised its event before this page was opened, so the page is filled
    // directly first; the subscription covers the case that it comes later.
    OnInitialized();
    VantelWrapper::OnInitialized().Add(this, &VantelTabController::OnInitialized);
}
void VantelTabController::Disabled() {
    VantelWrapper::OnInitialized().Remove(this);
}

void VantelTabController::OnInitialized() {
    layout::LabelOf(*userId).SetText(UserIdText());
    ShowPercentage();
    // The page can be enabled many times, but the list is filled once and not before the config is
    // there. Without eventsAdded each opening would append the same entries again.
    if (eventsAdded || !VantelWrapper::IsInitialized()) return;
    eventsAdded = true;
    const VantelConfig& config = VantelWrapper::Config();
    for (const auto* list : {&config.defaultEvents, &config.customEvents})
        for (const EventConfig& event : *list)
            LogEntry::Create(events->content->object(), TextOf(event), layout::kWhite);
}

void VantelTabController::OnClickUserId() {
    // The bare number, without the "User ID: " of the label.
    platform::Device::SetClipboard(std::to_string(VantelWrapper::UserID()));
    copied.Start(*this, ShowCopied());
}

engine::Routine VantelTabController::ShowCopied() {
    layout::LabelOf(*userId).SetText("User ID copied");
    co_await engine::RealSeconds(1);
    layout::LabelOf(*userId).SetText(UserIdText());
}

void VantelTabController::SetCurrentValue(std::string text) {
    VantelWrapper::SetUserEventsPercentage(MathUtils::ParseFloat(text));
    // Shows what was stored, not what was typed: SetUserEventsPercentage clamps, so 3 comes back
    // as 1.
    ShowPercentage();
}

void VantelTabController::ShowPercentage() {
    percentageInputField->SetTextSilently(NumberText(VantelWrapper::UserPercentage()).substr(0, kLongestPercentage));
}

}  // namespace services
