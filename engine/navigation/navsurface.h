#pragma once
// Where agents may walk. Floors are flat: every walkable point has the height of the surface's object.
//
// A NavArea marks a flat shape, as a floor or as a piece cut out of one; a NavSurface makes the mesh for one agent type
// out of all active areas of the loaded scenes. Areas are exact: they say where an agent's middle may stand, so leave
// room for its width at walls. Later cuts take away from all floors, whatever the order.
//
// The mesh follows only when it is told to (Build), so that a scene decides when it pays for it. Several calls in one
// frame cost one build, done before the next question to the mesh.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class NavArea : public Component {
public:
    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

    std::vector<Vec2> WorldOutline() const;  // x and z

    std::vector<Vec2> outline;    // x and z in the object's space; empty: the rectangle of `size` round the object
    Vec2 size{1};                 // along x and z
    bool cut = false;             // taken out of the floors instead of added
    std::vector<int> agentTypes;  // none: for all
};

class NavSurface : public Component {
public:
    int AgentType() const { return agentType; }
    void Build();

    void Enabled() override;   // builds
    void Disabled() override;  // takes its mesh away
    void Fields(FieldList& f) override;

private:
    friend struct NavMesh;
    int agentType = 0;
    float cellSize = 0.1f;  // borders are rounded outwards by up to this much
};

}  // namespace engine
