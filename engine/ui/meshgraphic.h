#pragma once
// A graphic of triangles made by code. Derived ones fill the lists in BuildMesh, which is called when the rectangle has
// changed its size and after MeshChanged; vertex colours are multiplied with the graphic's.

#include <vector>

#include "engine/render/drawlist.h"
#include "engine/ui/graphic.h"

namespace engine {

class MeshGraphic : public Graphic {
public:
    void MeshChanged() { built = false; }

    void Draw(DrawList& list, const DrawState& state) override;

protected:
    virtual void BuildMesh(std::vector<Vertex>& vertices, std::vector<std::uint16_t>& indices) = 0;

private:
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
    Rect builtFor;
    bool built = false;
};

}  // namespace engine
