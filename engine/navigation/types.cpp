/*
 * Registers the navigation components under the names by which scene files refer to them, each
 * equal to its class name.
 */
#include "engine/navigation/types.h"

#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/navigation/navsurface.h"

namespace engine {

void AddNavigationTypes() {
    Add<NavArea>("NavArea");
    Add<NavSurface>("NavSurface");
    Add<NavAgent>("NavAgent");
    Add<NavObstacle>("NavObstacle");
}

}  // namespace engine
