#include "services/debug/debugerrortext.h"

#include "engine/core/appstatic.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/outline.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/safearea.h"
#include "services/base/pexoverse.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr int kOverConsole = 2001;  // over the console
constexpr float kTextSize = 48, kHeight = 70, kAboveCommandLine = 50;

engine::AppStatic<engine::Ref<engine::Label>> notice;

engine::Label& Make(engine::GameObject& parent) {
    engine::GameObject& screen = layout::Screen("DebugErrorText", kOverConsole, &parent);
    engine::GameObject& safe = layout::Area(screen, "SafeArea");
    safe.Add<engine::SafeArea>();

    engine::Label& label = layout::Text(safe, " ", 1, kTextSize);
    auto& rect = engine::MakeRect(label.object());
    rect.SetAnchors({0, 0}, {1, 0});
    rect.SetPivot({0.5f, 0});
    rect.SetAnchoredPosition({0, kAboveCommandLine});
    rect.SetSizeDelta({0, kHeight});
    label.style.align = engine::TextAlign::Center;
    label.color = layout::kRed;
    label.takesTouches = true;
    label.object().Add<engine::Outline>().color = {0, 0, 0, 1};
    label.object().Add<engine::Button>().onClick.Add(DebugErrorText::Close);
    return label;
}

}  // namespace

void DebugErrorText::Show(const std::string& text) {
    Pexoverse* services = Pexoverse::Instance();
    if (!services || !DebugConsole::IsOpen()) return;
    if (!*notice) *notice = &Make(services->object());
    (*notice)->SetText("<b>" + text + "</b>");
    (*notice)->object().SetActive(true);
}

void DebugErrorText::Close() {
    if (*notice) (*notice)->object().SetActive(false);
}

}  // namespace services
