/*
 * Checks how driving close behind another kart charges a slipstream, what it pays, and what ends
 * it early. The fixture brings the rear kart up to speed and then enables the slipstream, so the
 * tests measure from that moment. Events counted by the master show activation and the end of the
 * effect.
 */
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

// Two identical karts, one behind the other, at speed.
class SlipStreamTest : public KartTest
{
protected:
    SlipStreamTest()
    {
        AddFlatGround();
        StartRace();
        ReachSpeed(m_Kart, 100);
        m_Kart.m_SlipStream.SetOption(true);
    }

    int ActivationCount() const { return m_Master.CountOf(YxVehicleEvent::Type::SLIP_STREAM_ON); }

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    YxVehicleRemoteController& m_Leader = AddKart({0, 0.1f, 10}, 0, DqPlayerType::AI);
};

TEST_F(SlipStreamTest, TwoSecondsBehindAKartAddToTheGauge)
{
    Drive(1.9f);
    EXPECT_EQ(ActivationCount(), 0);
    const float gauge = m_Kart.m_DriftGauge->m_DriftGaugeAccum;
    Drive(0.3f);
    EXPECT_EQ(m_Kart.m_Statistics->m_TotalSlipstreamCount, 1);
    EXPECT_NEAR(m_Kart.m_DriftGauge->m_DriftGaugeAccum, gauge + 0.1f, 0.01f);
    // 2.2 s have passed by now, so the slipstream ends at about 5 s, three seconds after the
    // charge was complete.
    EXPECT_NEAR(DriveUntil([&] { return !m_Kart.m_SlipStream->m_OnSlipStreamActive; }), 2.8f, 0.1f);
}

TEST_F(SlipStreamTest, CrashEndsTheCharge)
{
    Drive(1.5f);
    ASSERT_TRUE(m_Kart.m_SlipStream->m_InSlipStreamSpace);
    m_Kart.m_SlowDowns.SlowInstant(0.9f);
    // Makes 2.5 s in total, enough for an activation if the crash had not ended the charge.
    Drive(1);
    EXPECT_FALSE(m_Kart.m_SlipStream->m_InSlipStreamSpace);
    EXPECT_EQ(ActivationCount(), 0);
}

TEST_F(SlipStreamTest, FinishingEndsTheSlipstreamAndItsSound)
{
    struct SoundRecorder : RaceSound
    {
        SoundRecorder() { YxGameGlobals::Use(this); }
        // The recorder is local to this test, so the global pointer must not outlive it. The cast
        // gives the null pointer a type for Use().
        ~SoundRecorder() override { YxGameGlobals::Use(static_cast<RaceSound*>(nullptr)); }
        void PlaySoundFxLoop(SOUND_FX sound) override { heard.insert(sound); }
        void StopSoundFx(SOUND_FX sound) override { heard.erase(sound); }
        // Holds the loops that are playing now, not a history: stopping a sound removes it.
        std::set<SOUND_FX> heard;
    } recorder;
    Drive(1);
    ASSERT_TRUE(m_Kart.m_SlipStream->m_InSlipStreamSpace);
    ASSERT_TRUE(recorder.heard.contains(SOUND_FX::SLIPSTREAM_AREA));
    m_Kart.m_Progress.SetFinished();
    m_Kart.RaceEndState();
    EXPECT_FALSE(m_Kart.m_SlipStream->m_InSlipStreamSpace);
    // Finishing and the end of the race both run, yet the effect may be switched off just once.
    EXPECT_EQ(m_Master.CountOf(YxVehicleEvent::Type::SLIP_STREAM_EFFECT_OFF), 1);
    EXPECT_FALSE(recorder.heard.contains(SOUND_FX::SLIPSTREAM_AREA));
}
