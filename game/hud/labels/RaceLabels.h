// The numbers of the race screen: speed, lap and rank.
#pragma once

#include "engine/widget/text/Label.h"

namespace game
{
class RaceLabel : public engine::Component
{
    COMPONENT(RaceLabel, engine::Component)

protected:
    RaceLabel() = default;
    void OnCreate() override;

    // If the number differs from `shown`, displays it, stores it in `shown` and plays the label's
    // tween "Punch", if there is one.
    void ShowNumber(int number, int& shown);

    engine::Handle<engine::Label> m_UIText;    // defaults to the label on the same object
};

class YxIngameUILabelSpeedKMH : public RaceLabel
{
    COMPONENT(YxIngameUILabelSpeedKMH, RaceLabel)

public:
    void UI_SET_SPEED(float kilometresPerHour);
};

class YxIngameUILabelLap : public RaceLabel
{
    COMPONENT(YxIngameUILabelLap, RaceLabel)

public:
    void UI_SET_CUR_LAP(int completedLaps);

private:
    int m_iLap = -1;
};

class YxIngameUILabelRank : public RaceLabel
{
    COMPONENT(YxIngameUILabelRank, RaceLabel)

public:
    void UI_SET_CUR_RANK(int rank) { ShowNumber(rank, m_iRank); }

private:
    int m_iRank = -1;
};
}    // namespace game
