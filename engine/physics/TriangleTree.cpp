/*
 * Rebuilds Bullet's binary tree of a mesh as forks of up to four boxes, and casts rays through it.
 * The constructor precomputes a plane for each triangle, then AddFork copies the tree recursively
 * from the root. Cast prepares a Ray, which Search carries down the forks and Test updates
 * whenever a triangle is hit nearer than the last. Positions along a ray are shares of its length,
 * from 0 at the start to 1 at the end.
 */
#include "engine/physics/TriangleTree.h"

#include "engine/physics/Bullet.h"

#include <bit>

namespace engine
{
namespace
{
// Bullet keeps its tree in one row: each node is followed by all that hangs below it.
int SizeOfBranch(const btQuantizedBvhNode& node)
{
    // The escape index of an inner node counts the nodes of its branch, itself included.
    return node.isLeafNode() ? 1 : node.getEscapeIndex();
}

// Splits the largest branch in two until there are enough, or only leaves.
std::vector<int> SplitBranch(const QuantizedNodeArray& nodes, int node, size_t wanted)
{
    std::vector<int> branches{node};
    while (branches.size() < wanted)
    {
        const auto largest = std::ranges::max_element(
            branches, {}, [&](int each) { return SizeOfBranch(nodes[each]); });
        // An inner node's branch has more than one node, so if the largest is a leaf, the others
        // are leaves too.
        if (nodes[*largest].isLeafNode())
            break;
        // The left child directly follows its parent and the right child follows the whole left
        // branch: if node 0 has a left branch of 3 nodes, its children are 1 and 4. They take the
        // parent's place, which keeps Bullet's order.
        const int left = ++*largest;
        branches.insert(largest + 1, left + SizeOfBranch(nodes[left]));
    }
    return branches;
}
}    // namespace

TriangleTree::TriangleTree(const Triangles& triangles, btQuantizedBvh& source)
{
    // Faces keep the order of the triangles, as the leaves of the source refer to them by index.
    // The source must therefore be built from the same triangles.
    m_Faces.reserve(triangles.corners.size() / 3);
    for (size_t first = 0; first < triangles.corners.size(); first += 3)
    {
        const btVector3 a = ToBullet(triangles.points[triangles.corners[first]]);
        const btVector3 b = ToBullet(triangles.points[triangles.corners[first + 1]]);
        const btVector3 c = ToBullet(triangles.points[triangles.corners[first + 2]]);
        const btVector3 normal = (b - a).cross(c - a);
        m_Faces.push_back({{a, b, c}, normal, a.dot(normal)});
    }
    AddFork(source, 0);
    m_Forks.shrink_to_fit();
}

int TriangleTree::AddFork(btQuantizedBvh& source, int node)
{
    const QuantizedNodeArray& nodes = source.getQuantizedNodeArray();
    const int index = static_cast<int>(m_Forks.size());
    // Takes the place before the recursion, so that the root is at 0. The fork is filled in a
    // local variable, as the recursive calls can reallocate m_Forks.
    m_Forks.emplace_back();
    Fork fork;
    for (const int branch : SplitBranch(nodes, node, Ways))
    {
        const btQuantizedBvhNode& box = nodes[branch];
        const int way = fork.ways++;
        for (int axis = 0; axis < 3; ++axis)
        {
            fork.sides[0][axis][way] = source.unQuantize(box.m_quantizedAabbMin)[axis];
            fork.sides[1][axis][way] = source.unQuantize(box.m_quantizedAabbMax)[axis];
        }
        // The complement makes triangle indices negative, even 0, which becomes -1; fork indices
        // stay at 0 or above.
        fork.next[way] = box.isLeafNode() ? ~box.getTriangleIndex() : AddFork(source, branch);
    }
    m_Forks[index] = fork;
    return index;
}

std::optional<TriangleTree::Hit> TriangleTree::Cast(const btVector3& from, const btVector3& to,
                                                    float share) const
{
    // For a ray that runs 10 m along x this is 0.1, so a side 4 m ahead is met at a share of 0.4.
    const Lanes sharePerMetre = Inverse(ToLanes(to - from));
    Ray ray;
    ray.from = from;
    ray.to = to;
    for (int axis = 0; axis < 3; ++axis)
    {
        ray.start[axis] = InAllLanes(from[axis]);
        ray.sharePerMetre[axis] = InAllLanes(sharePerMetre[axis]);
        // Going down an axis, the ray meets the high side (1) first.
        ray.nearSide[axis] = to[axis] < from[axis];
    }
    ray.end = InAllLanes(share);
    ray.share = share;
    Search(m_Forks.front(), ray);
    if (!ray.nearest)
        return std::nullopt;
    const btVector3 normal = ray.nearest->normal.normalized();
    return Hit{ray.share, ray.nearest->normal.dot(from) > ray.nearest->level ? normal : -normal};
}

void TriangleTree::Search(const Fork& fork, Ray& ray) const
{
    // The ray is inside a box from its last entry to its first exit over the three axes. Entries
    // at 0.2, 0.4 and 0.1 with exits at 0.9, 0.6 and 1 pass, as 0.4 <= 0.6.
    Lanes enters = InAllLanes(0);
    Lanes leaves = ray.end;
#pragma GCC unroll 3
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto shareAt = [&](int side)
        { return (fork.sides[side][axis] - ray.start[axis]) * ray.sharePerMetre[axis]; };
        enters = Higher(enters, shareAt(ray.nearSide[axis]));
        leaves = Lower(leaves, shareAt(1 - ray.nearSide[axis]));
    }
    // The mask drops unused lanes: 3 ways keep 0b0111.
    unsigned passed = BitsOf(enters <= leaves) & ((1 << fork.ways) - 1);
    // Clears the lowest bit each time: 0b1010 visits lane 1, then lane 3.
    for (; passed != 0; passed &= passed - 1)
        if (const int next = fork.next[std::countr_zero(passed)]; next < 0)
            Test(m_Faces[~next], ray);
        else
            Search(m_Forks[next], ray);
}

void TriangleTree::Test(const Face& face, Ray& ray)
{
    const float startAbove = face.normal.dot(ray.from) - face.level;
    const float endAbove = face.normal.dot(ray.to) - face.level;
    // Both ends are on the same side, or one touches the plane. A triangle without area stops here
    // too, as its normal is zero, so the division below has a divisor other than zero.
    if (startAbove * endAbove >= 0)
        return;
    // Heights of 3 and -1 give 3 / 4 = 0.75. The length of the normal cancels out.
    const float share = startAbove / (startAbove - endAbove);
    btVector3 point;
    point.setInterpolate3(ray.from, ray.to, share);

    constexpr float Overlap = 1e-4f;    // of neighbours, so that no ray slips through a seam
    // The three products in isWithin add up to the squared length of the normal, so the limit is a
    // fixed fraction of the triangle whatever its size.
    const float least = face.normal.length2() * -Overlap;
    const auto isWithin = [&](const btVector3& a, const btVector3& b)
    { return (a - point).cross(b - point).dot(face.normal) >= least; };
    const auto& [a, b, c] = face.corners;
    // Strictly less, so that the first of equally near triangles stays.
    if (share < ray.share && isWithin(a, b) && isWithin(b, c) && isWithin(c, a))
    {
        ray.share = share;
        ray.nearest = &face;
    }
}
}    // namespace engine
