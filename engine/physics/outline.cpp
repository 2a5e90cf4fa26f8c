/*
 * Cuts an outline into convex pieces and tells whether a point lies within one. ConvexPieces
 * tidies the corners and makes them counter-clockwise, which the tests for ears and bends rely on.
 * Triangles then cuts off one ear after another, and Joined merges neighbours again as long as the
 * result is convex and has few enough corners.
 */
#include "engine/physics/outline.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Above 0 if the way from a over b to c turns left, below 0 if it turns right, 0 on a line.
float Cross(Vec2 a, Vec2 b, Vec2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Signed: above 0 for counter-clockwise outlines, below 0 for clockwise ones.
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

// An ear is a corner that bends outwards and whose triangle holds no other corner. Corners at the
// same place as one of its three are not counted as others.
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
            // Dropping the corner with the least bend changes the outline least. Each round thus
            // removes one corner, so the loop ends for outlines without an ear as well.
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
            // Both pieces run counter-clockwise, so they pass along a shared edge in opposite
            // directions.
            if (a[i] != b[(j + 1) % b.size()] || a[(i + 1) % a.size()] != b[j]) continue;
            Corners joined;
            // Goes once round a, starting behind the shared edge, then adds b without its two
            // shared corners: A B C and C B D become C A B D.
            for (std::size_t k = 0; k < a.size(); ++k) joined.push_back(a[(i + 1 + k) % a.size()]);
            for (std::size_t k = 2; k < b.size(); ++k) joined.push_back(b[(j + k) % b.size()]);
            return IsConvex(joined) ? joined : Corners{};
        }
    }
    return {};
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
            // The larger piece may now fit others that were refused before, so all later ones are
            // tried again.
            j = i + 1;
        }
    }
    return pieces;
}

// Counts the edges to the right of the point; an odd number means inside. For the square from
// (0,0) to (2,2) and the point (1,1) only the edge at x = 2 counts. An empty outline gives false.
bool IsInside(std::span<const Vec2> outline, Vec2 point) {
    bool inside = false;
    for (std::size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const Vec2 a = outline[i], b = outline[j];
        // Level edges fail the first test, so the division never has a 0 below it.
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

}  // namespace engine
