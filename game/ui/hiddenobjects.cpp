#include "game/ui/hiddenobjects.h"

#include <utility>

#include "engine/core/gameobject.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/recttransform.h"
#include "game/ui/calmfingers.h"

namespace game {

namespace {

engine::Routine LetTouchesThrough(std::vector<engine::Ref<engine::CanvasGroup>> buttons) {
    for (const auto& group : buttons) group->blocksTouches = false;
    co_await CalmFingers();
    for (const auto& group : buttons)
        if (group) group->blocksTouches = true;
}

}  // namespace

void HiddenObjects::Hide(const std::vector<engine::Ref<engine::GameObject>>& parts) {
    for (const auto& part : parts) {
        if (!part || !part->IsActive()) continue;
        part->SetActive(false);
        hidden.push_back(part);
    }
}

void HiddenObjects::Restore(engine::Component& owner) {
    std::vector<engine::Ref<engine::CanvasGroup>> buttons;
    for (const auto& part : std::exchange(hidden, {})) {
        if (!part) continue;
        part->SetActive(true);
        if (!engine::RectOf(*part)) continue;
        auto* group = part->Get<engine::CanvasGroup>();
        buttons.emplace_back(group ? group : &part->Add<engine::CanvasGroup>());
    }
    owner.Start(LetTouchesThrough(std::move(buttons)));
}

}  // namespace game
