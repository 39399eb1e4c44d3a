/*
 * Turns a graphics quality into concrete values: engine settings, HUD update intervals, and
 * reductions for particles and trails. SetType reads the saved quality, copies the matching row of
 * the quality table and then sends the event, so listeners find the new values in place. The
 * effect methods use the divisors and multipliers stored by SetType, so effects handled before it
 * get the defaults of the class.
 */
#include "game/settings/YxInGameOption.h"

#include "engine/object/World.h"
#include "engine/particles/Trail.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "game/data/YxCSVDataPool.h"
#include "game/settings/SettingsEvents.h"

namespace game
{
// The number of anti-aliasing samples; 0 where they would cost too much.
static int SamplesFor(const engine::Device& device)
{
    constexpr int MinGraphicsLevel = 35;
    return device.graphicsLevel >= MinGraphicsLevel
               ? engine::Quality::For(device.graphicsName).antiAliasing
               : 0;
}

// Old shaders and a slow processor together give Low, and one of them alone gives Medium. Level 35
// with 2400 MHz gives High with four processors, but Medium with three.
GraphicsQuality RecommandQuality(const engine::Device& device)
{
    const bool hasOldShaders = device.graphicsLevel <= 29;
    const bool isSlow = device.processorMegahertz < 2000;
    if (hasOldShaders && isSlow)
        return GraphicsQuality::Low;
    return hasOldShaders || isSlow || device.processorCount <= 3 ? GraphicsQuality::Medium
                                                                 : GraphicsQuality::High;
}

int RenderHeight(int screenWidth, int screenHeight, bool isNative)
{
    constexpr float PreferWidth = 1280;
    constexpr float PreferHeight = 1080;
    constexpr float ScreenDivision = 0.625f;

    const auto width = static_cast<float>(screenWidth);
    const auto height = static_cast<float>(screenHeight);
    // A width of zero also ends here, because the formula below divides by it.
    if (isNative || width <= 0)
        return static_cast<int>(std::min(height, PreferHeight));
    // Keeps the screen's proportions. 1920x1080 gives a width of 1200 and so 675 rows; 2560x1440
    // would give 1600, which is limited to 1280, and so 720 rows.
    return static_cast<int>(height / width * std::min(PreferWidth, width * ScreenDivision));
}

void YxInGameOption::SetScreen(bool isNative) const
{
    // Computed each time, because the window can be resized.
    engine::Quality::Now().resolution = [isNative]
    { return RenderHeight(engine::Screen::Width(), engine::Screen::Height(), isNative); };
}

void YxInGameOption::SetType(GraphicsQuality defaultQuality)
{
    // Must come before the resolution is loaded, whose default is native only at High.
    m_eQuality = YxSaveGame::Load(s_PrefGraphicsQuality, s_OptionSaveFile, defaultQuality);
    SetScreen(
        YxSaveGame::Load(s_PrefResolution, s_OptionSaveFile, m_eQuality == GraphicsQuality::High));

    engine::Quality& engine = engine::Quality::Now();
    engine.maxParticleStep = 0.1f;

    const tagQuality* const row =
        YxCSVDataPool::Init().IfQualityTable.GetValue(static_cast<int32_t>(m_eQuality));
    // Without a row, the values set earlier stay in force, and the event is still sent.
    if (row)
    {
        m_RankUpdateTime = row->f_RankUpdateTime;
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
        engine.antiAliasing = row->i_AntiAliasing >= 1 ? SamplesFor(engine::ThisDevice()) : 0;
    }
    GraphicsQualityApplied.Send();
}

void YxInGameOption::ReduceParticles(engine::ParticleSystem& system) const
{
    // With a divisor of 2, 30 particles become 15, and 100 become 20 because of the upper limit.
    // The result is based on the current count, so a second call on the same system reduces it
    // again.
    if (m_ParticleCountDivision > 1 && system.MaxCount() >= 2)
        system.SetMaxCount(static_cast<int>(engine::Clamp(
            static_cast<float>(system.MaxCount()) / m_ParticleCountDivision, 1.0f, 20.0f)));
}

void YxInGameOption::SetParticleSystem(const engine::SceneObject& effect) const
{
    constexpr float minValue = 0.02f;
    constexpr float maxValue = 20;
    using engine::Search::WithInactive;    // some parts are enabled later
    for (auto* const system : effect.GetAllInSubtree<engine::ParticleSystem>(WithInactive))
        ReduceParticles(*system);
    for (auto* const trail : effect.GetAllInSubtree<engine::Trail>(WithInactive))
    {
        // A duration of zero is left alone, because the clamp would raise it to 0.02. Otherwise
        // 0.5 seconds divided by 2 gives 0.25.
        if (trail->Duration() > 0 && m_TrailTimeDivision > 1)
            trail->SetDuration(
                engine::Clamp(trail->Duration() / m_TrailTimeDivision, minValue, maxValue));
        // A larger distance between vertices means fewer of them in the trail.
        if (trail->MinVertexDistance() > 0 && m_TrailMinVertexDisMultiply > 1)
            trail->SetMinVertexDistance(engine::Clamp(
                trail->MinVertexDistance() * m_TrailMinVertexDisMultiply, minValue, maxValue));
        // The fraction is cut off: 3 vertices divided by 2 leave 1. There is no lower limit, so 2
        // divided by 4 leave none.
        if (trail->CapVertexCount() >= 2 && m_TrailEndCapDivision > 1)
            trail->SetCapVertexCount(static_cast<int>(std::min(
                static_cast<float>(trail->CapVertexCount()) / m_TrailEndCapDivision, maxValue)));
    }
}

void YxInGameOption::CheckTrackParticle() const
{
    const auto all = engine::World::Get().FindComponents<engine::ParticleSystem>();
    CheckItemBox(all);
}

void YxInGameOption::CheckItemBox(std::span<engine::ParticleSystem* const> systems) const
{
    // At High the systems keep their own counts, whatever the divisor is. SetParticleSystem has no
    // such exception.
    if (m_eQuality == GraphicsQuality::High)
        return;
    for (engine::ParticleSystem* system : systems)
        if (system)
            ReduceParticles(*system);
}
}    // namespace game
