#pragma once
// All that lies below an outermost canvas, as flat lists in drawing order. Made anew only when the tree has changed.

#include <cstdint>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Canvas;
class CanvasGroup;
class Component;
class DrawList;
class GameObject;
class Graphic;
class Outline;
class RectMask;
class Selectable;

class CanvasTree {
public:
    using Index = std::int16_t;
    static constexpr Index kNone = -1;

    struct Group {
        const CanvasGroup* group;
        Index parent;
        int size;     // graphics in it
        float alpha;  // with the groups around it
        bool interactable, blocksTouches;
        Index fading;  // the outermost half transparent group around it, or itself
    };
    struct Clip {
        const RectMask* mask;
        Index parent;
    };
    struct Item {
        Graphic* graphic;
        const Outline* outline;
        const Canvas* canvas;  // that draws it
        Index group, clip;
    };

    void Refresh(Canvas& root);  // if anything was added, removed, moved or switched
    void RunLayout();
    void RefreshStates();  // fading groups, disabled buttons

    void Draw(const Canvas& canvas, DrawList& list) const;
    // The front graphic of the canvas on the ray, and where it is met.
    const Graphic* Hit(const Canvas& canvas, const Ray& ray, Vec3& at) const;

    static void LayoutChanged();     // something that layout groups or fitters care for
    static bool TakeLayoutChange();  // was there any since the last call?

private:
    void Add(GameObject& object, const Canvas* canvas, Index group, Index clip);
    bool IsClipped(Index clip, Vec3 worldPoint) const;
    void SwitchFade(DrawList& list, Index from, Index to) const;
    void SwitchClip(DrawList& list, Index from, Index to) const;

    std::uint32_t version = 0;
    bool filled = false;
    std::vector<Item> items;
    std::vector<Group> groups;
    std::vector<Clip> clips;
    std::vector<std::pair<Selectable*, Index>> selectables;
    std::vector<Component*> layouts;  // groups and fitters, parents first
};

}  // namespace engine
