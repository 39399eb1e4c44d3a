/*
 * Lists the columns of three curve tables in file order.
 */
#include "game/data/tables/DriftTables.h"

namespace game
{
TABLE_COLUMNS(tagDriftGaugeMaxSpeed, m_Max, m_Ratio)
TABLE_COLUMNS(tagDriftResInfo, m_Angle, m_Ratio)
TABLE_COLUMNS(tagGearInfo, m_Max, m_PhysicsRatio, m_HandleRatio)
}    // namespace game
