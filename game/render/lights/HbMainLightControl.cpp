/*
 * Dims a light in small steps and then brightens it again, all in one routine. The intensity
 * recorded in OnStart determines the dimmed level and is the ceiling for the way back.
 */
#include "game/render/lights/HbMainLightControl.h"

#include "engine/render/Light.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbMainLightControl, m_Intencity, m_DarkenPercentForIntencity, DarkenLight, CoroutineDarken)

void HbMainLightControl::OnStart()
{
    if (const auto* light = Get<engine::Light>())
        m_Intencity = light->Intensity();
}

void HbMainLightControl::DarkenLight(float InDuration, float InDarkPercent)
{
    m_DarkenPercentForIntencity = InDarkPercent;
    // Two routines running at once would work against each other on the same light.
    Stop("CoroutineDarken");
    Start("CoroutineDarken", InDuration);
}

engine::Routine HbMainLightControl::CoroutineDarken(float duration)
{
    // Both the change in intensity per step and the seconds between two steps.
    constexpr float Step = 0.033f;
    const engine::Handle<engine::Light> light = Get<engine::Light>();
    const float start = YxGameGlobals::GetRealTime();
    const float minIntensity = m_Intencity * m_DarkenPercentForIntencity;
    while (light)
    {
        // From 1 down to 0.3 takes 22 steps. The duration includes this descent, so a short one
        // ends it before minIntensity is reached.
        light->SetIntensity(std::max(light->Intensity() - Step, minIntensity));
        if (YxGameGlobals::GetRealTime() - start > duration)
            break;
        co_await engine::Seconds(Step);
    }
    while (light)
    {
        const float intensity = light->Intensity() + Step;
        light->SetIntensity(std::min(intensity, m_Intencity));
        // This tests the unclamped value, because the clamped one never exceeds m_Intencity.
        if (intensity > m_Intencity)
            break;
        co_await engine::Seconds(Step);
    }
}
}    // namespace game
