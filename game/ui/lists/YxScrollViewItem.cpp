/*
 * Remembers which cell an item holds and whether its contents match that cell, so that binding the
 * same entry twice does nothing.
 */
#include "game/ui/lists/YxScrollViewItem.h"

namespace game
{
DESCRIBE(YxScrollViewItemContents)

bool YxScrollViewItem::SetIndex(int index)
{
    if (m_IsFilled && index == m_Index)
        return false;
    // Must come before the flag is set, because AssignCell clears it.
    AssignCell(index);
    m_IsFilled = true;
    if (auto* const contents = m_Target ? m_Target->Get<YxScrollViewItemContents>() : nullptr)
    {
        contents->item = this;
        contents->Init();
    }
    return true;
}

void YxScrollViewItem::AssignCell(int index)
{
    m_Index = index;
    m_IsFilled = false;
    if (m_Target)
        m_Target->SetName("item index:" + std::to_string(index));
}
}    // namespace game
