/*
 * Makes a flat walking mesh out of areas and answers questions for the nearest point and for
 * paths. Build collects the outlines that apply to its agent type, GridOf marks their cells, and
 * BuildTile lets Recast turn the cells into polygons for a single Detour tile. Sample and FindPath
 * search that tile at the height of the floor and find nothing while there is none. NavMeshes::For
 * ties this together: it builds an outdated mesh before handing it out.
 */
#include "engine/navigation/navmesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "engine/navigation/navsurface.h"

namespace engine {

namespace {

constexpr int kCornersPerPolygon = 6;
constexpr int kMaxPath = 256;
constexpr float kSamePoint = 0.0001f;
// With cells of 0.1, a floor of about 200 by 200 units reaches this.
constexpr float kMostCells = 4e6f;  // a misplaced corner must not take all memory

using Outline = std::vector<Vec2>;

// Cells lie row after row along z, columns along x. A width of 0 means that there is no grid.
struct Grid {
    Vec2 low{0};
    float cell = 0;
    int width = 0, depth = 0;
    std::vector<char> walkable;

    // Sets every cell whose middle lies inside the outline.
    void Fill(const Outline& outline, char value) {
        // Cuts the outline with the middle line of each row; between the first and second crossing
        // is inside, between the second and third outside, and so on.
        std::vector<float> crossings;
        for (int row = 0; row < depth; ++row) {
            const float z = low.y + (static_cast<float>(row) + 0.5f) * cell;
            crossings.clear();
            for (std::size_t i = 0; i < outline.size(); ++i) {
                const Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
                // Counting one end as above and the other as not makes a corner on the line count
                // once, and skips level edges, which would divide by 0.
                if ((a.y > z) != (b.y > z)) crossings.push_back(a.x + (b.x - a.x) * (z - a.y) / (b.y - a.y));
            }
            std::sort(crossings.begin(), crossings.end());
            for (std::size_t i = 0; i + 1 < crossings.size(); i += 2) {
                // From 0.14 to 0.3 with cells of 0.1 from 0, this gives columns 1 and 2, whose
                // middles are 0.15 and 0.25. The limits are needed as a cut may reach beyond the
                // floors.
                const int from = std::max(0, Column(crossings[i]));
                const int to = std::min(width, Column(crossings[i + 1]));
                for (int column = from; column < to; ++column)
                    walkable[static_cast<std::size_t>(row * width + column)] = value;
            }
        }
    }

private:
    // The first column whose middle lies at or behind x.
    int Column(float x) const { return static_cast<int>(std::ceil((x - low.x) / cell - 0.5f)); }
};

Grid GridOf(const std::vector<std::pair<Outline, bool>>& shapes, float cell) {
    Grid grid;
    grid.cell = cell;
    // Cuts do not widen the bounds. Without any floor, low stays above high and the grid stays
    // empty.
    Vec2 low(INFINITY), high(-INFINITY);
    for (const auto& [outline, cut] : shapes)
        for (Vec2 corner : outline)
            if (!cut) low = glm::min(low, corner), high = glm::max(high, corner);
    const Vec2 size = (high - low) / cell;
    // Written as "not less" so that a size that is no number is turned down too.
    if (low.x > high.x || !(std::max(size.x, 1.0f) * std::max(size.y, 1.0f) < kMostCells)) return grid;
    grid.low = low;
    // Rounded to whole cells, but at least one, so a very narrow floor still has a grid.
    grid.width = std::max(1, static_cast<int>(std::lround(size.x)));
    grid.depth = std::max(1, static_cast<int>(std::lround(size.y)));
    grid.walkable.resize(static_cast<std::size_t>(grid.width * grid.depth));
    for (const auto& [outline, cut] : shapes)
        if (!cut) grid.Fill(outline, 1);
    for (const auto& [outline, cut] : shapes)
        if (cut) grid.Fill(outline, 0);
    return grid;
}

// Frees a Recast object at the end of the scope, early returns included. It must not be copied, or
// the same object would be freed twice.
template <class T, void (*Free)(T*)>
struct Freed {
    T* value;
    ~Freed() { Free(value); }
    T* operator->() const { return value; }
    T& operator*() const { return *value; }
};

// The outlines of the grid's cells as polygons; empty data when nothing is walkable.
std::pair<unsigned char*, int> BuildTile(const Grid& grid, float floor) {
    rcContext context(false);
    const float low[3] = {grid.low.x, floor, grid.low.y};
    const float high[3] = {grid.low.x + static_cast<float>(grid.width) * grid.cell, floor + 1,
                           grid.low.y + static_cast<float>(grid.depth) * grid.cell};
    Freed<rcHeightfield, rcFreeHeightField> field{rcAllocHeightfield()};
    rcCreateHeightfield(&context, *field, grid.width, grid.depth, low, high, grid.cell, 0.1f);
    for (int row = 0; row < grid.depth; ++row)
        for (int column = 0; column < grid.width; ++column)
            if (grid.walkable[static_cast<std::size_t>(row * grid.width + column)])
                rcAddSpan(&context, *field, column, row, 0, 1, RC_WALKABLE_AREA, 1);

    Freed<rcCompactHeightfield, rcFreeCompactHeightfield> compact{rcAllocCompactHeightfield()};
    Freed<rcContourSet, rcFreeContourSet> contours{rcAllocContourSet()};
    Freed<rcPolyMesh, rcFreePolyMesh> polygons{rcAllocPolyMesh()};
    // The zeros keep even the smallest region and leave long edges whole. Nothing is shrunk by an
    // agent's radius here, and the simplified borders may stray by up to one cell.
    if (!rcBuildCompactHeightfield(&context, 2, 1, *field, *compact) || !rcBuildDistanceField(&context, *compact) ||
        !rcBuildRegions(&context, *compact, 0, 0, 0) || !rcBuildContours(&context, *compact, 1.0f, 0, *contours) ||
        !rcBuildPolyMesh(&context, *contours, kCornersPerPolygon, *polygons) || !polygons->npolys)
        return {nullptr, 0};
    // The tops of the spans lie one height step of 0.1 above the floor; at 0 the polygons lie on
    // it.
    for (int i = 0; i < polygons->nverts; ++i) polygons->verts[i * 3 + 1] = 0;
    // The default filter passes over polygons without a flag.
    for (int i = 0; i < polygons->npolys; ++i) polygons->flags[i] = 1;

    dtNavMeshCreateParams params{};
    params.verts = polygons->verts;
    params.vertCount = polygons->nverts;
    params.polys = polygons->polys;
    params.polyAreas = polygons->areas;
    params.polyFlags = polygons->flags;
    params.polyCount = polygons->npolys;
    params.nvp = polygons->nvp;
    params.walkableHeight = 1;
    params.walkableClimb = 0.1f;
    std::copy_n(low, 3, params.bmin);
    std::copy_n(high, 3, params.bmax);
    // Vertices are counted in cells from the low corner, so both cell sizes must match those of
    // the heightfield.
    params.cs = grid.cell;
    params.ch = 0.1f;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return {nullptr, 0};
    return {data, size};
}

// Lets a Vec3 go where Detour wants three floats; as a temporary it lasts until the call is over.
struct Point {
    float xyz[3];
    explicit Point(Vec3 p) : xyz{p.x, p.y, p.z} {}
    operator const float*() const { return xyz; }
};

const dtQueryFilter& AnyArea() {
    static const dtQueryFilter filter;
    return filter;
}

}  // namespace

void NavMesh::Deleter::operator()(dtNavMesh* m) const {
    dtFreeNavMesh(m);
}
void NavMesh::Deleter::operator()(dtNavMeshQuery* q) const {
    dtFreeNavMeshQuery(q);
}

NavMesh::NavMesh(NavSurface& s) : surface(s) {}
NavMesh::~NavMesh() = default;

int NavMesh::AgentType() const {
    return surface.agentType;
}

void NavMesh::Build(std::span<NavArea* const> areas) {
    // Set before anything can fail, so a failed build is not tried again at each question but when
    // the surface asks for it.
    outdated = false;
    // The query points into the mesh and so goes first.
    query.reset();
    mesh.reset();
    floor = surface.object().Position().y;
    std::vector<std::pair<Outline, bool>> shapes;
    for (const NavArea* area : areas) {
        const auto& types = area->agentTypes;
        if (types.empty() || std::find(types.begin(), types.end(), AgentType()) != types.end())
            shapes.emplace_back(area->WorldOutline(), area->cut);
    }
    const Grid grid = GridOf(shapes, surface.cellSize);
    const auto [data, size] = grid.width ? BuildTile(grid, floor) : std::pair<unsigned char*, int>{};
    if (!data)
        return LogWarning(Format("{}: no walkable floor for agent type {}", surface.object().Path(), AgentType()));
    mesh.reset(dtAllocNavMesh());
    // With this flag the mesh owns the data and frees it. When init fails, the data is still ours
    // to free.
    if (dtStatusFailed(mesh->init(data, size, DT_TILE_FREE_DATA))) {
        dtFree(data);
        mesh.reset();
        return LogError(surface.object().Path() + ": the navigation mesh could not be built");
    }
    query.reset(dtAllocNavMeshQuery());
    query->init(mesh.get(), 2048);
}

std::optional<Vec3> NavMesh::Sample(Vec3 point, float maxDistance) const {
    if (!query) return std::nullopt;
    // The box is searched from the floor, so its corners reach farther than asked. The distance in
    // space decides below: a point 3 above the floor and 4 aside from the mesh is 5 away.
    const float reach[3] = {maxDistance, std::abs(point.y - floor) + 1, maxDistance};
    dtPolyRef polygon = 0;
    float nearest[3];
    query->findNearestPoly(Point({point.x, floor, point.z}), reach, &AnyArea(), &polygon, nearest);
    if (!polygon) return std::nullopt;
    Vec3 found(nearest[0], floor, nearest[2]);
    // Takes out the rounding of the search, so a point on the mesh keeps its exact x and z.
    if (std::abs(found.x - point.x) < kSamePoint && std::abs(found.z - point.z) < kSamePoint)
        found = {point.x, floor, point.z};
    if (Distance(found, point) > maxDistance) return std::nullopt;
    return found;
}

NavPath NavMesh::FindPath(Vec3 from, Vec3 to) const {
    NavPath path;
    if (!query) return path;
    const float reach[3] = {100, 1, 100};
    dtPolyRef first = 0, last = 0, polygons[kMaxPath];
    float start[3], end[3];
    query->findNearestPoly(Point({from.x, floor, from.z}), reach, &AnyArea(), &first, start);
    query->findNearestPoly(Point({to.x, floor, to.z}), reach, &AnyArea(), &last, end);
    if (!first || !last) return path;
    int count = 0;
    // The search goes from polygon to polygon and may miss the straight way.
    float blockedAt = 0, normal[3];
    query->raycast(first, start, end, &AnyArea(), &blockedAt, normal, polygons, &count, kMaxPath);
    // A ray that meets no wall gives a value far above 1, while 0.5 means a wall halfway. The full
    // search is needed unless the ray ended in the target's own polygon.
    if (blockedAt <= 1 || !count || polygons[count - 1] != last)
        query->findPath(first, last, start, end, &AnyArea(), polygons, &count, kMaxPath);
    if (!count) return path;
    // A target beside the mesh is led to the nearest point on it, which does not count as
    // complete.
    const bool onMesh = std::abs(end[0] - to.x) < kSamePoint && std::abs(end[2] - to.z) < kSamePoint;
    path.complete = onMesh && polygons[count - 1] == last;
    // The polygons found stop short of the target, so the end moves to the point of the last one
    // that is nearest to it.
    if (polygons[count - 1] != last) query->closestPointOnPoly(polygons[count - 1], Point(to), end, nullptr);

    float corners[kMaxPath * 3];
    int cornerCount = 0;
    query->findStraightPath(start, end, polygons, count, corners, nullptr, nullptr, &cornerCount, kMaxPath);
    for (int i = 0; i < cornerCount; ++i) path.corners.emplace_back(corners[i * 3], floor, corners[i * 3 + 2]);
    // Puts back the exact target in place of the rounded one, so that an agent can land right on
    // it.
    if (path.complete && !path.corners.empty()) path.corners.back() = {to.x, floor, to.z};
    return path;
}

// When two surfaces share an agent type, the one switched on first answers.
const NavMesh* NavMeshes::For(int agentType) {
    for (auto& mesh : meshes) {
        if (mesh->AgentType() != agentType) continue;
        if (mesh->outdated) mesh->Build(areas);
        return mesh.get();
    }
    return nullptr;
}

NavMeshes& AllNavMeshes() {
    static AppStatic<NavMeshes> meshes;
    return *meshes;
}

}  // namespace engine
