/*
 * Looks up a row of the quality table by its code and logs an error if no row has that code.
 */
#include "game/data/YxCSVQuality.h"

#include "game/core/YxLog.h"

namespace game
{
TABLE_COLUMNS(tagQuality, i_Code, f_RankUpdateTime, f_AILapUpdateTime, f_LocalLapUpdateTime,
              f_UISpeedUpdateTime, f_UITimeUpdateTime, f_ParticleCountDivision, f_TrailTimeDivision,
              f_TrailMinVertexDisMultiply, f_TrailEndCapDivision, f_SkidMarkDivision,
              f_DriftEffectMultiply, f_VehicleDistanceValue, f_CameraFarValue,
              f_UpdateSearchTargetDuration, i_AntiAliasing, i_QualityLevel, f_LodBias,
              i_TargetFrameRate, i_PostProcessing, s_Comment)

const tagQuality* YxCSVQuality::GetValue(int32_t code) const
{
    const tagQuality* const quality = m_data.Find(code);
    if (!quality)
        YxLog::Err("YxCSVQuality 값 못찾음!");
    // Still null after a failed lookup, so callers have to check the result before they read a
    // column.
    return quality;
}
}    // namespace game
