/*
 * Leaves out triangles that can't be seen before they reach the GPU. The constructor prepares a
 * plane for each triangle and groups neighbouring triangles into runs that follow one bone and
 * have a bounding box. Cull then brings the view into mesh space, once per matrix, so that no
 * vertex has to be transformed: it drops whole runs outside the frustum, and single triangles that
 * face away in the others.
 */
#include "engine/render/gl/TriangleCuller.h"

#include <cstring>

namespace engine
{
namespace
{
constexpr size_t MinTriangles = 32;
constexpr uint32_t MaxRunLength = 32;
// Larger than any matrix index, so Cull finds no frustum for such a run and passes all of it.
constexpr size_t SeveralBones = ~size_t(0);

// The camera's position in homogeneous coordinates, or the direction to an orthographic camera. The
// sign is reversed if the image is mirrored.
glm::vec4 EyeOf(const glm::mat4& rows)
{
    // The camera is the point whose clip x, y and w are all zero, which is why row 2, the depth,
    // is left out. The signed determinants of three columns each solve these equations. They are
    // calculated in double precision because large terms may cancel out.
    const auto volume = [&](int a, int b, int c)
    {
        const auto column = [&](int i) { return glm::dvec3(rows[0][i], rows[1][i], rows[3][i]); };
        return float(glm::dot(column(a), glm::cross(column(b), column(c))));
    };
    return {-volume(1, 2, 3), volume(0, 2, 3), -volume(0, 1, 3), volume(0, 1, 2)};
}

// A view frustum in mesh space.
struct Frustum
{
    Frustum(const glm::mat4& toClip, TriangleCuller::Shown shown)
    {
        const glm::mat4 rows = glm::transpose(toClip);
        // A point is inside if -w <= x <= w, and likewise for y and z, which gives two planes per
        // axis: w + x >= 0 for i = 0 and w - x >= 0 for i = 1.
        for (int i = 0; i < 6; ++i)
            sides[i] = i % 2 ? rows[3] - rows[i / 2] : rows[3] + rows[i / 2];
        if (shown != TriangleCuller::Shown::Both)
            eye = shown == TriangleCuller::Shown::Clockwise ? EyeOf(rows) : -EyeOf(rows);
    }

    bool Misses(const glm::vec3& centre, const glm::vec3& halfSize) const
    {
        const auto isBeyond = [&](const glm::vec4& side)
        {
            // The second product is how far the box reaches towards the plane. With the plane x >=
            // -1 and a centre at x = -3, a half size of 1 gives -2 < -1, a miss, but a half size
            // of 2 touches the plane and is kept.
            const glm::vec3 inward(side);
            return glm::dot(inward, centre) + side.w < -glm::dot(glm::abs(inward), halfSize);
        };
        return std::ranges::any_of(sides, isBeyond);
    }

    glm::vec4 sides[6];
    glm::vec4 eye{0};    // if zero, triangles that face away aren't culled
};

// The bone that moves a whole triangle, or `SeveralBones` if several bones deform it.
size_t BoneOf(const MeshData& mesh, uint32_t triangle)
{
    if (mesh.influences.empty())
        return 0;
    const size_t bone = mesh.influences[mesh.triangles[triangle * 3]].bones[0];
    for (const uint32_t vertex : std::span(mesh.triangles).subspan(triangle * 3, 3))
        if (mesh.influences[vertex].bones[0] != bone || mesh.influences[vertex].weights[0] != 255)
            return SeveralBones;
    return bone;
}
}    // namespace

bool TriangleCuller::IsWorthwhile(const MeshData& mesh)
{
    // Vertex numbers start at 0, so an index type that ends at 65535 can address 65536 positions.
    // The constructor converts to this type without checking.
    return mesh.triangles.size() >= MinTriangles * 3 &&
           mesh.positions.size() <= size_t(std::numeric_limits<Index>::max()) + 1;
}

TriangleCuller::TriangleCuller(const MeshData& mesh)
    : m_Indices(mesh.triangles.begin(), mesh.triangles.end())
{
    const auto vertex = [&](size_t i) { return mesh.positions[mesh.triangles[i]]; };
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
    {
        // Not normalized, since only the sign of the distance to the eye is used.
        const glm::vec3 normal = glm::cross(vertex(i + 1) - vertex(i), vertex(i + 2) - vertex(i));
        m_Planes.emplace_back(normal, -glm::dot(normal, vertex(i)));
    }
    for (const MeshData::Part& part : mesh.parts)
    {
        std::vector<Run>& runs = m_Runs.emplace_back();
        const uint32_t last = (part.first + part.count) / 3;
        for (uint32_t first = part.first / 3, end = first; first < last; first = end)
        {
            const size_t bone = BoneOf(mesh, first);
            // The first triangle always matches its own bone, so every run has at least one
            // triangle and the outer loop advances. A part of 70 triangles on one bone becomes
            // runs of 32, 32 and 6.
            while (end < std::min(first + MaxRunLength, last) && BoneOf(mesh, end) == bone)
                ++end;
            Box box;
            for (uint32_t i = first * 3; i < end * 3; ++i)
                box.Grow(vertex(i));
            runs.push_back({box.Centre(), box.Size() * 0.5f, first, end, bone});
        }
    }
}

// Expects one matrix per bone, or a single one for a mesh without influences, and appends to
// `passed` without clearing it.
void TriangleCuller::Cull(size_t part, std::span<const glm::mat4> toClip, Shown shown,
                          std::vector<Index>& passed) const
{
    std::vector<Frustum> frustums;
    frustums.reserve(toClip.size());
    for (const glm::mat4& matrix : toClip)
        frustums.emplace_back(matrix, shown);
    for (const Run& run : m_Runs[part])
    {
        const Frustum* const frustum = run.bone < frustums.size() ? &frustums[run.bone] : nullptr;
        if (frustum && frustum->Misses(run.centre, run.halfSize))
            continue;
        const glm::vec4 eye = frustum ? frustum->eye : glm::vec4(0);
        // Writes each triangle and overwrites culled ones, which avoids unpredictable branches.
        Index visibleIndices[MaxRunLength * 3];
        size_t count = 0;
        for (uint32_t i = run.first; i < run.end; ++i)
        {
            std::memcpy(visibleIndices + count, &m_Indices[i * 3], 3 * sizeof(Index));
            // Advances only past a visible triangle: if the second of three is culled, the third
            // overwrites it and the count ends at 6. Zero counts as visible, which keeps triangles
            // without area and, with a zero eye, every triangle of the run.
            count += size_t(glm::dot(m_Planes[i], eye) >= 0) * 3;
        }
        passed.insert(passed.end(), visibleIndices, visibleIndices + count);
    }
}
}    // namespace engine
