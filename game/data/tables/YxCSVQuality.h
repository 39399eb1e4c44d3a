// What the picture may cost, by the quality that the player chose.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct tagQuality
{
    int32_t i_Code = 0;    // 0 low, 1 medium, 2 high

    // Seconds between two updates of what the player reads.
    float f_RankUpdateTime = 0;
    float f_AILapUpdateTime = 0;
    float f_LocalLapUpdateTime = 0;
    float f_UISpeedUpdateTime = 0;
    float f_UITimeUpdateTime = 0;

    // Effects are thinned out by these.
    float f_ParticleCountDivision = 0;
    float f_TrailTimeDivision = 0;
    float f_TrailMinVertexDisMultiply = 0;
    float f_TrailEndCapDivision = 0;
    float f_SkidMarkDivision = 0;
    float f_DriftEffectMultiply = 0;

    float f_VehicleDistanceValue = 0;    // seconds between two measurements of a kart's way
    float f_CameraFarValue = 0;          // metres
    float f_UpdateSearchTargetDuration = 0;
    int32_t i_AntiAliasing = 0;
    int32_t i_QualityLevel = 0;
    float f_LodBias = 0;
    int32_t i_TargetFrameRate = 0;
    int32_t i_PostProcessing = 0;
    std::string s_Comment;

    static std::span<const TableColumn> Columns();

    // Writes the values into the player's options file, each under its name and the code.
    void SaveFile() const;
    void LoadFile();    // and reads them back; what the file lacks stays
};

class YxCSVQuality : public YxCSVLoadBase<tagQuality, &tagQuality::i_Code>
{
public:
    YxCSVQuality() : YxCSVLoadBase("cs_Quality") {}

    const tagQuality* GetValue(int32_t code) const;    // none, with a line in the log, if absent

protected:
    bool Store(tagQuality row) override;    // in the options file, too
};
}    // namespace game
