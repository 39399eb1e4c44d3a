#include "game/settings/YxInGameOption.h"

#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"

namespace game
{
GraphicsQuality RecommandQuality(const engine::Device& device)
{
    constexpr int drawnByTheProcessor = 3;
    if (!device.graphicsName.empty() &&
        engine::Quality::For(device.graphicsName).level <= drawnByTheProcessor)
        return GraphicsQuality::Low;

    const bool hasOldShaders = device.graphicsLevel <= 29;
    const bool isSlow = device.processorMegahertz < 2000;
    if (hasOldShaders && isSlow)
        return GraphicsQuality::Low;
    return hasOldShaders || isSlow || device.processors <= 3 ? GraphicsQuality::Medium
                                                             : GraphicsQuality::High;
}

int PictureHeight(int screenWidth, int screenHeight, bool isWhole)
{
    constexpr float PreferWidth = 1280;
    constexpr float PreferHeight = 1080;
    constexpr float ScreenDivision = 0.625f;

    const float width = static_cast<float>(std::max(screenWidth, screenHeight));
    const float height = static_cast<float>(std::min(screenWidth, screenHeight));
    if (isWhole || width <= 0)
        return static_cast<int>(std::min(height, PreferHeight));
    return static_cast<int>(height / width * std::min(PreferWidth, width * ScreenDivision));
}

void YxInGameOption::SetType()
{
    const YxOptions& options = YxOptions::Get();
    m_eQuality = options.GraphicsQualityOption;

    engine::Quality& engine = engine::Quality::Now();
    engine.resolution =
        PictureHeight(engine::Screen::Width(), engine::Screen::Height(), options.ResolutionOption);
    engine.longestParticleStep = 0.1f;

    const tagQuality* const row =
        YxCSVDataPool::Init().IfQualityTable.GetValue(static_cast<int32_t>(m_eQuality));
    if (row)
    {
        m_RankUpdateTime = row->f_RankUpdateTime;
        m_AILapUpdateTime = row->f_AILapUpdateTime;
        m_LocalLapUpdateTime = row->f_LocalLapUpdateTime;
        m_UISpeedUpdateTime = row->f_UISpeedUpdateTime;
        m_UITimeUpdateTime = row->f_UITimeUpdateTime;
        m_ParticleCountDivision = row->f_ParticleCountDivision;
        m_TrailTimeDivision = row->f_TrailTimeDivision;
        m_TrailMinVertexDisMultiply = row->f_TrailMinVertexDisMultiply;
        m_TrailEndCapDivision = row->f_TrailEndCapDivision;
        m_SkidMarkDivision = row->f_SkidMarkDivision;
        m_DriftEffectMultiply = row->f_DriftEffectMultiply;
        m_VehicleDistanceValue = row->f_VehicleDistanceValue;
        m_CameraFarValue = row->f_CameraFarValue;
        m_PostFx = row->i_PostProcessing >= 1;

        engine.level = row->i_QualityLevel;
        engine.detail = row->f_LodBias;
        engine.frameRate = row->i_TargetFrameRate;
        engine.antiAliasing = row->i_AntiAliasing >= 1 ? 4 : 0;
    }
    YxEventManager::Init().Broadcast("SetGraphicsQuality");
}
}    // namespace game
