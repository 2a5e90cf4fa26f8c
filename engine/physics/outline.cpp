#include "engine/physics/outline.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

float Cross(Vec2 a, Vec2 b, Vec2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

float Area(std::span<const Vec2> outline) {
    float twice = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        twice += a.x * b.y - a.y * b.x;
    }
    return twice / 2;
}

bool InTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return Cross(a, b, p) >= 0 && Cross(b, c, p) >= 0 && Cross(c, a, p) >= 0;
}

bool IsEar(const Corners& rest, std::size_t i) {
    const std::size_t count = rest.size();
    Vec2 a = rest[(i + count - 1) % count], b = rest[i], c = rest[(i + 1) % count];
    if (Cross(a, b, c) <= 0) return false;
    return std::none_of(rest.begin(), rest.end(),
                        [&](Vec2 p) { return p != a && p != b && p != c && InTriangle(p, a, b, c); });
}

std::vector<Corners> Triangles(Corners rest) {
    std::vector<Corners> triangles;
    while (rest.size() >= 3) {
        const std::size_t count = rest.size();
        std::size_t ear = 0;
        while (ear < count && !IsEar(rest, ear)) ++ear;
        if (ear == count) {  // only corners on one line, or an outline that crosses itself, are left
            auto flat = std::min_element(rest.begin(), rest.end(), [&](const Vec2& p, const Vec2& q) {
                auto bend = [&](const Vec2& corner) {
                    auto i = static_cast<std::size_t>(&corner - rest.data());
                    return std::abs(Cross(rest[(i + count - 1) % count], corner, rest[(i + 1) % count]));
                };
                return bend(p) < bend(q);
            });
            rest.erase(flat);
            continue;
        }
        triangles.push_back({rest[(ear + count - 1) % count], rest[ear], rest[(ear + 1) % count]});
        rest.erase(rest.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    return triangles;
}

bool IsConvex(const Corners& piece) {
    for (std::size_t i = 0; i < piece.size(); ++i)
        if (Cross(piece[i], piece[(i + 1) % piece.size()], piece[(i + 2) % piece.size()]) <= 0) return false;
    return true;
}

// The two pieces as one if they share an edge; empty if they don't, or if the result would not be convex.
Corners Joined(const Corners& a, const Corners& b, std::size_t maxCorners) {
    if (a.size() + b.size() - 2 > maxCorners) return {};
    for (std::size_t i = 0; i < a.size(); ++i) {
        for (std::size_t j = 0; j < b.size(); ++j) {
            if (a[i] != b[(j + 1) % b.size()] || a[(i + 1) % a.size()] != b[j]) continue;
            Corners joined;
            for (std::size_t k = 0; k < a.size(); ++k) joined.push_back(a[(i + 1 + k) % a.size()]);
            for (std::size_t k = 2; k < b.size(); ++k) joined.push_back(b[(j + k) % b.size()]);
            return IsConvex(joined) ? joined : Corners{};
        }
    }
    return {};
}

float DistanceToLine(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 along = b - a;
    const float length = std::sqrt(along.x * along.x + along.y * along.y);
    return length > 0 ? std::abs(Cross(a, b, p)) / length : Distance(a, p);
}

// Keeps the corners between first and last that stand out from the straight line by more than the tolerance.
void Simplify(const Corners& points, std::size_t first, std::size_t last, float tolerance, Corners& kept) {
    std::size_t farthest = first;
    float distance = tolerance;
    for (std::size_t i = first + 1; i < last; ++i) {
        const float d = DistanceToLine(points[i], points[first], points[last]);
        if (d > distance) distance = d, farthest = i;
    }
    if (farthest == first) return;
    Simplify(points, first, farthest, tolerance, kept);
    kept.push_back(points[farthest]);
    Simplify(points, farthest, last, tolerance, kept);
}

}  // namespace

std::vector<Corners> ConvexPieces(std::span<const Vec2> outline, std::size_t maxCorners) {
    Corners corners;
    for (Vec2 corner : outline)
        if (corners.empty() || corner != corners.back()) corners.push_back(corner);
    if (corners.size() > 1 && corners.front() == corners.back()) corners.pop_back();
    if (Area(corners) < 0) std::reverse(corners.begin(), corners.end());

    std::vector<Corners> pieces = Triangles(std::move(corners));
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        for (std::size_t j = i + 1; j < pieces.size();) {
            Corners joined = Joined(pieces[i], pieces[j], maxCorners);
            if (joined.empty()) {
                ++j;
                continue;
            }
            pieces[i] = std::move(joined);
            pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(j));
            j = i + 1;
        }
    }
    return pieces;
}

bool IsInside(std::span<const Vec2> outline, Vec2 point) {
    bool inside = false;
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const Vec2 a = outline[i], b = outline[j];
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

Corners TraceOutline(std::span<const std::uint8_t> opacity, int width, int height, float tolerance) {
    auto solid = [&](int x, int y) {  // y from below
        return x >= 0 && y >= 0 && x < width && y < height &&
               opacity[static_cast<std::size_t>(height - 1 - y) * static_cast<std::size_t>(width) +
                       static_cast<std::size_t>(x)] >= 128;
    };
    // Walks round every part along the pixels' edges with the solid side to the left, starting at lower edges.
    std::vector<bool> seen(static_cast<std::size_t>(width * height));
    Corners largest;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (!solid(x, y) || solid(x, y - 1) || seen[static_cast<std::size_t>(y * width + x)]) continue;
            Corners edge;
            int px = x, py = y, dx = 1, dy = 0;
            do {
                if (dx == 1) seen[static_cast<std::size_t>(py * width + px)] = true;
                edge.push_back({px, py});
                px += dx, py += dy;
                // The pixels ahead to the left and to the right of the direction.
                const int cx = px + (dx - dy - 1) / 2, cy = py + (dx + dy - 1) / 2;
                const bool left = solid(cx, cy);
                const bool right = solid(cx + dy, cy - dx);
                if (!left)
                    std::swap(dx, dy), dx = -dx;  // turn left round the corner
                else if (right)
                    std::swap(dx, dy), dy = -dy;  // turn right along the wall
            } while (px != x || py != y || dx != 1);
            if (Area(edge) > Area(largest)) largest = std::move(edge);
        }
    }
    if (largest.size() < 4) return largest;

    const std::size_t half = largest.size() / 2;
    Corners kept{largest.front()};
    Simplify(largest, 0, half, tolerance, kept);
    kept.push_back(largest[half]);
    largest.push_back(largest.front());
    Simplify(largest, half, largest.size() - 1, tolerance, kept);
    return kept;
}

}  // namespace engine
