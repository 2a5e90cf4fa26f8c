#include "services/debug/contentsdkdebugging.h"

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "services/base/saveddata.h"
#include "services/debug/contenttext.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

void ShowState(engine::Button& button, bool enabled) {
    layout::LabelOf(button).SetText(enabled ? "Enabled" : "Disabled");
    layout::SetBackground(button, enabled ? layout::kGreen : layout::kRed);
}

}  // namespace

void ContentSDKDebugging::Init() {
    scrollRect = &layout::List(layout::Area(object(), "List", {4, 4}, {4, 4}));
    for (const ServiceName service : SDKDebug::ActivatedServices()) InitDebugEntry(service);
    SDKDebug::OnServiceActivated().Add(this, &ContentSDKDebugging::InitDebugEntry);
}

void ContentSDKDebugging::InitDebugEntry(ServiceName service) {
    engine::GameObject& row = layout::Row(scrollRect->content->object());
    layout::Text(row, engine::ToString(service), 400);
    engine::Button& button = layout::Button(row, "", 170, {});
    button.onClick.Add(this, [this, service, &button] { Flip(service, button); });
    ShowState(button, SDKDebug::IsServiceInTestMode(service));
}

void ContentSDKDebugging::Flip(ServiceName service, engine::Button& button) {
    const bool enabled = !SDKDebug::IsServiceInTestMode(service);
    SavedData::SetInt(SDKDebug::SwitchKey(service), enabled ? 1 : 0);
    ShowState(button, enabled);
    const engine::GameObject& pages = engine::Existing(object().Parent());
    for (LogEntry* line : pages.GetAllInChildren<LogEntry>(true))
        if (line->filter == service) line->object().SetActive(enabled);
}

}  // namespace services
