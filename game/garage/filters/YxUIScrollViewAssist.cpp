/*
 * Assigns types to the filter buttons found in a grid. Buttons and types are matched by position,
 * so InitAssistInfo must have collected the buttons before SetAssistInfo runs; with an empty list
 * that call does nothing. Numbers, text keys and icon names all derive from the same array of
 * types, which is why one index fits all three.
 */
#include "game/garage/filters/YxUIScrollViewAssist.h"

#include "engine/widget/control/Toggle.h"
#include "game/garage/filters/SlidingFilter.h"

namespace game
{
DESCRIBE(YxUIScrollViewAssist, gridAssist)
REQUIRED(YxUIScrollViewAssist, gridAssist)

void YxUIScrollViewAssist::InitAssistInfo()
{
    // Makes repeated calls safe from duplicates. Inactive cells are skipped and take up no
    // position: if the second of three cells is inactive, the third gets the second type.
    m_AssistObjList.clear();
    for (const engine::SceneObject* const cell : gridAssist->Object().Children())
        if (auto* const button = cell->Get<YxUIScrollViewSort>(); button && cell->IsActive())
            m_AssistObjList.emplace_back(button);
}

std::vector<int32_t> YxUIScrollViewAssist::GetAssistSortIndex(Types types)
{
    // Generic, because cars and drivers have arrays of different enum types.
    const auto numbersOf = [](const auto& list)
    {
        std::vector<int32_t> numbers;
        for (const auto type : list)
            numbers.push_back(int32_t(type));
        return numbers;
    };
    return types == Types::UICharacaterType ? numbersOf(YxCommonCharacterInfo::arrAllType)
                                            : numbersOf(YxCommonCarInfo::arrType);
}

std::vector<std::string> YxUIScrollViewAssist::GetAssistTEXT(Types types, bool isText)
{
    using enum YxCommonUIDefine::UIScrollViewListType;
    const auto list = types == Types::UICharacaterType ? Character : Car;
    std::vector<std::string> texts;
    for (const int32_t type : GetAssistSortIndex(types))
        texts.push_back(isText ? TypeKey(list, type) : TypeIcon(list, type));
    return texts;
}

void YxUIScrollViewAssist::SetAssistInfo(GridOwner& gridOwner, Types types,
                                         YxUIScrollViewSort::Records records)
{
    const std::vector<int32_t> values = GetAssistSortIndex(types);
    const std::vector<std::string> keys = GetAssistTEXT(types, true);
    const std::vector<std::string> icons = GetAssistTEXT(types, false);
    // With five buttons and four types, the fifth button stays unchanged. With more types than
    // buttons, the last types get no button.
    for (size_t i = 0; i < std::min(m_AssistObjList.size(), values.size()); ++i)
    {
        YxUIScrollViewSort& button = *m_AssistObjList[i];
        // Includes inactive objects, so that a caption that is hidden at the moment gets its text
        // too.
        if (auto* const caption =
                button.Object().GetInSubtree<UILocalizedLabel>(engine::Search::WithInactive))
            caption->SetText(keys[i]);
        button.SetIcon(icons[i]);
        button.SetSortInfo(gridOwner, records, values[i]);
    }
}

void YxUIScrollViewAssist::RefreshGrid()
{
    if (SlidingFilter* const filter = Object().GetAtOrAbove<SlidingFilter>())
        filter->ShowCurrentFilter();
    gridAssist->LayOut();
}

// Runs from the last button to the first, so that the first is switched on when the others are
// already off. With three buttons: 2 off, 1 off, 0 on.
void YxUIScrollViewAssist::ResetScrollViewAssist()
{
    // Sets every toggle, because a toggle doesn't switch off hidden ones in its group.
    for (size_t i = m_AssistObjList.size(); i-- > 0;)
        if (engine::Toggle* const toggle = m_AssistObjList[i]->Get<engine::Toggle>())
            toggle->SetOn(i == 0);
    // Has to follow the loop, because the SlidingFilter takes its caption from the toggle that is
    // on.
    RefreshGrid();
}
}    // namespace game
