// One effect of a car: up to three sets of particles and clips, listed in its template.
//
//     { "type": "YxNewEffect", "m_ArrEffectInfo": [
//         { "m_ObjEffectTarget": "Flame", "m_ListEffect": [ { "m_Effect": [ "Flame" ] } ] } ] }
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"

namespace game
{
struct EffectAniInfo
{
    RECORD(EffectAniInfo)
    engine::Handle<engine::ClipPlayer> m_Animation;
    std::string m_AniName;
    bool m_IsOnce = false;    // if false, the clip loops; clips in a sequence ignore this
    bool m_IsCross = false;
    float m_IsCrossLength = 0;    // duration of the cross-fade, in seconds
};

struct EffectPlayInfo
{
    RECORD(EffectPlayInfo)
    // Each particle system also plays those of its child objects.
    std::vector<engine::Handle<engine::ParticleSystem>> m_Effect;
    std::vector<EffectAniInfo> m_AniEach;
    // When the effect starts, all clips but the last play one after the other. The last clip plays
    // when the effect stops.
    std::vector<EffectAniInfo> m_AniSequence;
};

struct EffectInfo
{
    RECORD(EffectInfo)
    engine::Handle<engine::SceneObject> m_ObjEffectTarget;    // if null, m_ListEffect isn't played
    std::vector<EffectPlayInfo> m_ListEffect;
};

class YxNewEffect : public engine::Component
{
    COMPONENT(YxNewEffect, engine::Component)

public:
    // Play or stop the entry of m_ArrEffectInfo with the same number. Both remove existing
    // particles. The car uses number 0; clips may call the functions for the others.
    void PlayEffect0() { PlayEffect(0, true); }
    void PlayEffect1() { PlayEffect(1, true); }
    void PlayEffect2() { PlayEffect(2, true); }
    void PlayEffectOnce0() { PlayEffect0(); }
    void StopEffect0() { PlayEffect(0, false); }
    void StopEffect1() { PlayEffect(1, false); }
    void StopEffect2() { PlayEffect(2, false); }

private:
    void PlayEffect(size_t set, bool isOn);
    engine::Routine AniSeqStart(std::vector<EffectAniInfo> steps);
    engine::Routine AniSeqStop(EffectAniInfo last);

    std::vector<EffectInfo> m_ArrEffectInfo;
    engine::RoutineHandle m_Sequence;
};
}    // namespace game
