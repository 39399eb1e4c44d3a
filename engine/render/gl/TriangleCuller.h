// Culls triangles that can't be visible. Most of a landscape faces away or is outside the view, and
// the device would only notice after transforming and lighting every vertex. The remaining
// triangles keep their order, so the image stays the same.
#pragma once

#include "engine/render/Mesh.h"

#include <span>

namespace engine
{
class TriangleCuller
{
public:
    using Index = uint16_t;

    // False for meshes with too many vertices for the index type, or with too few triangles to be
    // worth culling.
    static bool IsWorthwhile(const MeshData& mesh);
    explicit TriangleCuller(const MeshData& mesh);

    // Which side of a triangle is drawn, by the order of its vertices on the screen.
    enum class Shown
    {
        Clockwise,
        Anticlockwise,
        Both
    };
    // Appends the indices of all potentially visible triangles of a part, including all that are
    // deformed by several bones. `toClip` converts from mesh space to clip space: one matrix, or
    // one per bone.
    void Cull(size_t part, std::span<const glm::mat4> toClip, Shown shown,
              std::vector<Index>& passed) const;

private:
    // Consecutive triangles, which are usually close together and moved by the same bone.
    struct Run
    {
        glm::vec3 centre;
        glm::vec3 halfSize;
        uint32_t first;
        uint32_t end;
        size_t bone;    // the bone that moves all of these triangles, or SeveralBones
    };

    std::vector<std::vector<Run>> m_Runs;    // of each part
    std::vector<glm::vec4> m_Planes;         // of each triangle; positive in front of it
    std::vector<Index> m_Indices;
};
}    // namespace engine
