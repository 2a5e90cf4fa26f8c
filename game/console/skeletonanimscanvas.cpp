/*
 * Lists the scene's skeleton animations in a picker and shows the tracks that the chosen one is
 * playing. Enabled gathers the list, a change of depth gathers it anew with longer or shorter
 * paths, and Update reads the chosen skeleton's state in each frame. The picker's texts and the
 * skeletons must stay in the same order, because the picker's index is used for both.
 */
#include "game/console/skeletonanimscanvas.h"

#include <algorithm>
#include <cstdio>

#include "engine/core/world.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/skeletongraphic.h"
#include "game/console/toolpanel.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

constexpr int kSmallestDepth = 2;

std::string Describe(const engine::TrackEntry& entry) {
    const float end = entry.AnimationEnd();
    char numbers[64];
    // The share of the animation that has played: 0.5 s of 2 s gives 25%. An animation without
    // length shows 0 and is not divided by.
    std::snprintf(numbers, sizeof numbers, "%2d  %3.0f%%  %s  %.3f  ", entry.Track(),
                  end > 0 ? entry.AnimationTime() / end * 100 : 0, entry.IsLooping() ? "+" : "  ", entry.Weight());
    return numbers + entry.AnimationName();
}

}  // namespace

void SkeletonAnimsCanvas::Created() {
    engine::GameObject& panel = MakeToolPanel(object(), kAnimationTool);
    engine::GameObject& choice = layout::Row(panel);
    dropdownList = &layout::Picker(choice, {}, 360);
    dropdownList->onValueChanged.Add(this, &SkeletonAnimsCanvas::SelectSkeletonObject);
    layout::Button(choice, "-", 40, [this] { ChangeDepth(-1); });
    currentDepth = &layout::Text(choice, "2", 30);
    layout::Button(choice, "+", 40, [this] { ChangeDepth(1); });
    for (auto& row : rows) row = &layout::Paragraph(panel, "");
    Clear();
}

void SkeletonAnimsCanvas::Enabled() {
    LoadSkeletons();
}

void SkeletonAnimsCanvas::Disabled() {
    Clear();
}

void SkeletonAnimsCanvas::Clear() {
    selected = nullptr;
    for (const auto& row : rows) row->object().SetActive(false);
}

// Those of the world first, then those on canvases.
void SkeletonAnimsCanvas::LoadSkeletons() {
    skeletons.clear();
    for (engine::SkeletonAnimation* skeleton : engine::World::FindAll<engine::SkeletonAnimation>())
        skeletons.push_back(skeleton);
    // Stable, so that both groups keep the order in which they were found.
    std::ranges::stable_partition(
        skeletons, [](const auto& skeleton) { return !skeleton->template Get<engine::SkeletonGraphic>(); });
    std::vector<std::string> names;
    for (const auto& skeleton : skeletons) names.push_back(PathOf(skeleton->object()));
    dropdownList->SetOptions(std::move(names));
    // Chosen by hand, since the selection must follow the new list even where the picker's index
    // stays the same.
    SelectSkeletonObject(dropdownList->Value());
}

void SkeletonAnimsCanvas::SelectSkeletonObject(int index) {
    // An empty list has no entry 0, for which at would throw.
    selected = skeletons.empty() ? nullptr : skeletons.at(static_cast<std::size_t>(index));
}

std::string SkeletonAnimsCanvas::PathOf(const engine::GameObject& object) const {
    std::string path;
    // Goes from the object upwards, so its own name comes first. With a depth of 2 an arm under a
    // cat gives the arm, then the cat, and whatever is above is left out.
    int depth = 0;
    for (const engine::GameObject* at = &object; at && depth < maxDepth; at = at->Parent(), ++depth)
        path += at->name + "<b>\\</b>";
    return path;
}

void SkeletonAnimsCanvas::ChangeDepth(int by) {
    // The depth stops at 2: from there a press on minus gives 1, which is raised to 2 again.
    maxDepth = std::max(kSmallestDepth, maxDepth + by);
    currentDepth->SetNumber(maxDepth);
    LoadSkeletons();
}

void SkeletonAnimsCanvas::Update() {
    // With nothing chosen, the rows of an earlier skeleton must not stay in view.
    if (!selected) return Clear();
    std::size_t row = 0;
    for (const engine::EntryRef& entry : selected->State().Entries())
        if (entry && row < rows.size()) rows[row++]->SetText(Describe(*entry));
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->object().SetActive(i < row);
}

}  // namespace game
