/*
 * Finds the contacts of a box with a triangle in one pass. The factory registers itself for this
 * pair of shapes and creates the algorithm. processCollision moves the triangle into the box's
 * space and measures how deep the box reaches below the triangle's plane. A distant box gets no
 * contacts and a deep one goes to Bullet's general algorithm; otherwise the box's side that is
 * turned to the triangle is clipped to it, and the remaining vertices become contact points.
 */
#include "engine/physics/bullet/BoxOnTriangle.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>

#include <algorithm>
#include <array>

namespace engine
{
namespace
{
// A convex polygon that can be clipped by planes. A rectangle clipped three times has at most seven
// vertices.
class Polygon
{
public:
    // The flag is lost on vertices made by a cut; processCollision asks more depth of those.
    struct Vertex
    {
        btVector3 position;
        bool isBoxCorner;
    };

    void Add(const Vertex& vertex) { m_Vertices[m_Count++] = vertex; }
    const Vertex* begin() const { return m_Vertices.data(); }
    const Vertex* end() const { return m_Vertices.data() + m_Count; }

    // Clips off everything in front of the plane through this point.
    void Cut(const btVector3& point, const btVector3& outward)
    {
        // Add overwrites the vertices while the loop still reads the old ones, hence the copy.
        const Polygon original = *this;
        m_Count = 0;
        for (int i = 0; i < original.m_Count; ++i)
        {
            const Vertex& from = original.m_Vertices[i];
            const Vertex& to = original.m_Vertices[(i + 1) % original.m_Count];
            const float before = (from.position - point).dot(outward);
            const float after = (to.position - point).dot(outward);
            // A vertex on the plane is kept here and isn't a crossing below, so it isn't added
            // twice.
            if (before <= 0)
                Add(from);
            // Heights of -1 and 3 cross the plane at -1 / -4 = 0.25 of the edge.
            if ((before < 0 && after > 0) || (before > 0 && after < 0))
                Add({from.position.lerp(to.position, before / (before - after)), false});
        }
    }

private:
    std::array<Vertex, 8> m_Vertices;
    int m_Count = 0;
};

// Returns the side of the box that is turned towards the triangle, clipped to the triangle's edges.
// `face` is the triangle's normal.
Polygon ClipFaceToTriangle(const btVector3& half, const std::array<btVector3, 3>& triangle,
                           const btVector3& face)
{
    // The axis closest to the normal picks the pair of sides; the sign of the normal then picks
    // one. For a normal of (0, 1, 0) that is the bottom, at -half.y.
    const int down = face.absolute().maxAxis();
    const int right = (down + 1) % 3;
    const int ahead = (down + 2) % 3;
    Polygon side;
    for (const auto& [x, z] : {std::pair(-1, -1), {1, -1}, {1, 1}, {-1, 1}})
    {
        btVector3 corner;
        corner[down] = face[down] > 0 ? -half[down] : half[down];
        corner[right] = float(x) * half[right];
        corner[ahead] = float(z) * half[ahead];
        side.Add({corner, true});
    }
    // The corners run anticlockwise seen from the front of the face, so an edge crossed with the
    // normal points out of the triangle.
    for (size_t i = 0; i < triangle.size(); ++i)
        side.Cut(triangle[i], (triangle[(i + 1) % 3] - triangle[i]).cross(face));
    return side;
}
}    // namespace

BoxOnTriangle::Factory::Factory(btCollisionDispatcher& dispatcher,
                                btCollisionConfiguration& configuration)
    : m_GeneralFactory(*configuration.getCollisionAlgorithmCreateFunc(CONVEX_HULL_SHAPE_PROXYTYPE,
                                                                      TRIANGLE_SHAPE_PROXYTYPE))
{
    // The dispatcher keeps this pointer, so the factory must stay in place for as long as the
    // dispatcher can create algorithms. The general factory comes from the configuration, which
    // has to last as long.
    dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, TRIANGLE_SHAPE_PROXYTYPE, this);
}

btCollisionAlgorithm*
BoxOnTriangle::Factory::CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                 const btCollisionObjectWrapper*,
                                                 const btCollisionObjectWrapper*)
{
    // Memory comes from the dispatcher, which also takes it back, so this object must not be
    // deleted in the usual way.
    void* const memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(BoxOnTriangle));
    return new (memory) BoxOnTriangle(info, m_GeneralFactory);
}

// Works in the box's local space.
void BoxOnTriangle::processCollision(const btCollisionObjectWrapper* box,
                                     const btCollisionObjectWrapper* triangle,
                                     const btDispatcherInfo& info, btManifoldResult* result)
{
    const btTransform& toWorld = box->getWorldTransform();
    const btTransform toBox = toWorld.inverseTimes(triangle->getWorldTransform());
    const auto& vertices =
        static_cast<const btTriangleShape*>(triangle->getCollisionShape())->m_vertices1;
    const std::array localVertices{toBox * vertices[0], toBox * vertices[1], toBox * vertices[2]};
    const btVector3& first = localVertices.front();
    btVector3 face = (localVertices[1] - first).cross(localVertices[2] - first);
    // A triangle without area has no normal to push along.
    if (face.fuzzyZero())
        return;
    face.normalize();

    const btVector3 half =
        static_cast<const btBoxShape*>(box->getCollisionShape())->getHalfExtentsWithMargin();
    const float near = m_Info.m_manifold->getContactBreakingThreshold();
    // Height of the box's lowest corner above the triangle's plane, with the box's centre at the
    // origin. For a half height of 1 and a level triangle at y = -1.02 it is -1 + 1.02 = 0.02.
    const float lowest = -face.absolute().dot(half) - face.dot(first);
    if (lowest > near)
        return;
    // With half extents of (1, 0.5, 1) the limit is 0.25 below the plane. A box whose centre is
    // behind the triangle is past the limit as well, so the code below can rely on the box being
    // in front.
    if (lowest < -half[half.minAxis()] / 2)
        return UseGeneralAlgorithm(box, triangle, info, result);

    result->setPersistentManifold(m_Info.m_manifold);
    constexpr float MaxDistanceAtTriangleEdge = -0.005f;
    for (const Polygon::Vertex& vertex : ClipFaceToTriangle(half, localVertices, face))
    {
        // The box rests on its own vertices. Points at the triangle's edges are only needed where a
        // ridge pokes into the box.
        const float distance = (vertex.position - first).dot(face);
        // Corners count slightly before they touch, up to the breaking threshold. The position
        // passed on is the vertex moved along the normal onto the plane, as Bullet expects the
        // point on the second shape, here the triangle.
        if (distance <= (vertex.isBoxCorner ? near : MaxDistanceAtTriangleEdge))
            result->addContactPoint(toWorld.getBasis() * face,
                                    toWorld * (vertex.position - face * distance), distance);
    }
}

void BoxOnTriangle::UseGeneralAlgorithm(const btCollisionObjectWrapper* box,
                                        const btCollisionObjectWrapper* triangle,
                                        const btDispatcherInfo& info, btManifoldResult* result)
{
    // Made for this one call, so it carries nothing over to the next step. m_Info hands it the
    // same manifold that the other contacts go to.
    btCollisionAlgorithm* const general =
        m_GeneralFactory.CreateCollisionAlgorithm(m_Info, box, triangle);
    general->processCollision(box, triangle, info, result);
    // The memory is the dispatcher's, so destroying the object and returning its memory are
    // separate steps, in this order.
    general->~btCollisionAlgorithm();
    m_Info.m_dispatcher1->freeCollisionAlgorithm(general);
}
}    // namespace engine
