// Graphics settings for each quality that the player can choose.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct tagQuality
{
    int32_t i_Code = 0;    // 0 low, 1 medium, 2 high

    // Update intervals, in seconds.
    float f_RankUpdateTime = 0;
    float f_AILapUpdateTime = 0;
    float f_LocalLapUpdateTime = 0;
    float f_UISpeedUpdateTime = 0;
    float f_UITimeUpdateTime = 0;

    // Factors by which effects are reduced, except f_DriftEffectMultiply, which lengthens the drift
    // effect.
    float f_ParticleCountDivision = 0;
    float f_TrailTimeDivision = 0;
    float f_TrailMinVertexDisMultiply = 0;
    float f_TrailEndCapDivision = 0;
    float f_SkidMarkDivision = 0;
    float f_DriftEffectMultiply = 0;

    // Seconds between updates of a kart's distance from the start line.
    float f_VehicleDistanceValue = 0;
    float f_CameraFarValue = 0;    // metres
    float f_UpdateSearchTargetDuration = 0;
    int32_t i_AntiAliasing = 0;
    int32_t i_QualityLevel = 0;
    float f_LodBias = 0;
    int32_t i_TargetFrameRate = 0;
    int32_t i_PostProcessing = 0;
    std::string s_Comment;

    static std::span<const TableColumn> Columns();

    // Saves the values in the player's options file. For example, f_LodBias of the high quality has
    // the key "LodBias2".
    void SaveFile() const;
    void LoadFile();    // values missing from the file stay unchanged
};

class YxCSVQuality : public YxCSVLoadBase<tagQuality, &tagQuality::i_Code>
{
public:
    YxCSVQuality() : YxCSVLoadBase("cs_Quality") {}

    const tagQuality* GetValue(int32_t code) const;    // logs and returns null if unknown

protected:
    bool Store(tagQuality row) override;    // also saves the row in the options file
};
}    // namespace game
