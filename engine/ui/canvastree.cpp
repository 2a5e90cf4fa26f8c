/*
 * Flattens the objects below an outermost canvas into lists, and draws, lays out and finds hits
 * from these instead of walking the objects again. Refresh rebuilds the lists when the tree
 * version has changed; RefreshStates then combines each group with those around it, which Draw and
 * Hit rely on. Groups and clips name their parent by index, and a parent stands before its
 * children. One flag, shared by all trees, tells that layout has to run.
 */
#include "engine/ui/canvastree.h"

#include <algorithm>

#include <glm/matrix.hpp>

#include "engine/core/appstatic.h"
#include "engine/core/guard.h"
#include "engine/render/drawlist.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/meetplane.h"
#include "engine/ui/outline.h"
#include "engine/ui/rectmask.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/selectable.h"

namespace engine {

namespace {

AppStatic<bool> layoutChanged;

// Padding x and y move the low corner, z and w only take from the size: 100 x 50 at 0, 0 with
// padding 10, 5, 20, 5 leaves 70 x 40 at 10, 5.
Rect Inner(const RectMask& mask) {
    Rect rect = RectOf(mask.object())->LocalRect();
    rect.x += mask.padding.x;
    rect.y += mask.padding.y;
    rect.width -= mask.padding.x + mask.padding.z;
    rect.height -= mask.padding.y + mask.padding.w;
    return rect;
}

}  // namespace

void CanvasTree::LayoutChanged() {
    *layoutChanged = true;
}
bool CanvasTree::TakeLayoutChange() {
    return std::exchange(*layoutChanged, false);
}

void CanvasTree::Refresh(Canvas& root) {
    // The first call needs `filled`, as the initial version 0 could equal that of the object.
    if (filled && version == root.object().TreeVersion()) return;
    items.clear(), groups.clear(), clips.clear(), selectables.clear(), layouts.clear();
    Add(root.object(), &root, kNone, kNone);
    // Read after Add, so that if MakeRect moved the version in there, the next call does not
    // rebuild for it.
    version = root.object().TreeVersion();
    filled = true;
    LayoutChanged();
    // Add enters groups with placeholder values; a search for hits right after this call already
    // needs the real ones.
    RefreshStates();
}

void CanvasTree::Add(GameObject& object, const Canvas* canvas, Index group, Index clip) {
    if (!object.IsActive()) return;
    Graphic* graphic = nullptr;
    const Outline* outline = nullptr;
    const RectMask* mask = nullptr;
    const std::size_t layoutsBefore = layouts.size(), selectablesBefore = selectables.size();
    for (std::size_t i = 0; i < object.Components().size(); ++i) {
        Component* component = object.Components()[i];
        if (!component->IsEnabled()) continue;
        if (auto* g = dynamic_cast<Graphic*>(component))
            graphic = g;
        else if (auto* o = dynamic_cast<Outline*>(component))
            outline = o;
        else if (auto* m = dynamic_cast<RectMask*>(component))
            mask = m;
        else if (auto* s = dynamic_cast<Selectable*>(component))
            selectables.push_back({s, kNone});
        else if (auto* c = dynamic_cast<Canvas*>(component))
            canvas = c->overrideSorting ? c : canvas;
        else if (auto* a = dynamic_cast<CanvasGroup*>(component)) {
            groups.push_back({a, group, 0, 1, true, true, kNone});
            group = static_cast<Index>(groups.size() - 1);
        } else if (dynamic_cast<LayoutGroup*>(component) || dynamic_cast<ContentSizeFitter*>(component)) {
            layouts.push_back(component);
        }
    }
    // Only now is the object's own group known, as it may come after the selectable among the
    // components.
    for (std::size_t i = selectablesBefore; i < selectables.size(); ++i) selectables[i].second = group;

    const bool needsRect = graphic || mask || layouts.size() > layoutsBefore;
    RectTransform* rect = needsRect ? &MakeRect(object) : RectOf(object);
    if (rect) {
        rect->Follow();
        const GameObject* parent = object.Parent();
        rect->affectsLayout = layouts.size() > layoutsBefore || (parent && parent->Get<LayoutGroup>());
    }
    if (graphic) {
        items.push_back({graphic, outline, canvas, group, clip});
        // Counts the graphic in all groups around it, since RefreshStates needs to know which ones
        // hold more than one.
        for (Index around = group; around != kNone; around = groups[around].parent) ++groups[around].size;
    }
    if (mask) {
        clips.push_back({mask, clip});
        // Set after the item was added: a mask clips the children, not the graphic on its own
        // object.
        clip = static_cast<Index>(clips.size() - 1);
    }
    for (GameObject* child : object.Children()) Add(*child, canvas, group, clip);
}

// Sizes may depend on each other in both directions (a text's height on the width that its list gives it, the list's
// height on the text): a second round settles that.
void CanvasTree::RunLayout() {
    // The limit ends sizes that never agree. The flag is taken after the last round as well, so
    // they do not start the layout again at the next update.
    for (int round = 0; round < 4; ++round) {
        for (Component* component : layouts) {
            Guard(*component, "layout", [&] {
                if (auto* group = dynamic_cast<LayoutGroup*>(component))
                    group->PlaceChildren();
                else
                    static_cast<ContentSizeFitter*>(component)->Fit();
            });
        }
        if (!TakeLayoutChange()) return;
    }
}

void CanvasTree::RefreshStates() {
    // Parents come first, so the outer group is already combined when an inner one multiplies by
    // it.
    for (Group& g : groups) {
        const CanvasGroup& own = *g.group;
        g.alpha = own.alpha, g.interactable = own.interactable, g.blocksTouches = own.blocksTouches;
        // A single graphic can simply be tinted; only several that may overlap need to be faded as
        // one picture.
        g.fading = own.alpha < 1 && g.size > 1 ? static_cast<Index>(&g - groups.data()) : kNone;
        if (own.ignoreParentGroups || g.parent == kNone) continue;
        const Group& outer = groups[g.parent];
        g.alpha *= outer.alpha;
        g.interactable &= outer.interactable;
        g.blocksTouches &= outer.blocksTouches;
        if (outer.fading != kNone) g.fading = outer.fading;
    }
    for (auto& [selectable, group] : selectables) selectable->ShowState(group == kNone || groups[group].interactable);
}

// What fades together is one picture: nothing of it shows through its other parts.
void CanvasTree::SwitchFade(DrawList& list, Index from, Index to) const {
    if (from == to) return;
    if (from != kNone) list.EndFade();
    if (to != kNone) list.BeginFade(groups[to].alpha);
}

// Goes by way of the nearest common parent. From clip 1 to clip 2, both inside 0, it removes 1 and
// adds 2 while 0 stays; kNone is below all indices and so ends the way out.
void CanvasTree::SwitchClip(DrawList& list, Index from, Index to) const {
    if (from == to) return;
    // Clips are numbered parents first: the higher one of two cannot contain the other.
    if (from > to) {
        list.Unclip();
        SwitchClip(list, clips[from].parent, to);
    } else {
        SwitchClip(list, from, clips[to].parent);
        const RectMask& mask = *clips[to].mask;
        list.Clip(mask.object().LocalToWorld(), Inner(mask));
    }
}

void CanvasTree::Draw(const Canvas& canvas, DrawList& list) const {
    Index clip = kNone, fade = kNone;
    for (const Item& item : items) {
        if (item.canvas != &canvas) continue;
        Graphic& graphic = *item.graphic;
        DrawState state;
        state.tint = graphic.color * graphic.stateColor;
        const Group* group = item.group == kNone ? nullptr : &groups[item.group];
        // Also keeps the division below from meeting a fading group with alpha 0, since everything
        // inside that has alpha 0 too.
        if (state.tint.a <= 0 || (group && group->alpha <= 0)) continue;
        const Index fading = group ? group->fading : kNone;
        // The fade applies the alpha of its group to the whole picture, so that share is taken out
        // here. A group of 0.5 inside a fading one of 0.5 has 0.25; its graphics get 0.25 / 0.5 =
        // 0.5.
        if (group) state.tint.a *= fading == kNone ? group->alpha : group->alpha / groups[fading].alpha;
        SwitchFade(list, fade, fading);
        fade = fading;
        state.gray = std::max(graphic.gray, graphic.stateGray);
        SwitchClip(list, clip, item.clip);
        clip = item.clip;
        const Outline* outline = item.outline;
        if (outline) {
            const Color color = outline->color.WithAlpha(outline->color.a * state.tint.a);
            list.BeginOutline(color, outline->width * graphic.object().WorldScale().x);
        }
        Guard(graphic, "Draw", [&] { graphic.Draw(list, state); });
        if (outline) list.EndOutline();
    }
    // Closes what is still open, as the next canvas starts again from no fade and no clip.
    SwitchFade(list, fade, kNone);
    SwitchClip(list, clip, kNone);
}

// The point must lie inside every mask around it, each tested in its own space because masks may
// be turned or scaled differently.
bool CanvasTree::IsClipped(Index clip, Vec3 worldPoint) const {
    for (; clip != kNone; clip = clips[clip].parent) {
        const RectMask& mask = *clips[clip].mask;
        if (!Inner(mask).Contains(mask.object().ToLocal(worldPoint))) return true;
    }
    return false;
}

// Goes backwards, as what is drawn last lies in front. Alpha is not asked here, so a graphic that
// Draw skips can still be met. A clipped one does not end the search; those behind it get their
// turn.
const Graphic* CanvasTree::Hit(const Canvas& canvas, const Ray& ray, Vec3& at) const {
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        const Graphic& graphic = *item->graphic;
        if (item->canvas != &canvas || !graphic.takesTouches) continue;
        if (item->group != kNone && !groups[item->group].blocksTouches) continue;
        Vec3 local;
        if (!MeetPlane(graphic.object(), ray, local)) continue;
        if (!graphic.Rectangle().LocalRect().Contains(local) || !graphic.IsHit(local)) continue;
        at = graphic.object().ToWorld(local);
        if (!IsClipped(item->clip, at)) return &graphic;
    }
    return nullptr;
}

}  // namespace engine
