// The player's lap times next to those of the track's record.
#pragma once

#include "game/results/times/YxIngameUITimeGap.h"
#include "game/ui/screens/TweenableUI.h"

namespace game
{
class TimeAttackModeResultUI : public TweenableUI
{
    COMPONENT(TimeAttackModeResultUI, TweenableUI)

public:
    using TweenableUI::Initialize;
    // Times are in seconds. If the track has no record yet, the player's own times are also shown
    // as the record.
    void Initialize(const std::vector<float>& lapTimes, float total);

private:
    using Time = engine::Handle<YxIngameUILabelTime>;

    void ShowGap(float total, float recordTotal);

    Time m_LabelMyRecord1Lap, m_LabelMyRecord2Lap, m_LabelMyRecord3Lap, m_LabelMyRecordTotalLap;
    Time m_Label1stRecord1Lap, m_Label1stRecord2Lap, m_Label1stRecord3Lap, m_Label1stRecordTotalLap;
    engine::Handle<YxIngameUITimeGap> m_UITimeGap;
    engine::Handle<engine::SceneObject> m_Obj2ndRecordSet;    // the row of the second lap
    engine::Handle<engine::SceneObject> m_Obj3rdRecordSet;
};
}    // namespace game
