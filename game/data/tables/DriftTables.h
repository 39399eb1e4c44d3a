// Curves stored as rows: the first matching row applies. The game only uses tagDriftGaugeMaxSpeed.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
// How quickly drifts fill the gauge, by the kart's top-speed stat.
struct tagDriftGaugeMaxSpeed
{
    int32_t m_Max = 0;    // the highest stat to which the row applies; -1 for any
    float m_Ratio = 0;

    static std::span<const TableColumn> Columns();
};

class HbInGameDBDriftGaugeMaxSpeed : public YxCSVList<tagDriftGaugeMaxSpeed>
{
public:
    HbInGameDBDriftGaugeMaxSpeed() : YxCSVList("c_InGameDriftGaugeMaxSpeed") {}
};

struct tagDriftResInfo
{
    int32_t m_Angle = 0;    // degrees
    float m_Ratio = 0;

    static std::span<const TableColumn> Columns();
};

class HbInGameDBDriftRes : public YxCSVList<tagDriftResInfo>
{
public:
    HbInGameDBDriftRes() : YxCSVList("c_InGameDriftResistance") {}
};

struct tagGearInfo
{
    int32_t m_Max = 0;
    float m_PhysicsRatio = 0;
    float m_HandleRatio = 0;

    static std::span<const TableColumn> Columns();
};

class HbInGameDBGear : public YxCSVList<tagGearInfo>
{
public:
    HbInGameDBGear() : YxCSVList("c_InGameGear") {}
};
}    // namespace game
