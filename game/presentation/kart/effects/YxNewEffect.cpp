/*
 * Starts and stops numbered sets of particle systems and clips, all through PlayEffect. Single
 * clips are switched directly, while a sequence runs as a routine that keeps its last clip for the
 * stop. The component has one m_Sequence for all sets, so a new sequence stops the one before it.
 */
#include "game/presentation/kart/effects/YxNewEffect.h"

#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(EffectAniInfo, m_Animation, m_AniName, m_IsOnce, m_IsCross, m_IsCrossLength)
DESCRIBE(EffectPlayInfo, m_Effect, m_AniEach, m_AniSequence)
DESCRIBE(EffectInfo, m_ObjEffectTarget, m_ListEffect)
DESCRIBE(YxNewEffect, m_ArrEffectInfo, PlayEffect0, PlayEffect1, PlayEffect2, PlayEffectOnce0,
         StopEffect0, StopEffect1, StopEffect2)

namespace
{
// Callers must check m_Animation first.
void BeginEffectClip(const EffectAniInfo& clip)
{
    clip.m_IsCross ? clip.m_Animation->CrossFade(clip.m_AniName, clip.m_IsCrossLength)
                   : clip.m_Animation->Play(clip.m_AniName);
}

void SwitchEffectClip(const EffectAniInfo& clip, bool isOn)
{
    if (!clip.m_Animation)
        YxLog::Err("해당 Ani + Animation오브젝트의 애니메이션이 없음");
    else if (clip.m_AniName.empty())
        YxLog::Err("해당 Ani + AniName오브젝트의 애니메이션 이름이 없음");
    else if (!isOn)
        clip.m_Animation->Stop();
    else
    {
        clip.m_Animation->SetLoop(clip.m_AniName, !clip.m_IsOnce);
        BeginEffectClip(clip);
    }
}
}    // namespace

void YxNewEffect::PlayEffect(size_t set, bool isOn)
{
    // A set that isn't listed is ignored, so a template needs to fill only the sets it uses.
    if (set >= m_ArrEffectInfo.size() || !m_ArrEffectInfo[set].m_ObjEffectTarget)
        return;
    for (const EffectPlayInfo& entry : m_ArrEffectInfo[set].m_ListEffect)
    {
        for (const auto& emitter : entry.m_Effect)
            if (emitter)
            {
                // Clearing and stopping first makes Play start afresh, even if the emitter was
                // already running.
                emitter->Clear();
                emitter->Stop();
                if (isOn)
                    emitter->Play();
            }
        for (const EffectAniInfo& clip : entry.m_AniEach)
            SwitchEffectClip(clip, isOn);
        if (entry.m_AniSequence.empty() || !Object().IsActiveInTree())
            continue;
        // Keeps the remaining steps of a start sequence from playing over the stop clip.
        m_Sequence.Stop();
        m_Sequence =
            Run(isOn ? AniSeqStart(entry.m_AniSequence) : AniSeqStop(entry.m_AniSequence.back()));
    }
}

engine::Routine YxNewEffect::AniSeqStart(std::vector<EffectAniInfo> steps)
{
    // Changes only this routine's copy. For clips A, B, C, the start plays A and B, and AniSeqStop
    // plays C. The list must not be empty, which PlayEffect checks.
    steps.pop_back();
    for (const EffectAniInfo& step : steps)
    {
        if (!step.m_Animation)
            co_return;
        BeginEffectClip(step);
        co_await engine::Seconds(step.m_Animation->Length(step.m_AniName));
    }
}

engine::Routine YxNewEffect::AniSeqStop(EffectAniInfo last)
{
    if (!last.m_Animation)
        co_return;
    // Cross-fades whatever m_IsCross says.
    last.m_Animation->CrossFade(last.m_AniName, last.m_IsCrossLength);
    co_await engine::Seconds(last.m_Animation->Length(last.m_AniName));
    if (last.m_Animation)
        last.m_Animation->Stop();
}
}    // namespace game
