/*
 * Splits random star shapes into convex pieces and compares pieces and outline at random points. A
 * shape without area has to yield no pieces.
 */
#include "engine/physics/outline.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/core/random.h"

namespace engine {
namespace {

TEST(Outline, ConvexPiecesCoverExactlyTheOutline) {
    Random::Seed(4);
    for (int corners : {3, 5, 12, 60}) {
        Corners star;  // any simple shape with many notches
        for (int i = 0; i < corners; ++i) {
            const float angle = 2 * kPi * static_cast<float>(i) / static_cast<float>(corners);
            // The angle only grows and the radius stays positive, so the edges never cross however
            // deep the notches are.
            star.push_back(Vec2(std::cos(angle), std::sin(angle)) * Random::Range(0.3f, 2.f));
        }
        // One of the shapes runs clockwise, so both directions are covered.
        if (corners == 12) std::reverse(star.begin(), star.end());
        const std::vector<Corners> pieces = ConvexPieces(star);
        for (const Corners& piece : pieces) EXPECT_LE(piece.size(), 8u);
        for (int i = 0; i < 2000; ++i) {
            const Vec2 point(Random::Range(-2.f, 2.f), Random::Range(-2.f, 2.f));
            int inside = 0;
            for (const Corners& piece : pieces) inside += IsInside(piece, point);
            // The count must be 0 or 1 like the outline's own answer: a gap would give 0 inside
            // it, an overlap 2.
            EXPECT_EQ(inside, IsInside(star, point)) << corners;
        }
    }
    EXPECT_TRUE(ConvexPieces(Corners{{0, 0}, {1, 1}, {2, 2}}).empty());
}

}  // namespace
}  // namespace engine
