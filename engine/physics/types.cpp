/*
 * Registers the solid and flat physics components under the names by which scene files find them,
 * so changing a string here breaks the scenes that use it.
 */
#include "engine/physics/types.h"

#include "engine/physics/collider.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/rigidbody2d.h"

namespace engine {

void AddPhysicsTypes() {
    Add<BoxCollider>("BoxCollider");
    Add<SphereCollider>("SphereCollider");
    Add<MeshCollider>("MeshCollider");
    Add<Rigidbody>("Rigidbody");
    Add<BoxCollider2D>("BoxCollider2D");
    Add<CircleCollider2D>("CircleCollider2D");
    Add<PolygonCollider2D>("PolygonCollider2D");
    Add<Rigidbody2D>("Rigidbody2D");
}

}  // namespace engine
