// Plays a driver's particle effects together with clips, such as the stars after a hammer's blow.
#pragma once

#include "engine/particles/ParticleSystem.h"

namespace game
{
class YxCharEffectStart : public engine::Component
{
    COMPONENT(YxCharEffectStart, engine::Component)

public:
    struct AniEffect
    {
        RECORD(AniEffect)
        std::string m_CharAniName;
        // Seconds from the start of the clip to the start of the effect. If 0, the effect never
        // plays.
        float m_Length = 0;
        float m_LengthEnd = 0;    // duration of the effect, in seconds
        engine::Handle<engine::ParticleSystem> m_CharEffect;
        engine::RoutineHandle m_EffectRoutine;
    };

    void Play(std::string_view clip);
    void Stop(std::string_view clip);

protected:
    void OnCreate() override;

private:
    engine::Routine StartEffect(AniEffect binding);

    std::vector<AniEffect> m_AniEffect;
};
}    // namespace game
