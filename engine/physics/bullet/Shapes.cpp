/*
 * Builds Bullet shapes with all scaling already applied, since the objects that carry them have
 * only a position and a rotation. Hulls and meshes get it in their vertices, while ShapePose
 * separates it from the pose for shapes that take their size as a value. Meshes keep their
 * triangles, Bullet's tree and the engine's own ray tree together in one object, so that all of
 * them live equally long.
 */
#include "engine/physics/bullet/Shapes.h"

#include "engine/base/Log.h"
#include "engine/math/Shapes.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <LinearMath/btConvexHullComputer.h>

namespace engine
{
namespace
{
constexpr float HullMargin = CONVEX_DISTANCE_MARGIN;

// Owns the triangles, as Bullet only refers to them.
struct OwnedTriangles
{
    explicit OwnedTriangles(Triangles triangles) : storedTriangles(std::move(triangles))
    {
        btIndexedMesh mesh;
        mesh.m_numTriangles = static_cast<int>(storedTriangles.corners.size() / 3);
        mesh.m_triangleIndexBase =
            reinterpret_cast<const unsigned char*>(storedTriangles.corners.data());
        mesh.m_triangleIndexStride = 3 * sizeof(uint32_t);
        mesh.m_numVertices = static_cast<int>(storedTriangles.points.size());
        mesh.m_vertexBase = reinterpret_cast<const unsigned char*>(storedTriangles.points.data());
        mesh.m_vertexStride = sizeof(glm::vec3);
        // Bullet keeps the raw pointers set above, so the two vectors must not be resized while
        // the shape exists.
        list.addIndexedMesh(mesh, PHY_INTEGER);
    }

    Triangles storedTriangles;
    btTriangleIndexVertexArray list;
};

class TriangleShape : private OwnedTriangles, public btBvhTriangleMeshShape
{
public:
    // The order of construction matters: the triangles must be stored before Bullet builds its
    // tree from them, and m_Tree is built from both. OwnedTriangles is therefore the first base,
    // which also makes it the last to be destroyed.
    explicit TriangleShape(Triangles triangles)
        : OwnedTriangles(std::move(triangles)),
          btBvhTriangleMeshShape(&list, true),
          m_Tree(storedTriangles, *getOptimizedBvh())
    {
    }

    BT_DECLARE_ALIGNED_ALLOCATOR();

    const TriangleTree& Tree() const { return m_Tree; }
    void MarkInternalEdges()
    {
        // Generating the edges sets the info map, so further calls return at once.
        if (!getTriangleInfoMap())
            btGenerateInternalEdgeInfo(this, &m_Edges);
    }

private:
    btTriangleInfoMap m_Edges;
    TriangleTree m_Tree;
};
}    // namespace

ShapePose::ShapePose(const glm::mat4& toBulletObject, const glm::vec3& centre)
{
    glm::mat3 axes(toBulletObject);
    scale = {Length(axes[0]), Length(axes[1]), Length(axes[2])};
    // An axis scaled to 0 has no direction, so the unit axis replaces it and avoids a division by
    // 0.
    for (int i = 0; i < 3; ++i)
        axes[i] = scale[i] > 0 ? axes[i] / scale[i] : glm::mat3(1)[i];
    // A scale of (-2, 1, 1) gives the lengths (2, 1, 1) and a first axis of (-1, 0, 0). Flipping
    // it leaves no rotation. A mirrored matrix can't be turned into a quaternion.
    if (glm::determinant(axes) < 0)    // drops mirroring, which doesn't change a symmetric shape
        axes[0] = -axes[0];
    localPose = btTransform(ToBullet(glm::normalize(glm::quat_cast(axes))),
                            ToBullet(glm::vec3(toBulletObject * glm::vec4(centre, 1))));
}

std::unique_ptr<btCollisionShape> MakeHull(std::vector<glm::vec3> points,
                                           const glm::mat4& toBulletObject)
{
    if (points.empty())
        return nullptr;
    for (glm::vec3& point : points)
        point = glm::vec3(toBulletObject * glm::vec4(point, 1));

    // Moves the vertices inward by the margin that Bullet adds outside.
    Box bounds;
    for (const glm::vec3& point : points)
        bounds.Grow(point);
    // With a margin of 0.04, a half size of 0.5 gives the factor 0.92: vertices move to 0.46, and
    // the margin brings the surface back to 0.5. An axis thinner than the margin collapses to its
    // centre, and the lower limit avoids dividing by 0 for flat hulls.
    const glm::vec3 half = glm::max(bounds.Size() / 2.0f, glm::vec3(1e-3f));
    const glm::vec3 shrinkFactor = glm::max(1.0f - HullMargin / half, glm::vec3(0));
    for (glm::vec3& point : points)
        point = bounds.Centre() + (point - bounds.Centre()) * shrinkFactor;

    btConvexHullComputer hull;    // drops points inside the hull
    hull.compute(&points[0].x, sizeof(glm::vec3), static_cast<int>(points.size()), 0, 0);
    // Bullet copies the vertices, so hull may go out of scope.
    return std::make_unique<btConvexHullShape>(&hull.vertices[0].x(), hull.vertices.size(),
                                               sizeof(btVector3));
}

std::unique_ptr<btCollisionShape> MakeMesh(Triangles triangles, const glm::mat4& toBulletObject)
{
    const auto isBad = [&](uint32_t index) { return index >= triangles.points.size(); };
    // Must run before any corner is used as an index, here or in Bullet.
    if (triangles.corners.size() % 3 != 0 || std::ranges::any_of(triangles.corners, isBad))
    {
        Warn("a mesh collider's triangles refer to missing points, it is ignored");
        return nullptr;
    }
    if (triangles.corners.empty())
        return nullptr;
    for (glm::vec3& point : triangles.points)
        point = glm::vec3(toBulletObject * glm::vec4(point, 1));
    // Mirroring turns a mesh inside out, so make its faces point outward again.
    if (glm::determinant(glm::mat3(toBulletObject)) < 0)
        for (size_t i = 0; i < triangles.corners.size(); i += 3)
            std::swap(triangles.corners[i], triangles.corners[i + 1]);
    return std::make_unique<TriangleShape>(std::move(triangles));
}

const TriangleTree& TreeOfMesh(const btCollisionShape& mesh)
{
    // The cast is unchecked, so callers must know that the shape is a triangle mesh.
    return static_cast<const TriangleShape&>(mesh).Tree();
}

void MarkInternalEdges(const btCollisionShape& mesh)
{
    // The contact callback only gets a const mesh, but Bullet stores the edges in it.
    const_cast<TriangleShape&>(static_cast<const TriangleShape&>(mesh)).MarkInternalEdges();
}
}    // namespace engine
