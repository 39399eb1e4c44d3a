#pragma once

#include "engine/math/Math.h"
#include "engine/reflect/Describe.h"

#include <cstdint>
#include <vector>

namespace engine
{
// `corners` has three indices into `points` for each triangle: a, b and c. The triangle faces along
// (b - a) x (c - a).
struct Triangles
{
    RECORD(Triangles)

    std::vector<glm::vec3> points;
    std::vector<uint32_t> corners;
};

// Implemented by components that render a mesh. Mesh colliders without triangles of their own use
// those of such a component on the same object.
class TriangleSource
{
public:
    virtual ~TriangleSource() = default;
    virtual Triangles GetTriangles() const = 0;    // in its object's space
};
}    // namespace engine
