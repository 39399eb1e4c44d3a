// One effect of a car: up to three sets of particles and clips, which its template lists.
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
    bool m_IsOnce = false;    // else it loops; the steps of a sequence stay as they are
    bool m_IsCross = false;
    float m_IsCrossLength = 0;    // seconds of that cross-fade
};

struct EffectPlayInfo
{
    RECORD(EffectPlayInfo)
    std::vector<engine::Handle<engine::ParticleSystem>> m_Effect;    // each with those below it
    std::vector<EffectAniInfo> m_AniEach;
    std::vector<EffectAniInfo> m_AniSequence;    // one after the other; the last is for the stop
};

struct EffectInfo
{
    RECORD(EffectInfo)
    engine::Handle<engine::SceneObject> m_ObjEffectTarget;    // without it the set does nothing
    std::vector<EffectPlayInfo> m_ListEffect;
};

class YxNewEffect : public engine::Component
{
    COMPONENT(YxNewEffect, engine::Component)

public:
    // Both ways the particles that are there vanish. The car uses set 0; clips may call the others.
    void PlayEffect0() { PlayEffect(0, true); }
    void PlayEffect1() { PlayEffect(1, true); }
    void PlayEffect2() { PlayEffect(2, true); }
    void PlayEffectOnce0() { PlayEffect0(); }
    void StopEffect0() { PlayEffect(0, false); }
    void StopEffect1() { PlayEffect(1, false); }
    void StopEffect2() { PlayEffect(2, false); }

private:
    void PlayEffect(size_t set, bool isPlay);
    engine::Routine AniSeqStart(std::vector<EffectAniInfo> steps);
    engine::Routine AniSeqStop(EffectAniInfo last);

    std::vector<EffectInfo> m_ArrEffectInfo;
    engine::RoutineHandle m_Sequence;
};
}    // namespace game
