/*
 * Drives one kart and listens to its engine through two audio sources, one for the running engine
 * and one for the idle. The kart's speed and throttle determine pitch and volume while the world
 * runs, so each check follows a stretch of driving. The second test lays several reasons for
 * silence over each other and checks that ending one doesn't lift another.
 */
#include "game/sound/YxSoundController.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class EngineSoundTest : public OneKartTest
{
protected:
    // The controller must be declared before the two sources, since members are initialised in
    // this order and both are fetched from it.
    YxSoundController& m_Sound = SceneObject::Create("Sound").Add<YxSoundController>();
    const AudioSource& m_Engine = *m_Sound.GetSoundFx(SOUND_FX::ENGINE);
    const AudioSource& m_Idle = *m_Sound.GetSoundFx(SOUND_FX::ENGINE_IDLE);
};

TEST_F(EngineSoundTest, ItsPitchFollowsTheSpeed_AndSinksIntoTheIdleWithoutThrottle)
{
    for (const auto& [fraction, pitch] : {std::pair(0.75f, 0.92f), {0.99f, 1.06f}})
    {
        ReachSpeed(m_Kart, fraction * m_Kart.m_Drive->m_MaxSpeedPerHourDefault);
        EXPECT_NEAR(m_Engine.Pitch(), pitch, 0.03f);
    }
    EXPECT_TRUE(m_Engine.IsPlaying() && m_Engine.IsLoop());
    EXPECT_FALSE(m_Idle.IsPlaying());

    m_Kart.m_Drive.SetRacing(false);    // in a race, the kart accelerates by itself
    Drive(1);
    // Without throttle the pitch falls by the factor e per second: from 1.06 to about 0.39 after
    // one.
    EXPECT_NEAR(m_Engine.Pitch(), 1.06f * std::exp(-1.0f), 0.03f);
    EXPECT_TRUE(m_Idle.IsPlaying());
    EXPECT_GT(m_Idle.Volume(), m_Engine.Volume());
}

TEST_F(EngineSoundTest, IsSilentDuringPausesAndAfterTheGoal)
{
    const auto isAudible = [&]
    {
        Drive(0.1f);
        return m_Engine.IsPlaying() || m_Idle.IsPlaying();
    };
    // A second looping sound shows that the pause covers more than the engine.
    m_Sound.PlaySoundFxLoop(SOUND_FX::SLIPSTREAM_AREA);
    m_Sound.PauseSound(true);
    EXPECT_FALSE(isAudible());
    EXPECT_FALSE(m_Sound.GetSoundFx(SOUND_FX::SLIPSTREAM_AREA)->IsPlaying());
    m_Sound.PauseSound(false);
    EXPECT_TRUE(isAudible());
    // The engine stays silent for as long as this hold exists. Neither a respawn nor the end of a
    // general pause may bring it back.
    Hold rush = m_Sound.PauseEngineSound();
    m_Kart.m_Respawn.ForceReset();
    m_Sound.PauseSound(true);
    m_Sound.PauseSound(false);
    Drive(1);
    EXPECT_FALSE(isAudible()) << "the engine must stay silent during the whole rush";
    // Assigning an empty hold releases the old one, and the engine can be heard again.
    rush = {};
    EXPECT_TRUE(isAudible());
    m_Master.Enter(GameState::GOAL_IN);
    EXPECT_FALSE(isAudible());
}
