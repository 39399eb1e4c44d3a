// Finds the triangles of a mesh that can leave a mark on a picture. Most of a landscape faces
// away or lies beside the view, and the device would only find that out after it has lit and placed
// every corner. Their order is kept, so the picture is the same.
#pragma once

#include "engine/render/Mesh.h"

#include <span>

namespace engine
{
class TriangleSieve
{
public:
    using Index = uint16_t;

    // Not what has too many corners for an index, or too few to be worth it.
    static bool Suits(const MeshData& mesh);
    explicit TriangleSieve(const MeshData& mesh);

    // Which side of a triangle is drawn: that from which its corners run this way in the picture.
    enum class Shown
    {
        Clockwise,
        Anticlockwise,
        Both
    };
    // Adds the corners of those of a part that pass. In doubt they do, as do all that bend.
    // `toClip` leads from the mesh's space to the picture's: one matrix, or one for each bone.
    void Sift(size_t part, std::span<const glm::mat4> toClip, Shown shown,
              std::vector<Index>& passed) const;

private:
    // Triangles that follow one another mostly lie together, and move with one bone.
    struct Run
    {
        glm::vec3 centre;
        glm::vec3 half;
        uint32_t first;
        uint32_t end;
        size_t bone;    // beyond all bones if they bend
    };

    std::vector<std::vector<Run>> m_Runs;    // by part
    std::vector<glm::vec4> m_Planes;         // by triangle; more than 0 before its front
    std::vector<Index> m_Corners;
};
}    // namespace engine
