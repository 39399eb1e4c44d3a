// The depths assigned to one panel, latest on top.
#pragma once

#include <vector>

namespace game
{
class UIPanelDepthStack
{
public:
    int Current() const { return m_DepthStack.empty() ? 0 : m_DepthStack.back(); }

    void Push(int depth)
    {
        if (depth != -1)
            m_DepthStack.push_back(depth);
    }

    void Pop()    // never removes the first depth
    {
        if (m_DepthStack.size() > 1)
            m_DepthStack.pop_back();
    }

private:
    std::vector<int> m_DepthStack;
};
}    // namespace game
