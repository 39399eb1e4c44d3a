/*
 * Repacks Bullet's binary tree into nodes of up to eight boxes and casts rays through them. The
 * constructor copies the triangles in order, so that the indices in Bullet's leaves also fit the
 * face list, then builds the nodes recursively from the root. Cast searches the nodes and tests
 * the faces it reaches, and each nearer hit shortens the ray. The ray keeps its nearest hit
 * between calls, so one ray can be cast through several trees in turn.
 */
#include "engine/physics/bullet/TriangleTree.h"

#include "engine/physics/bullet/Bullet.h"

#include <bit>

namespace engine
{
namespace
{
// Bullet stores its tree in one array: each node is followed by its whole subtree.
int SizeOfBranch(const btQuantizedBvhNode& node)
{
    // In an inner node the escape index is the number of nodes in its subtree.
    return node.isLeafNode() ? 1 : node.getEscapeIndex();
}

// Splits a node into `wanted` branches, by splitting the largest one again and again. Returns fewer
// if only leaves are left.
std::vector<int> SplitBranch(const QuantizedNodeArray& nodes, int node, size_t wanted)
{
    std::vector<int> branches{node};
    while (branches.size() < wanted)
    {
        const auto largest = std::ranges::max_element(
            branches, {}, [&](int each) { return SizeOfBranch(nodes[each]); });
        // A leaf has size 1 and an inner node more, so if the largest is a leaf, all are.
        if (nodes[*largest].isLeafNode())
            break;
        // The left child directly follows its parent, and the right child follows the left one's
        // subtree. Splitting node 10 gives 11 and, if the left subtree has 3 nodes, 14.
        const int left = ++*largest;
        branches.insert(largest + 1, left + SizeOfBranch(nodes[left]));
    }
    return branches;
}

void Test(const Face& face, TreeRay& ray)
{
    const float startHeight = face.normal.dot(ray.from) - face.level;
    const float endHeight = face.normal.dot(ray.to) - face.level;
    // Both ends are on the same side, or one lies on the plane. This also rejects parallel rays
    // and triangles without area, and keeps the division below from being by zero. Heights 3 and
    // -1 give the fraction 0.75.
    if (startHeight * endHeight >= 0)
        return;
    const float fraction = startHeight / (startHeight - endHeight);
    btVector3 point;
    point.setInterpolate3(ray.from, ray.to, fraction);

    // Neighbours overlap slightly, so that no ray slips through a seam.
    constexpr float Overlap = 1e-4f;
    // The three products add up to the normal's squared length, so scaling by it makes the overlap
    // relative to the triangle's size.
    const float minProduct = face.normal.length2() * -Overlap;
    const auto isWithin = [&](const btVector3& a, const btVector3& b)
    { return (a - point).cross(b - point).dot(face.normal) >= minProduct; };
    const auto& [a, b, c] = face.vertices;
    if (fraction < ray.fraction && isWithin(a, b) && isWithin(b, c) && isWithin(c, a))
    {
        ray.fraction = fraction;
        ray.face = &face;
    }
}
}    // namespace

// Prepares the box tests. A ray from x = 2 to x = 12 covers 0.1 of its length per metre, so it
// reaches x = 7 at 0.5. If it runs towards lower values, it enters boxes through their upper side,
// index 1.
TreeRay::TreeRay(const btVector3& from, const btVector3& to, float fraction)
    : from(from), to(to), end(InAllLanes(fraction)), fraction(fraction)
{
    const Lanes inverse = Inverse(ToLanes(to - from));
    for (int axis = 0; axis < 3; ++axis)
    {
        start[axis] = InAllLanes(from[axis]);
        rayFractionPerMetre[axis] = InAllLanes(inverse[axis]);
        nearSide[axis] = to[axis] < from[axis];
    }
}

// Needs a hit, as the face is null before the first one.
btVector3 TreeRay::Normal() const
{
    const btVector3 normal = face->normal.normalized();
    return face->normal.dot(from) > face->level ? normal : -normal;
}

void TreeNode::Add(const btVector3& low, const btVector3& high, int child)
{
    // The sixth box, for example, goes into the second group, lane 1. There is no room for more
    // than MaxBoxes.
    auto& [lower, upper] = boxes[boxCount / 4].sides;
    for (int axis = 0; axis < 3; ++axis)
    {
        lower[axis][boxCount % 4] = low[axis];
        upper[axis][boxCount % 4] = high[axis];
    }
    next[boxCount++] = child;
}

TriangleTree::TriangleTree(const Triangles& triangles, btQuantizedBvh& source)
{
    m_Faces.reserve(triangles.corners.size() / 3);
    for (size_t first = 0; first < triangles.corners.size(); first += 3)
    {
        const btVector3 a = ToBullet(triangles.points[triangles.corners[first]]);
        const btVector3 b = ToBullet(triangles.points[triangles.corners[first + 1]]);
        const btVector3 c = ToBullet(triangles.points[triangles.corners[first + 2]]);
        const btVector3 normal = (b - a).cross(c - a);
        m_Faces.push_back({{a, b, c}, normal, a.dot(normal)});
    }
    AddNode(source, 0);
    m_Nodes.shrink_to_fit();
}

int TriangleTree::AddNode(btQuantizedBvh& source, int node)
{
    const QuantizedNodeArray& nodes = source.getQuantizedNodeArray();
    const int index = static_cast<int>(m_Nodes.size());
    // The slot is reserved before the children are added, so the root gets index 0. The node is
    // filled in a local variable because adding children can move the array.
    m_Nodes.emplace_back();
    TreeNode treeNode;
    for (const int branch : SplitBranch(nodes, node, TreeNode::MaxBoxes))
    {
        const btQuantizedBvhNode& box = nodes[branch];
        // Inverting the triangle index makes it negative, so triangle 0 becomes -1 and differs
        // from node 0.
        treeNode.Add(source.unQuantize(box.m_quantizedAabbMin),
                     source.unQuantize(box.m_quantizedAabbMax),
                     box.isLeafNode() ? ~box.getTriangleIndex() : AddNode(source, branch));
    }
    m_Nodes[index] = treeNode;
    return index;
}

bool TriangleTree::Cast(TreeRay& ray) const
{
    const Face* const before = ray.face;
    // Set once per search. Hits found on the way don't tighten the box test, but Test still
    // rejects faces that aren't nearer.
    ray.end = InAllLanes(ray.fraction);
    Search(m_Nodes.front(), ray);
    return ray.face != before;
}

void TriangleTree::Search(const TreeNode& treeNode, TreeRay& ray) const
{
    // Clears the lowest set bit each round: 1010 in binary visits child 1, then child 3. Children
    // are visited in stored order, not by distance.
    for (unsigned passed = treeNode.BoxesHit(ray); passed != 0; passed &= passed - 1)
        if (const int next = treeNode.next[std::countr_zero(passed)]; next < 0)
            Test(m_Faces[~next], ray);
        else
            Search(m_Nodes[next], ray);
}
}    // namespace engine
