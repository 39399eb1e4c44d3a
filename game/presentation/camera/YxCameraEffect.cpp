/*
 * Switches the effects over the view. Wind particles are touched only when their state changes,
 * while the boost lines and the hammer's cracks each have a routine that hides them again. That
 * routine is stopped before a new one starts, so an old one can't cut a new effect short.
 * RushingLines works apart from this and animates the picture on its own object.
 */
#include "game/presentation/camera/YxCameraEffect.h"

#include "engine/math/Random.h"
#include "engine/render/Screen.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/presentation/camera/ScreenInk.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
DESCRIBE(YxCameraEffect, m_BoosterEffect, m_HammerCrashScreen, m_HammerEffectFadeTime, m_Ink,
         EndWithBoost, HammerCrash)
DESCRIBE(RushingLines, m_Interval, m_FadeInSeconds, m_Alpha)

static constexpr size_t StrongestBoost = 3;

void YxCameraEffect::OnCreate()
{
    ShowBoost3Effect(false);
    ShowHammerCrash(false);
}

void YxCameraEffect::SettingWindEffectForCurrentSpeed(int level)
{
    // Index 0 stands for level 1: level 2 shows index 1 alone, and level 0 hides all three.
    for (size_t index = 0; index < m_IsWindShown.size(); ++index)
        ShowWind(index, int(index) + 1 == level);
}

void YxCameraEffect::ShowWind(size_t index, bool shown)
{
    // The state is stored even if there is no effect to play, so IsUISpeedEffect reports what was
    // asked for. Asking twice for the same state doesn't restart the particles.
    const bool changes = std::exchange(m_IsWindShown[index], shown) != shown;
    if (changes && index < m_BoosterEffect.size() && m_BoosterEffect[index])
        PlayStopPSChildren(*m_BoosterEffect[index], shown);
}

void YxCameraEffect::ShowBoost3Effect(bool shown)
{
    Stop(&YxCameraEffect::EndWithBoost);
    // EndWithBoost uses this entry without a check of its own, so it may start only after this
    // test.
    if (m_BoosterEffect.size() <= StrongestBoost || !m_BoosterEffect[StrongestBoost])
        return;
    m_BoosterEffect[StrongestBoost]->SetActive(shown);
    if (shown)
        Start(&YxCameraEffect::EndWithBoost);
}

engine::Routine YxCameraEffect::EndWithBoost()
{
    const auto isBoosted = []
    {
        // Looked up anew each frame, so the effect also ends if there is no local car any more.
        const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
        return car && car->m_Boosts.HasBoostType(eBoostType::GAUGE_3);
    };
    while (isBoosted())
        co_await engine::NextFrame();
    m_BoosterEffect[StrongestBoost]->SetActive(false);
}

void YxCameraEffect::StartHammerCrash()
{
    // A second blow restarts the time: with 5 s, blows at 0 s and 3 s show the cracks until 8 s.
    Stop(&YxCameraEffect::HammerCrash);
    Start(&YxCameraEffect::HammerCrash);
}

engine::Routine YxCameraEffect::HammerCrash()
{
    ShowHammerCrash(true);
    co_await engine::Seconds(m_HammerEffectFadeTime);
    ShowHammerCrash(false);
}

void YxCameraEffect::StopHammerCrash()
{
    Stop(&YxCameraEffect::HammerCrash);
    ShowHammerCrash(false);
}

void YxCameraEffect::ShowHammerCrash(bool shown)
{
    if (m_HammerCrashScreen)
        m_HammerCrashScreen->SetEnabled(shown);
}

void YxCameraEffect::ShowInk(bool isUpgraded)
{
    if (m_Ink)
        m_Ink->Splash(isUpgraded ? PaintValues::m_PaintTimeUpgrade : PaintValues::m_PaintTime,
                      PaintValues::m_PaintCleanStartTime);
}

void YxCameraEffect::WipeInk()
{
    if (m_Ink)
        m_Ink->Wipe();
}

void YxCameraEffect::End()
{
    Object().Destroy();
}

void RushingLines::LateFrame(float seconds)
{
    auto* const picture = Get<engine::ScreenPicture>();
    // While time stands still, the lines neither fade in nor flip.
    if (!picture || seconds <= 0)
        return;
    m_Age += seconds;
    picture->SetColour({1, 1, 1, m_Alpha * std::min(1.0f, m_Age / m_FadeInSeconds)});
    m_SecondsToNextFlip -= seconds;
    const std::shared_ptr<engine::Material> material = picture->OwnMaterial();
    if (m_SecondsToNextFlip > 0 || !material)
        return;
    // Set afresh rather than added to, so a long frame causes one flip and no burst of them
    // afterwards.
    m_SecondsToNextFlip = m_Interval;

    // Flip the texture at random on both axes, and scale it a little.
    static engine::Random random;
    const float size = random.Range(0.8f, 1.0f);
    const glm::vec2 scale(random.Fraction() < 0.5f ? size : -size,
                          random.Fraction() < 0.5f ? size : -size);
    material->SetTextureScale("_MainTex", scale);
    material->SetTextureOffset("_MainTex", (glm::vec2(1) - scale) * 0.5f);
}
}    // namespace game
