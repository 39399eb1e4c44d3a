// Triangles for colliders. A track keeps all of its road segments, fences and zones as named parts
// of one .glb; its scene then has one collider for each:
//
//     { "name": "Fence_07", "layer": 10, "components": [
//         { "type": "MeshCollider", "mesh": "Tracks/Forest/collision", "part": "Fence_07", "sheet":
//         true } ] }
#pragma once

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"

#include <cstdint>
#include <string>
#include <string_view>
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

class CollisionMesh : public Asset
{
public:
    struct Part
    {
        std::string name;    // of the node in the file
        Triangles triangles;
    };
    explicit CollisionMesh(std::vector<Part> parts) : m_Parts(std::move(parts)) {}

    // In the space of the whole file, each node at its place. The empty name gives all parts
    // together, an unknown one nothing.
    Triangles Get(std::string_view part) const;

    static const AssetKind& Kind();

private:
    std::vector<Part> m_Parts;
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
