/*
 * Turns the settings of flat colliders into Box2D shapes. A setter that affects the shapes stores
 * its value and calls ShapeChanged, which drops the finished shapes and marks the state as
 * changed; MakeShapes supplies new ones for the object's scale. Boxes and polygons go through
 * AddPolygon, which keeps out what Box2D cannot take. While `state` is null the collider is out of
 * the world: setters only store, and Contains and IsTouching answer no. WorldBounds needs no
 * state, as it works from the object's place.
 */
#include "engine/physics/collider2d.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/core/fields.h"
#include "engine/physics/outline.h"
#include "engine/physics/physicsworld2d.h"

namespace engine {

namespace {

constexpr float kSmallest = 0.01f;  // thinner boxes upset the solver

// Adds up the signed triangles that corner 0 forms with the edges. For (0,0), (2,0), (2,1), (0,1)
// the cross products are 2 and 2, so the area is 2. Fewer than three corners give 0.
float AreaOf(std::span<const b2Vec2> corners) {
    float twice = 0;
    for (std::size_t i = 2; i < corners.size(); ++i)
        twice += b2Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    return std::abs(twice) / 2;
}

// The cross product is the distance from the line times the length of `way`, so the tolerance is
// multiplied by that length too. If both neighbours coincide, 0 < 0 is false and the corner stays.
bool IsOnLine(b2Vec2 corner, b2Vec2 before, b2Vec2 after) {
    const b2Vec2 way = after - before;
    return std::abs(b2Cross(way, corner - before)) < b2_linearSlop * way.Length();
}

// Rounding moves corners on a line to either side of it. The library may then go round the outline without an end, and
// ends the program.
void RemoveCornersOnLines(std::vector<b2Vec2>& corners) {
    for (std::size_t i = 0; i < corners.size() && corners.size() > 2;) {
        const std::size_t count = corners.size();
        if (IsOnLine(corners[i], corners[(i + count - 1) % count], corners[(i + 1) % count])) {
            corners.erase(corners.begin() + static_cast<std::ptrdiff_t>(i));
            // Both neighbours of the removed corner have a new neighbour now, so corners that
            // passed before must be tested again.
            i = 0;
        } else {
            ++i;
        }
    }
}

// What has shrunk to a line or a point is left out: the library ends the program for it.
void AddPolygon(Shapes2D& shapes, std::span<const Vec2> outline, const b2Transform& place) {
    std::vector<b2Vec2> corners;
    for (const Vec2 corner : outline) {
        const b2Vec2 at = b2Mul(place, ToBox(corner));
        const auto isNear = [at](const b2Vec2& other) { return b2Distance(at, other) < b2_linearSlop; };
        if (std::none_of(corners.begin(), corners.end(), isNear)) corners.push_back(at);
    }
    RemoveCornersOnLines(corners);
    // Negated so that an area that is not a number is left out too.
    if (!(AreaOf(corners) >= kSmallest * kSmallest)) return;
    auto shape = std::make_unique<b2PolygonShape>();
    shape->Set(corners.data(), static_cast<int32>(corners.size()));
    shapes.push_back(std::move(shape));
}

}  // namespace

void Material2D::Fields(FieldList& f) {
    f("friction", friction);
    f("bounce", bounce);
}

void Collider2D::SetTrigger(bool value) {
    trigger = value;
    ShapeChanged();
}

void Collider2D::SetOffset(Vec2 local) {
    offset = local;
    ShapeChanged();
}

// Live fixtures are changed in place, without ShapeChanged, so the shapes need not be made again.
void Collider2D::SetMaterial(const Material2D& value) {
    material = value;
    if (!state) return;
    for (b2Fixture* fixture : state->fixtures) {
        fixture->SetFriction(value.friction);
        fixture->SetRestitution(value.bounce);
    }
}

void Collider2D::SetOneWay(bool value) {
    oneWay = value;
}

Rigidbody2D* Collider2D::Body() const {
    return GetInParents<Rigidbody2D>(true);
}

bool Collider2D::Contains(Vec2 worldPoint) const {
    if (!state) return false;
    const b2Transform place = PhysicsWorld2D::PlaceOf(*this);
    for (const auto& shape : PhysicsWorld2D::ShapesOf(*state))
        if (shape->TestPoint(place, {worldPoint.x, worldPoint.y})) return true;
    return false;
}

bool Collider2D::IsTouching(const Collider2D& other) const {
    return state && other.state && PhysicsWorld2D::Touch(*state, *other.state);
}

void Collider2D::Enabled() {
    World2D().Add(*this);
}
void Collider2D::Disabled() {
    World2D().Remove(*this);
}
void Collider2D::Destroyed() {
    World2D().EndContactsOf(*this);  // while it can still be named
}

void Collider2D::Fields(FieldList& f) {
    Component::Fields(f);
    f("trigger", trigger);
    f("offset", offset);
    f("material", material);
    f("oneWay", oneWay);
}

// Old shapes must go at once, or Contains could still test the former outline. A carrier has its
// own mark, which is set along with the collider's.
void Collider2D::ShapeChanged() {
    if (!state) return;
    state->changed = true;
    state->shapes.clear();
    if (state->carrier) state->carrier->changed = true;
}

Rect Collider2D::BoundsOf(std::span<const Vec2> corners) const {
    Vec2 low(INFINITY), high(-INFINITY);
    for (Vec2 corner : corners) {
        // The offset is added here, so callers pass corners without it.
        const Vec2 at(object().ToWorld(Vec3(corner + offset, 0)));
        low = glm::min(low, at);
        high = glm::max(high, at);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void BoxCollider2D::SetSize(Vec2 local) {
    size = local;
    ShapeChanged();
}

Rect BoxCollider2D::WorldBounds() const {
    // All four corners are needed: once the object is turned, any of them can be the outermost.
    const Vec2 half = size / 2.0f;
    return BoundsOf(std::initializer_list<Vec2>{-half, half, {half.x, -half.y}, {-half.x, half.y}});
}

Shapes2D BoxCollider2D::MakeShapes(Vec2 scale, const b2Transform& place) const {
    // The size loses the sign of the scale but the offset keeps it, so a mirrored object has its
    // box on the other side. Size (1,2), offset (0.5,0) and scale (-2,1) give half (1,1) round
    // (-1,0).
    const Vec2 half = glm::max(glm::abs(size * scale) / 2.0f, Vec2(kSmallest)), at = offset * scale;
    const Vec2 corners[] = {at - half, {at.x + half.x, at.y - half.y}, at + half, {at.x - half.x, at.y + half.y}};
    Shapes2D shapes;
    AddPolygon(shapes, corners, place);
    return shapes;
}

void BoxCollider2D::Fields(FieldList& f) {
    Collider2D::Fields(f);
    f("size", size);
}

void CircleCollider2D::SetRadius(float local) {
    radius = local;
    ShapeChanged();
}

static float Largest(Vec2 scale) {
    return std::max(std::abs(scale.x), std::abs(scale.y));
}

Rect CircleCollider2D::WorldBounds() const {
    const Vec2 center(object().ToWorld(Vec3(offset, 0)));
    const float r = radius * Largest(Vec2(object().WorldScale()));
    return {center.x - r, center.y - r, 2 * r, 2 * r};
}

Shapes2D CircleCollider2D::MakeShapes(Vec2 scale, const b2Transform& place) const {
    auto circle = std::make_unique<b2CircleShape>();
    // A circle stays round under an uneven scale: radius 0.5 at scale (-3,2) becomes 1.5.
    circle->m_radius = std::max(Bounded(radius * Largest(scale)), kSmallest);
    circle->m_p = b2Mul(place, ToBox(offset * scale));
    Shapes2D shapes;
    shapes.push_back(std::move(circle));
    return shapes;
}

void CircleCollider2D::Fields(FieldList& f) {
    Collider2D::Fields(f);
    f("radius", radius);
}

void PolygonCollider2D::SetOutline(std::vector<Vec2> points) {
    outline = std::move(points);
    ShapeChanged();
}

Rect PolygonCollider2D::WorldBounds() const {
    return BoundsOf(outline);
}

Shapes2D PolygonCollider2D::MakeShapes(Vec2 scale, const b2Transform& place) const {
    std::vector<Vec2> scaled = outline;
    // Scaled before it is cut, since a mirroring scale reverses the direction of the outline and
    // ConvexPieces then sets it right. Pieces that are too small are dropped by AddPolygon, so
    // there may be fewer shapes than pieces.
    for (Vec2& corner : scaled) corner = (corner + offset) * scale;
    Shapes2D shapes;
    for (const Corners& piece : ConvexPieces(scaled, b2_maxPolygonVertices)) AddPolygon(shapes, piece, place);
    return shapes;
}

void PolygonCollider2D::Fields(FieldList& f) {
    Collider2D::Fields(f);
    f("outline", outline);
}

}  // namespace engine
