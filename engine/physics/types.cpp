#include "engine/physics/types.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"

namespace engine {

void AddPhysicsTypes() {
    Add<BoxCollider>("BoxCollider");
    Add<SphereCollider>("SphereCollider");
    Add<MeshCollider>("MeshCollider");
    Add<Rigidbody>("Rigidbody");
}

}  // namespace engine
