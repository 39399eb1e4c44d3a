/*
 * Shows particle effects for a set time after a clip starts. Play runs one routine for each
 * binding with the clip's name, and the routine waits, shows the effect, waits again and hides it.
 * Stop ends a running routine and hides its effect at once.
 */
#include "game/presentation/kart/effects/YxCharEffectStart.h"

namespace game
{
using AniEffect = YxCharEffectStart::AniEffect;
DESCRIBE(AniEffect, m_CharAniName, m_Length, m_LengthEnd, m_CharEffect)
DESCRIBE(YxCharEffectStart, m_AniEffect)

static void ShowBoundEffect(const AniEffect& binding, bool isShown)
{
    if (!binding.m_CharEffect)
        return;
    binding.m_CharEffect->Object().SetActive(isShown);
    if (isShown)
        binding.m_CharEffect->Play();
}

void YxCharEffectStart::OnCreate()
{
    for (const AniEffect& binding : m_AniEffect)
        ShowBoundEffect(binding, false);
}

void YxCharEffectStart::Play(std::string_view clip)
{
    for (AniEffect& binding : m_AniEffect)
        if (binding.m_CharAniName == clip && binding.m_Length != 0)
        {
            // Otherwise the earlier routine would go on and hide the effect in the middle of the
            // new run.
            binding.m_EffectRoutine.Stop();
            binding.m_EffectRoutine = Run(StartEffect(binding));
        }
}

void YxCharEffectStart::Stop(std::string_view clip)
{
    for (const AniEffect& binding : m_AniEffect)
        if (binding.m_CharAniName == clip && binding.m_EffectRoutine &&
            !binding.m_EffectRoutine.HasEnded())
        {
            binding.m_EffectRoutine.Stop();
            ShowBoundEffect(binding, false);
        }
}

// Takes a copy of the binding, so the waits don't depend on a reference into m_AniEffect. Each
// wait is limited to 10 seconds: with m_Length 12 and m_LengthEnd 3, the effect shows at 10 and
// hides at 13.
engine::Routine YxCharEffectStart::StartEffect(AniEffect binding)
{
    constexpr float MaxEffectSeconds = 10;
    co_await engine::Seconds(std::min(binding.m_Length, MaxEffectSeconds));
    ShowBoundEffect(binding, true);
    co_await engine::Seconds(std::min(binding.m_LengthEnd, MaxEffectSeconds));
    ShowBoundEffect(binding, false);
}
}    // namespace game
