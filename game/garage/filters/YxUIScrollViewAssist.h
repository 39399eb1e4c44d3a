// The row of buttons above a grid of cars or drivers: one for all types, and one per type. The
// owner of the grid calls InitAssistInfo, SetAssistInfo and RefreshGrid, in this order.
#pragma once

#include "game/garage/filters/YxUIScrollViewSort.h"

namespace game
{
class YxUIScrollViewAssist : public engine::Component
{
    COMPONENT(YxUIScrollViewAssist, engine::Component)

public:
    using Types = YxUIScrollViewSort::Types;

    void InitAssistInfo();    // finds the active buttons
    void SetAssistInfo(GridOwner& gridOwner, Types types, YxUIScrollViewSort::Records records);
    // Lays out the buttons. If they are inside a SlidingFilter, also updates the name that it
    // shows.
    void RefreshGrid();
    void ResetScrollViewAssist();    // selects all types again

    // Return the text keys of all types (or their icon names if `isText` is false) and, in the same
    // order, their numbers.
    static std::vector<std::string> GetAssistTEXT(Types types, bool isText);
    static std::vector<int32_t> GetAssistSortIndex(Types types);

private:
    engine::Handle<engine::Grid> gridAssist;
    std::vector<engine::Handle<YxUIScrollViewSort>> m_AssistObjList;
};
}    // namespace game
