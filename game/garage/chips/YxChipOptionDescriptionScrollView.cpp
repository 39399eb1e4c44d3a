/*
 * Splits a chip's effect text into coloured lines and hands them to the list as its rows.
 */
#include "game/garage/chips/YxChipOptionDescriptionScrollView.h"

#include "engine/base/Text.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
DESCRIBE(YxChipOptionDescriptionScrollViewItemContents, m_LabelOption)

void YxChipOptionDescriptionScrollViewItemContents::SetInfo(std::optional<ChipOption> info)
{
    Super::SetInfo(std::move(info));
    if (!m_LabelOption)
        return;
    // A cell without an option gets an empty text, so that a reused cell doesn't go on showing its
    // old line.
    ShowTableText(*m_LabelOption, Info() ? Info()->text : "");
    if (Info())
        m_LabelOption->SetColour(Info()->colour);
}

DESCRIBE(YxChipOptionDescriptionScrollView, m_MainColor, m_SubColor)

void YxChipOptionDescriptionScrollView::SetOptionDescriptionScrollView(const std::string& option,
                                                                       size_t mainLineCount)
{
    if (option.empty())
        return;
    m_ListstrOption.clear();
    // The size before the push is the index of the line. With "a:b:c" and a mainLineCount of 1, a
    // gets m_MainColor, and b and c get m_SubColor.
    for (const std::string_view line : engine::Split(option, ':'))
        m_ListstrOption.push_back(
            {std::string(line), m_ListstrOption.size() < mainLineCount ? m_MainColor : m_SubColor});
    SetScrollView(true);
}
}    // namespace game
