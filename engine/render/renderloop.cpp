/*
 * Turns the registered renderers, groups and cameras into one DrawList per frame and hands that to
 * the Gpu. For each view, Fill finds the groups, collects what is in view, sorts it and lets the
 * renderers draw in that order. RenderFrame fills one pass per camera and a last one for screen
 * space, then Submit uploads the whole list and draws it pass by pass. Items point into the list
 * of renderers and hold indexes into the groups, so neither may change while a view is being
 * filled.
 */
#include "engine/render/renderloop.h"

#include <algorithm>
#include <ctime>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/appstatic.h"
#include "engine/core/guard.h"
#include "engine/core/input.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderer.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/spritemask.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

AppStatic<RenderLoop> loop;

// A box is out of view only when all eight corners lie beyond the same plane. One that encloses
// the whole view therefore stays in, and so may one just past a corner of the view, which costs
// only time. Comparing with w instead of dividing by it also works for corners behind the camera.
bool InView(const Mat4& worldToClip, const Bounds& box) {
    int outside[6] = {};
    for (int corner = 0; corner < 8; ++corner) {
        const Vec4 p = worldToClip * Vec4(corner & 1 ? box.max.x : box.min.x, corner & 2 ? box.max.y : box.min.y,
                                          corner & 4 ? box.max.z : box.min.z, 1);
        outside[0] += p.x<-p.w, outside[1] += p.x> p.w;
        outside[2] += p.y<-p.w, outside[3] += p.y> p.w;
        outside[4] += p.z<-p.w, outside[5] += p.z> p.w;
    }
    return std::none_of(std::begin(outside), std::end(outside), [](int count) { return count == 8; });
}

// That this thread has used: other programs and the threads of a software renderer do not count.
double ProcessorMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// For a size of 800 x 600, pixel (0, 0) goes to (-1, -1) and (400, 300) to (0, 0). Scaling z by 0
// puts everything at the same depth, so z can't push anything out of the view.
Mat4 PixelsToClip(Vec2 size) {
    return glm::translate(Mat4(1), Vec3(-1, -1, 0)) * glm::scale(Mat4(1), Vec3(2 / size.x, 2 / size.y, 0));
}

}  // namespace

// Depths that differ by less than a two-thousandth of a unit count as equal, so that things in one plane keep their
// order whatever the rounding.
std::uint64_t SortKey(const SortingLayer& layer, int order, const Mat4& toWorld, Vec3 pivot) {
    // Grows with the distance in front of the camera. Doubles keep the small differences that
    // floats would lose far from the origin.
    const double depth = glm::dot(glm::dvec3(toWorld[2]), glm::dvec3(pivot) - glm::dvec3(toWorld[3]));
    // The cast truncates, so the half added or taken away rounds to the nearest step: a depth of
    // 1.5 gives 3072 steps. The clamp keeps 0x7fffffff - steps between 147483647 and 4147483647,
    // which fits into 32 bits without wrapping.
    const auto steps = static_cast<std::int64_t>(std::clamp(depth * 2048, -2e9, 2e9) + (depth < 0 ? -0.5 : 0.5));
    // Layer and order fill the upper half and so outweigh any distance. Subtracting the steps
    // makes the farther thing the smaller key, which is drawn earlier.
    return static_cast<std::uint64_t>(layer.Place(order)) << 32 | static_cast<std::uint32_t>(0x7fffffff - steps);
}

// Holds only for two groups last drawn in the same frame. If the later passing was in frame 200,
// they keep their order while that last frame is at most 229. The keys must differ by less than
// 100 steps, about 0.05 units; a different layer or order alone makes the difference far larger,
// so it is obeyed at once.
bool KeepTheirOrder(const SortingGroup& group, std::uint64_t key, const SortingGroup& other, std::uint64_t otherKey) {
    constexpr std::uint64_t kClearlyNearer = 100;  // two-thousandths of a unit
    constexpr std::int64_t kMoment = 30;           // frames
    const std::int64_t frame = group.drawn >> 32;
    return frame == other.drawn >> 32 && frame < std::max(group.passed, other.passed) + kMoment &&
           std::max(key, otherKey) - std::min(key, otherKey) < kClearlyNearer;
}

// Comparing the parent first puts the outermost items (-1) at the front and the items of each
// group side by side, which Sort relies on.
bool RenderLoop::Item::operator<(const Item& other) const {
    if (parent != other.parent) return parent < other.parent;
    if (key != other.key) return key < other.key;
    return age < other.age;
}

// Defined here, where Gpu is a complete type: the unique_ptr in the class could not delete it
// otherwise.
RenderLoop::RenderLoop() = default;
RenderLoop::~RenderLoop() = default;
RenderLoop& RenderLoop::Get() {
    return *loop;
}

void RenderLoop::Forget(const Texture& texture) {
    if (loop->gpu) loop->gpu->Forget(texture);
}

void RenderLoop::Start() {
    gpu = std::make_unique<Gpu>(Vec2(Screen::Width(), Screen::Height()));
    World::OnSceneLoaded().Add([](const std::string&) {
        // Looks for the gpu at each load, since there is none after Stop.
        if (loop->gpu) loop->gpu->textures.ForgetPages();
    });
}
void RenderLoop::Stop() {
    gpu.reset();
}

// --- what there is ---------------------------------------------------------------------------------------------------

void RenderLoop::Add(Renderer& renderer) {
    // The cast is done once here, so that drawing need not repeat it for each item; it gives null
    // for what is no mask.
    renderers.push_back({&renderer, dynamic_cast<SpriteMask*>(&renderer)});
    changed = true;
}
void RenderLoop::Remove(Renderer& renderer) {
    // Leaves `changed` alone: the group indexes of the remaining renderers stay right.
    std::erase_if(renderers, [&](const Seen& seen) { return seen.renderer == &renderer; });
}

void RenderLoop::Add(SortingGroup& group) {
    groups.push_back({&group});
    changed = true;
}
void RenderLoop::Remove(SortingGroup& group) {
    std::erase_if(groups, [&](const Group& other) { return other.component == &group; });
    // The groups behind the erased one have moved up, so all stored indexes must be found anew
    // before the next use.
    changed = true;
}

void RenderLoop::Add(Camera& camera) {
    cameras.push_back(&camera);
}
void RenderLoop::Remove(Camera& camera) {
    std::erase(cameras, &camera);
}

// Sorts in place by insertion; cameras of equal order stay in the order in which they were added.
std::span<Camera* const> RenderLoop::Cameras() {
    // They are few and nearly always in order already.
    for (std::size_t i = 1; i < cameras.size(); ++i)
        for (std::size_t j = i; j > 0 && cameras[j]->order < cameras[j - 1]->order; --j)
            std::swap(cameras[j], cameras[j - 1]);
    return cameras;
}

// The nearest registered group, beginning with the object itself, or -1.
int RenderLoop::GroupAt(const GameObject* object) const {
    for (; object; object = object->Parent())
        if (const auto found = groupOf.find(object); found != groupOf.end()) return found->second;
    return -1;
}

void RenderLoop::FindGroups() {
    std::uint64_t version = 0;
    for (const GameObject* root : World::Roots()) version += root->TreeVersion();
    // Walking up from every renderer is costly, so it is done only after something came or went or
    // the sum of the tree versions changed.
    if (!changed && version == treeVersion) return;
    changed = false;
    treeVersion = version;
    groupOf.clear();
    // The map must be complete before the lookups below use it.
    for (std::size_t i = 0; i < groups.size(); ++i) groupOf[&groups[i].component->object()] = static_cast<int>(i);
    // Starts at the parent, or each group would find itself and CollectGroup could not climb
    // further.
    for (Group& group : groups) group.parent = GroupAt(group.component->object().Parent());
    for (Seen& seen : renderers)
        seen.group = groups.empty() || !seen.renderer->standsInGroups ? -1 : GroupAt(&seen.renderer->object());
}

// --- one view --------------------------------------------------------------------------------------------------------

void RenderLoop::CollectGroup(const View& view, int group) {
    // Climbs from a visible renderer's group to the outermost one, so groups with nothing in view
    // add no item. A group already marked ends the climb, because its ancestors were added along
    // with it.
    while (group >= 0) {
        Group& above = groups[static_cast<std::size_t>(group)];
        if (above.inView) return;
        above.inView = true;
        const SortingGroup& component = *above.component;
        items.push_back(
            {above.parent,
             SortKey(component.sortingLayer, component.sortingOrder, view.toWorld, component.object().Position()),
             component.StepKey(), nullptr, group});
        group = above.parent;
    }
}

void RenderLoop::Collect(const View& view) {
    items.clear();
    // These belong to one view; left over from the camera before, they would hide groups and give
    // wrong ranges.
    for (Group& group : groups) group.inView = false, group.count = 0;
    for (const Seen& seen : renderers) {
        Renderer& renderer = *seen.renderer;
        const GameObject& object = renderer.object();
        // The layer's bit decides: layer 3 passes a mask of 8, since 8 >> 3 & 1 is 1.
        if (renderer.screenSpace != view.screenSpace || !(view.layers >> object.layer & 1)) continue;
        Bounds bounds;
        if (renderer.WorldBounds(bounds) && !InView(view.worldToClip, bounds)) continue;
        // Read by Renderer::IsVisible; one view that includes the renderer is enough.
        renderer.seenInFrame = frame;
        items.push_back({seen.group,
                         SortKey(renderer.sortingLayer, renderer.sortingOrder, view.toWorld, object.Position()),
                         renderer.StepKey(), &seen, -1});
        CollectGroup(view, seen.group);
    }
}

void RenderLoop::Sort() {
    std::sort(items.begin(), items.end());
    // Must come before the ranges are noted, though it moves only outermost items and so leaves
    // those within groups in place.
    KeepOrder();
    outermostCount = 0;
    for (std::uint32_t i = 0; i < items.size(); ++i) {
        const int parent = items[i].parent;
        if (parent < 0) {
            ++outermostCount;
            continue;
        }
        Group& group = groups[static_cast<std::size_t>(parent)];
        // The first item met fixes where the group's range starts. With the parents -1, -1, 0, 0,
        // 1, two items are outermost, group 0 has first 2 and count 2, and group 1 has first 4 and
        // count 1.
        if (!group.count++) group.first = i;
    }
}

// Goes over the outermost items, which the sort has put back to front, and moves a group back
// behind its neighbour if it was drawn earlier last time and KeepTheirOrder still holds. Only
// neighbouring groups are compared; a lone renderer between them ends the search.
void RenderLoop::KeepOrder() {
    const auto group = [&](const Item& item) {
        return item.group < 0 ? nullptr : groups[static_cast<std::size_t>(item.group)].component;
    };
    for (std::size_t i = 1; i < items.size() && items[i].parent < 0; ++i)
        for (std::size_t j = i; j > 0; --j) {
            SortingGroup *nearer = group(items[j]), *farther = group(items[j - 1]);
            if (!nearer || !farther || nearer->drawn >= farther->drawn) break;
            if (!KeepTheirOrder(*nearer, items[j].key, *farther, items[j - 1].key)) {
                // The new order stands, and noting the frame starts the time in which the two may
                // not change places again.
                nearer->passed = farther->passed = frame;
                break;
            }
            std::swap(items[j - 1], items[j]);
        }
    // Written only after the loop above has read the old values. Frame 5, place 3 becomes 5 * 2^32
    // + 3, so comparing two values compares frames first, then places.
    for (std::size_t i = 0; i < items.size() && items[i].parent < 0; ++i)
        if (SortingGroup* drawn = group(items[i])) drawn->drawn = frame << 32 | static_cast<std::int64_t>(i);
}

void RenderLoop::DrawItems(DrawList& out, std::uint32_t first, std::uint32_t count) {
    const std::span<const Item> own(items.data() + first, count);
    // Turns each mask of this range on or off for the layer and order of the item that comes next;
    // `end` turns all of them off.
    const auto switchMasks = [&](std::uint32_t place, bool end) {
        for (const Item& item : own)
            if (item.seen && item.seen->mask) item.seen->mask->Switch(out, !end && item.seen->mask->Covers(place));
    };
    // Without masks in the range, the switching before each item is saved.
    const bool masked =
        std::any_of(own.begin(), own.end(), [](const Item& item) { return item.seen && item.seen->mask; });
    for (const Item& item : own) {
        if (item.seen && item.seen->mask) continue;
        // The upper half of the key is the place from layer and order that SortKey put there.
        if (masked) switchMasks(static_cast<std::uint32_t>(item.key >> 32), false);
        if (item.seen) {
            Guard(*item.seen->renderer, "Draw", [&] { item.seen->renderer->Draw(out); });
        } else {
            const Group& group = groups[static_cast<std::size_t>(item.group)];
            // A group draws its whole range here before the next item follows, so nothing from
            // outside comes between its parts.
            DrawItems(out, group.first, group.count);
        }
    }
    // Otherwise these masks would go on acting on what is drawn after the group.
    if (masked) switchMasks(0, true);
}

std::size_t RenderLoop::Fill(DrawList& out, const View& view) {
    // Must precede Collect, which reads the group indexes set here.
    FindGroups();
    const std::size_t firstBatch = out.BeginView(view.worldToClip, view.toWorld, view.pixels);
    Collect(view);
    Sort();
    DrawItems(out, 0, outermostCount);
    return firstBatch;
}

std::size_t RenderLoop::Fill(DrawList& out, const Camera& camera) {
    return Fill(out, {camera.WorldToClip(),
                      camera.ToWorld(),
                      camera.cullingMask,
                      false,
                      {camera.PixelRect().width, camera.PixelRect().height}});
}

std::size_t RenderLoop::FillScreenSpace(DrawList& out, Vec2 size) {
    // All layer bits are set, so no layer is left out, and with the identity as camera the
    // distance is simply z.
    return Fill(out, {PixelsToClip(size), Mat4(1), 0xffffffff, true, size});
}

// --- one frame -------------------------------------------------------------------------------------------------------

void RenderLoop::FillPasses() {
    const Vec2 size(Screen::Width(), Screen::Height());
    // Cleared once for all passes: they share the list, and each remembers where its part begins.
    list.Clear(&gpu->textures);
    passes.clear();
    for (const Camera* camera : Cameras()) {
        // Read before Fill adds the pass's own solids.
        const std::size_t firstSolid = list.Solids().size();
        passes.push_back({camera, camera->PixelRect(), camera->WorldToClip(), Fill(list, *camera), firstSolid});
    }
    const std::size_t firstSolid = list.Solids().size();
    // Comes last, so that it lies over what the cameras have drawn.
    passes.push_back({nullptr, {0, 0, size.x, size.y}, PixelsToClip(size), FillScreenSpace(list, size), firstSolid});
}

void RenderLoop::RenderFrame() {
    if (!gpu) return;
    const double start = ProcessorMilliseconds();
    // Counted once, outside the loop below: filling again still belongs to the same frame.
    ++frame;
    // As long as BringMissing reports true, the list is thrown away and built again, so renderers
    // may be asked to draw more than once per frame.
    do FillPasses();
    while (gpu->textures.BringMissing());
    const double filled = ProcessorMilliseconds();
    Submit();
    statistics.drawCalls = static_cast<int>(list.Batches().size());
    statistics.triangles = static_cast<int>(list.Indices().size() / 3);
    // Six indices, two triangles, make one solid.
    statistics.solids = static_cast<int>(list.Solids().size() / 6);
    statistics.renderers = static_cast<int>(renderers.size());
    statistics.fillMilliseconds = filled - start;
    statistics.submitMilliseconds = ProcessorMilliseconds() - filled;
    statistics.textureBytes = gpu->textures.Bytes();
}

// Goes around the scene's renderers and leaves the frame number and the statistics as they are.
void RenderLoop::RenderAlone(const Color& background, const std::function<void(DrawList&)>& draw) {
    if (!gpu) return;
    const Vec2 size(Screen::Width(), Screen::Height());
    do {
        list.Clear(&gpu->textures);
        list.BeginView(PixelsToClip(size), Mat4(1), size);
        draw(list);
    } while (gpu->textures.BringMissing());
    gpu->Upload(list.Vertices(), list.Indices(), list.Solids());
    // Always at full size, whatever `scale` says.
    gpu->BeginPicture(size, 1);
    gpu->BeginView(nullptr, {0, 0, size.x, size.y}, PixelsToClip(size), &background);
    for (const GpuBatch& batch : list.Batches()) gpu->Draw(batch);
    gpu->EndViews();
}

void RenderLoop::Submit() {
    const std::span<const GpuBatch> batches = list.Batches();
    // The solids' indices follow the ordinary ones in the upload: after 900 of those, a pass whose
    // firstSolid is 12 starts at 912.
    const std::size_t solidsStart = list.Indices().size();
    gpu->Upload(list.Vertices(), list.Indices(), list.Solids());
    gpu->BeginPicture({Screen::Width(), Screen::Height()}, scale);
    for (std::size_t i = 0; i < passes.size(); ++i) {
        const Pass& pass = passes[i];
        // A pass ends where the next begins, and the last one at the end of the list.
        const std::size_t end = i + 1 < passes.size() ? passes[i + 1].firstSolid : list.Solids().size();
        // Skips passes without solids and cameras that draw into a target of their own; the solids
        // of all others are drawn before any view begins.
        if (end == pass.firstSolid || (pass.camera && pass.camera->target)) continue;
        gpu->DrawSolids(pass.area, pass.worldToClip, static_cast<std::uint32_t>(solidsStart + pass.firstSolid),
                        static_cast<std::uint32_t>(end - pass.firstSolid));
    }
    for (std::size_t i = 0; i < passes.size(); ++i) {
        const Pass& pass = passes[i];
        const Camera* camera = pass.camera;
        // No target means the screen, and no background means that what is already there stays, as
        // for the pass in screen space.
        gpu->BeginView(camera ? camera->target.Get() : nullptr, pass.area, pass.worldToClip,
                       camera && camera->clears ? &camera->background : nullptr);
        const std::size_t end = i + 1 < passes.size() ? passes[i + 1].firstBatch : batches.size();
        for (std::size_t batch = pass.firstBatch; batch < end; ++batch) gpu->Draw(batches[batch]);
    }
    gpu->EndViews();
}

}  // namespace engine
