#pragma once

#include "engine/math/Math.h"
#include "engine/reflect/Describe.h"

#include <cstdint>
#include <vector>

namespace engine
{
// Three corners for each triangle (a, b, c); its face looks along (b - a) x (c - a).
struct Triangles
{
    RECORD(Triangles)

    std::vector<glm::vec3> points;
    std::vector<uint32_t> corners;
};

// A component that shows a mesh derives from this, too: mesh colliders on the same object that have
// no triangles of their own take these.
class HasTriangles
{
public:
    virtual ~HasTriangles() = default;
    virtual Triangles GetTriangles() const = 0;    // in the space of its object
};
}    // namespace engine
