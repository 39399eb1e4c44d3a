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
        if (nodes[*largest].isLeafNode())
            break;
        const int left = ++*largest;
        branches.insert(largest + 1, left + SizeOfBranch(nodes[left]));
    }
    return branches;
}
}    // namespace

TriangleTree::TriangleTree(const Triangles& triangles, btQuantizedBvh& source)
    : m_Triangles(triangles)
{
    AddFork(source, 0);
    m_Forks.shrink_to_fit();
}

int TriangleTree::AddFork(btQuantizedBvh& source, int node)
{
    const QuantizedNodeArray& nodes = source.getQuantizedNodeArray();
    const int index = static_cast<int>(m_Forks.size());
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
        fork.next[way] = box.isLeafNode() ? ~box.getTriangleIndex() : AddFork(source, branch);
    }
    m_Forks[index] = fork;
    return index;
}

void TriangleTree::Search(const btVector3& from, const btVector3& to, float share,
                          btTriangleCallback& found) const
{
    Ray ray;
    for (int axis = 0; axis < 3; ++axis)
    {
        const float way = to[axis] - from[axis];
        ray.from[axis] = InAllLanes(from[axis]);
        ray.sharePerMetre[axis] = InAllLanes(way == 0 ? BT_LARGE_FLOAT : 1 / way);
        ray.nearSide[axis] = way < 0;
    }
    ray.end = InAllLanes(share);
    Search(m_Forks.front(), ray, found);
}

void TriangleTree::Search(const Fork& fork, const Ray& ray, btTriangleCallback& found) const
{
    Lanes enters = InAllLanes(0);
    Lanes leaves = ray.end;
#pragma GCC unroll 3
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto shareAt = [&](int side)
        { return (fork.sides[side][axis] - ray.from[axis]) * ray.sharePerMetre[axis]; };
        enters = Higher(enters, shareAt(ray.nearSide[axis]));
        leaves = Lower(leaves, shareAt(1 - ray.nearSide[axis]));
    }
    unsigned passed = BitsOf(enters <= leaves) & ((1 << fork.ways) - 1);
    for (; passed != 0; passed &= passed - 1)
        if (const int next = fork.next[std::countr_zero(passed)]; next < 0)
            HandOver(~next, found);
        else
            Search(m_Forks[next], ray, found);
}

void TriangleTree::HandOver(int triangle, btTriangleCallback& found) const
{
    const auto corner = [&](int i)
    { return ToBullet(m_Triangles.points[m_Triangles.corners[3 * triangle + i]]); };
    btVector3 corners[] = {corner(0), corner(1), corner(2)};
    found.processTriangle(corners, 0, triangle);
}
}    // namespace engine
