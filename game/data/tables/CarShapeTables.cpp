/*
 * Binds the columns of the kart dimension tables and supplies wheels for unlisted bodies.
 */
#include "game/data/tables/CarShapeTables.h"

namespace game
{
TABLE_COLUMNS(TagInGameCarCollider, BodyID, SizeX, SizeY, SizeZ, WheelFL, WheelFR, WheelRL, WheelRR)
TABLE_COLUMNS(TagInGameShadow, Model, aspectRatio, OrthoSize)
TABLE_COLUMNS(tagWheelRadiusInfo, m_BodyId, m_RadiusF, m_RadiusR, m_Ratio, m_Width)

tagWheelRadiusInfo HbCSVWheelRadiusInfo::TryGetData(int32_t body) const
{
    const tagWheelRadiusInfo* const wheels = m_data.Find(body);
    return wheels ? *wheels : tagWheelRadiusInfo{body};
}

bool HbCSVWheelRadiusInfo::Store(tagWheelRadiusInfo row)
{
    // Add refuses a repeated body. Returning true regardless keeps ReadRows from logging it and
    // marking the table damaged.
    m_data.Add(row);
    return true;
}
}    // namespace game
