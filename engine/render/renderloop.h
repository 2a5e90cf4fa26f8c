#pragma once
// Knows everything that can be seen and brings it onto the screen once per frame.

#include <cstdint>
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/core/math.h"
#include "engine/render/drawlist.h"
#include "engine/render/render.h"

namespace engine {

class Camera;
class GameObject;
class Gpu;
class Renderer;
class SortingGroup;
class SortingLayer;
class SpriteMask;

// The order of drawing within a group: by layer, by order, and the farther from the camera the earlier. What is alike
// in all of them is drawn by age.
std::uint64_t SortKey(const SortingLayer& layer, int order, const Mat4& cameraToWorld, Vec3 pivot);

// But two groups that have just passed each other keep their order for a moment, unless one of them is clearly nearer:
// pets that walk side by side would flicker through each other.
bool KeepTheirOrder(const SortingGroup& group, std::uint64_t key, const SortingGroup& other, std::uint64_t otherKey);

class RenderLoop {
public:
    RenderLoop();
    ~RenderLoop();
    static RenderLoop& Get();
    static void Forget(const Texture& texture);

    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);
    void Add(SortingGroup& group);
    void Remove(SortingGroup& group);
    void Add(Camera& camera);
    void Remove(Camera& camera);
    std::span<Camera* const> Cameras();  // in the order of drawing

    void Start();
    void Stop();
    void RenderFrame();
    void RenderAlone(const Color& background, const std::function<void(DrawList&)>& draw);

    // Adds all that is in view, in the order of drawing; returns the index of the first batch.
    std::size_t Fill(DrawList& list, const Camera& camera);
    std::size_t FillScreenSpace(DrawList& list, Vec2 size);

    std::int64_t Frame() const { return frame; }
    RenderStatistics statistics;
    float scale = 1;           // of the picture; it is enlarged to fill the screen
    std::unique_ptr<Gpu> gpu;  // while running

private:
    struct View {
        Mat4 worldToClip{1}, toWorld{1};
        std::uint32_t layers = 0xffffffff;
        bool screenSpace = false;
        Vec2 pixels{0};  // width and height
    };
    struct Seen {
        Renderer* renderer;
        SpriteMask* mask;  // the same one, when it is a mask
        int group = -1;
    };
    struct Group {
        SortingGroup* component;
        int parent = -1;
        std::uint32_t first = 0, count = 0;  // its items in the sorted list
        bool inView = false;
    };
    // A renderer or a group within the group `parent` (-1: the whole view).
    struct Item {
        int parent;
        std::uint64_t key;  // layer and order, then distance
        std::int64_t age;
        const Seen* seen;  // null for a group
        int group;
        bool operator<(const Item& other) const;
    };
    struct Pass {
        const Camera* camera;  // null: screen space
        Rect area;
        Mat4 worldToClip;
        std::size_t firstBatch, firstSolid;
    };

    std::size_t Fill(DrawList& list, const View& view);
    void FindGroups();
    int GroupAt(const GameObject* object) const;
    void Collect(const View& view);
    void CollectGroup(const View& view, int group);
    void Sort();
    void KeepOrder();
    void DrawItems(DrawList& list, std::uint32_t first, std::uint32_t count);
    void FillPasses();
    void Submit();

    std::vector<Seen> renderers;
    std::vector<Group> groups;
    std::unordered_map<const GameObject*, int> groupOf;
    std::vector<Camera*> cameras;
    std::vector<Item> items;
    std::vector<Pass> passes;
    std::uint32_t outermostCount = 0;
    bool changed = true;  // groups or renderers came or went
    std::uint64_t treeVersion = 0;
    std::int64_t frame = 0;
    DrawList list;
};

}  // namespace engine
