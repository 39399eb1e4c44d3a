// The row of buttons above a grid of cars or drivers: one for all, and one for each type. Its owner
// calls InitAssistInfo, SetAssistInfo and RefreshGrid.
#pragma once

#include "game/garage/filters/YxUIScrollViewSort.h"

namespace game
{
class YxUIScrollViewAssist : public engine::Component
{
    COMPONENT(YxUIScrollViewAssist, engine::Component)

public:
    using Types = YxUIScrollViewSort::Types;

    void InitAssistInfo();    // finds the buttons that are active
    void SetAssistInfo(GridOwner& mainClass, Types types, YxUIScrollViewSort::Records records);
    void RefreshGrid();    // of the buttons; a SlidingFilter above names the one that is on
    void ResetScrollViewAssist();    // back to all types

    // For each type its key, or else its icon; and its number.
    static std::vector<std::string> GetAssistTEXT(Types types, bool isText);
    static std::vector<int32_t> GetAssistSortIndex(Types types);

private:
    engine::Handle<engine::Grid> gridAssist;
    std::vector<engine::Handle<YxUIScrollViewSort>> m_AssistObjList;
};
}    // namespace game
