/*
 * SetAction replays the particles and starts two routines, and whichever finishes first marks the
 * item as arrived.
 */
#include "game/hud/pad/YxIngameUISkillAction.h"

#include "engine/particles/ParticleSystem.h"

namespace game
{
DESCRIBE(YxIngameUISkillAction, Effect, ShowIcon, CheckEffectFinish)

void YxIngameUISkillAction::SetAction()
{
    if (!Object().IsActiveInTree())
        return;
    for (const auto& effect : Effect)
        Replay(*effect);
    // Otherwise the timer of the previous item could end the new arrival too early.
    StopAllRoutines();
    Start(&YxIngameUISkillAction::ShowIcon);
    Start(&YxIngameUISkillAction::CheckEffectFinish);
}

void YxIngameUISkillAction::ResetSkillAction()
{
    for (const auto& effect : Effect)
    {
        effect->Clear();
        effect->Stop();
    }
    m_HasEnded = true;
}

engine::Routine YxIngameUISkillAction::ShowIcon()
{
    m_HasEnded = false;
    co_await engine::RealSeconds(0.5f);
    m_HasEnded = true;
}

engine::Routine YxIngameUISkillAction::CheckEffectFinish()
{
    while (std::ranges::any_of(Effect, [](const auto& effect) { return effect->IsAlive(); }))
        co_await engine::NextFrame();
    // Particles that die before the half second is over end the arrival early. Later, this only
    // repeats the reset.
    ResetSkillAction();
}
}    // namespace game
