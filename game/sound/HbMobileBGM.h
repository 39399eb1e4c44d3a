// Music that belongs to a scene: a piece for the scene's theme and, in the last lap, a transition
// to urgent music. No scene uses it, as it would play over the music of YxInGame_BGM_Controll.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/reflect/Enum.h"

namespace game
{
DESCRIBED_ENUM(THEME, THEME_SHALALA_BEACH, THEME_SENTRA_CITY, THEME_STADIUM, THEME_CAVREL,
               THEME_MAX)

class HbMobileBGM : public engine::Component
{
    COMPONENT(HbMobileBGM, engine::Component)

public:
    enum TYPE_BGM
    {
        BGM,
        BRIDGE,
        URGENCY,
        GOAL,
        RACEOVER,
        RETIRE,
        MAX
    };

    inline static engine::Handle<HbMobileBGM> m_ScriptBGM;    // the scene's component, or null

    void StopBGM();
    void MakeLowVolumeOnTutorial(bool pause);
    void BGMUrgency() { Start("ChangeBGMUrgency"); }
    void Goal() { PlayAlone(GOAL); }
    void RaceOver(bool IsRetired) { IsRetired ? Retired() : RaceOver(); }
    void RaceOver() { PlayAlone(RACEOVER); }
    void Retired() { PlayAlone(RETIRE); }

    const engine::AudioSource& SourceOf(TYPE_BGM type) const { return *m_BGM[type]; }

protected:
    void OnCreate() override;
    void OnStart() override { Start(&HbMobileBGM::Begin); }
    void OnDestroy() override;

private:
    using Clip = std::shared_ptr<engine::Sound>;

    Clip PickMusic() const;
    void PlayAlone(TYPE_BGM type);
    void Play(TYPE_BGM type);
    engine::Routine Begin();
    engine::Routine ChangeBGMUrgency();
    engine::Routine FadeOut(TYPE_BGM type, float seconds, double (*clock)());

    float m_BGMTempoDelay = 0;          // seconds from BGMUrgency until the music changes
    float m_BGMBridgeMixTime = 1.5f;    // fade-out of the theme's music, in seconds
    float m_BGMUrgentMixTime = 1.5f;    // fade-out of m_BGM_Bridge, in seconds
    THEME m_Theme = THEME::THEME_SHALALA_BEACH;
    std::vector<Clip> m_BGM_ShalalaBeach;
    std::vector<Clip> m_BGM_SentraCity;
    std::vector<Clip> m_BGM_Stadium;
    std::vector<Clip> m_BGM_Cavrel;
    Clip m_BGM_Bridge;    // transition to the urgent music; can be null
    Clip m_BGM_Urgency;
    Clip m_BGM_Goal;
    Clip m_BGM_RaceOver;
    Clip m_BGM_Retire;

    std::array<engine::Handle<engine::AudioSource>, MAX> m_BGM;
};
}    // namespace game
