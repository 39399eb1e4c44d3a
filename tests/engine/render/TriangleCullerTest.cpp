/*
 * Compares the triangles that TriangleCuller lets through with a slow check of each triangle's
 * corners in clip space. Culling may pass too much but must not lose a visible triangle, so the
 * tests demand the visible ones exactly and allow a limited surplus. Further tests cover meshes
 * moved by several bones and meshes scaled to zero, where facing cannot be decided per triangle
 * and everything has to pass.
 */
#include "engine/render/gl/TriangleCuller.h"

#include "engine/render/View.h"

#include <gtest/gtest.h>

namespace engine
{
namespace
{
using Shown = TriangleCuller::Shown;

// A mesh of small triangles that face in all directions, in a line from x = -60 to 60. It has two
// parts.
MeshData RandomTriangles()
{
    constexpr uint32_t Count = 600, TrianglesInFirstPart = 250;
    MeshData mesh;
    for (uint32_t i = 0; i < Count; ++i)
    {
        const glm::vec3 middle(float(i) * 0.2f - 60, std::sin(float(i)), 0);
        // The angles come from the triangle's number, so each run tests the same mesh. 37 and 101
        // share no factor with 360, so neither angle repeats within 360 triangles.
        const glm::quat rotation = FromEuler({float(i * 37 % 360), float(i * 101 % 360), 0});
        for (const glm::vec3& vertex : {-Right, Up, Right})
            mesh.positions.push_back(middle + rotation * vertex * 0.3f);
        // Corners are not shared, so an index equals its place in the triangle list. The first
        // test relies on this when it looks up positions and results by the same number.
        mesh.AddTriangle(i * 3, i * 3 + 1, i * 3 + 2);
    }
    // A part is a first index and an index count, here {0, 750} and {750, 1050}.
    mesh.parts = {{0, TrianglesInFirstPart * 3},
                  {TrianglesInFirstPart * 3, (Count - TrianglesInFirstPart) * 3}};
    return mesh;
}

glm::mat4 Placed(const glm::vec3& at, const glm::vec3& euler, const glm::vec3& scale)
{
    glm::mat4 matrix = glm::mat4_cast(FromEuler(euler));
    // Scaling the columns applies the scale before the rotation, and the position comes last. A
    // negative factor mirrors the mesh and so reverses its winding.
    for (int axis = 0; axis < 3; ++axis)
        matrix[axis] *= scale[axis];
    matrix[3] = glm::vec4(at, 1);
    return matrix;
}

TEST(TriangleCuller, KeepsVisibleTrianglesInOrderAndFewOthers)
{
    const glm::mat4 perspective = PerspectiveProjection(60, 1.5f, 0.3f, 1000);
    const glm::mat4 ahead = Placed({0, 0, 20}, {}, glm::vec3(1));
    const struct
    {
        const char* what;
        glm::mat4 meshToClip;
        Shown shown;
    } cases[] = {
        {"straight ahead", perspective * ahead, Shown::Clockwise},
        {"passing the eye", perspective * Placed({2, -1, -25}, {5, 80, 0}, {1, 3, 0.5f}),
         Shown::Clockwise},
        {"mirrored", perspective * Placed({0, 0, 20}, {}, {-1, 1, 1}), Shown::Anticlockwise},
        {"seen in parallel", ParallelProjection(8, 1.5f, 0, 100) * ahead, Shown::Clockwise},
        {"from both sides", perspective * ahead, Shown::Both}};
    const MeshData mesh = RandomTriangles();
    const TriangleCuller culler(mesh);
    for (const auto& [what, meshToClip, shown] : cases)
    {
        SCOPED_TRACE(what);
        std::vector<TriangleCuller::Index> passed;
        culler.Cull(0, {&meshToClip, 1}, shown, passed);
        // Cull appends to the list, so after both calls it holds the two parts one after the
        // other.
        culler.Cull(1, {&meshToClip, 1}, shown, passed);
        // No index may be equal to or larger than its successor. This proves that order is kept
        // and nothing is passed twice, and the binary search below needs the sorted list.
        ASSERT_EQ(std::ranges::adjacent_find(passed, std::greater_equal()), passed.end());

        size_t seen = 0;
        for (uint32_t first = 0; first < mesh.triangles.size(); first += 3)
        {
            glm::vec2 vertices[3];
            bool isInView = false, isAhead = true;
            for (uint32_t i = 0; i < 3; ++i)
            {
                const glm::vec4 clip = meshToClip * glm::vec4(mesh.positions[first + i], 1);
                vertices[i] = glm::vec2(clip) / clip.w;
                // One corner inside the sides of the view is enough. Triangles that cross the view
                // with all corners outside are skipped here and count towards the surplus.
                isInView |= std::max(std::abs(clip.x), std::abs(clip.y)) < clip.w;
                isAhead &= clip.w > 0;
            }
            const glm::vec2 a = vertices[1] - vertices[0], b = vertices[2] - vertices[0];
            const float signedArea = a.x * b.y - a.y * b.x;
            // Triangles seen almost edge-on are left out, because rounding may decide their facing
            // either way.
            if (!isInView || !isAhead || std::abs(signedArea) < 1e-7f)
                continue;
            // With y pointing up, a negative area means that the corners run clockwise on the
            // screen.
            const bool isShown =
                shown == Shown::Both || (signedArea < 0) == (shown == Shown::Clockwise);
            EXPECT_EQ(std::ranges::binary_search(passed, first), isShown) << first / 3;
            seen += isShown;
        }
        // Guards against a case in which hardly any triangle is in view and the checks above prove
        // nothing.
        EXPECT_GT(seen, 40u);
        EXPECT_LT(passed.size() / 3, seen + 70) << "too many triangles outside the view pass";
    }
}

TEST(TriangleCuller, FollowsBoneRotationsAndKeepsTrianglesWithSeveralBones)
{
    // The same triangle four times. It faces away from the camera unless bone 1 turns it round.
    const MeshData::Influence influenceOfFirst{{0, 0, 0, 0}, {255, 0, 0, 0}};
    const MeshData::Influence influenceOfSecond{{1, 0, 0, 0}, {255, 0, 0, 0}};
    // The weights of one vertex add up to 255, here 55 + 200.
    const MeshData::Influence influenceOfBoth{{0, 1, 0, 0}, {55, 200, 0, 0}};
    MeshData mesh;
    // Three entries per triangle: the first follows bone 0, the second bone 1, the third has
    // corners on different bones, and the fourth blends both bones in each corner.
    mesh.influences = {influenceOfFirst,  influenceOfFirst,  influenceOfFirst, influenceOfSecond,
                       influenceOfSecond, influenceOfSecond, influenceOfFirst, influenceOfFirst,
                       influenceOfSecond, influenceOfBoth,   influenceOfBoth,  influenceOfBoth};
    for (uint32_t first = 0; first < 12; first += 3)
    {
        mesh.positions.insert(mesh.positions.end(), {Right, Up, -Right});
        mesh.AddTriangle(first, first + 1, first + 2);
    }
    mesh.parts = {{0, 12}};

    const glm::mat4 perspective = PerspectiveProjection(60, 1.5f, 0.3f, 1000);
    // Each matrix goes from the mesh straight to clip space, so the projection is part of every
    // bone.
    const std::array bones{perspective * Placed({0, 0, 9}, {}, glm::vec3(1)),
                           perspective * Placed({0, 0, 9}, {0, 180, 0}, glm::vec3(1))};
    std::vector<TriangleCuller::Index> passed;
    TriangleCuller(mesh).Cull(0, bones, Shown::Clockwise, passed);
    // Only the first triangle is dropped. Bone 1 turns the second towards the camera, and the last
    // two pass because no single bone decides their facing.
    EXPECT_EQ(passed, (std::vector<TriangleCuller::Index>{3, 4, 5, 6, 7, 8, 9, 10, 11}));
}

// Materials are warmed up by drawing meshes scaled to nothing, which must still reach the device.
TEST(TriangleCuller, KeepsAllTrianglesOfAMeshScaledToZero)
{
    const MeshData mesh = RandomTriangles();
    std::vector<TriangleCuller::Index> passed;
    TriangleCuller(mesh).Cull(0, std::array{glm::mat4(0)}, Shown::Clockwise, passed);
    EXPECT_EQ(passed.size(), mesh.parts[0].count);
}
}    // namespace
}    // namespace engine
