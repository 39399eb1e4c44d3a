// The race clock, the player's best time on this track and the best lap of this race.
#pragma once

#include "engine/widget/layout/Table.h"
#include "engine/widget/text/Label.h"

namespace game
{
class YxIngameUITimes : public engine::Component
{
    COMPONENT(YxIngameUITimes, engine::Component)

public:
    enum class eGameMode    // which rows are shown
    {
        TIME_ATTACK = 1,
        ITEM_TEAM,
        SPEED
    };

    void SetTimeUI(eGameMode rows);
    void SetMyBestTime(float seconds);
    void SetBestLapTime(float seconds);
    void SetCurrentTime(float seconds);

private:
    engine::Handle<engine::SceneObject> obj_MyBestRecord, obj_LapRecord, obj_CurrentRecord;
    engine::Handle<engine::Label> txt_best_time, txt_lap_time, txt_current_time;
    engine::Handle<engine::Table> tbl_times;
};
}    // namespace game
