/*
 * Plays short races and checks how the boosts and the drift gauge show on the race pad: the start
 * booster, the charge earned by drifting, the moment booster, and the nitro steps with their
 * effects. A test brings the car into a state, by keys and touches or by calling the car and the
 * HUD directly, runs the world for some frames, and then compares the car's boost state with the
 * visible parts. Timing matters, because the fixture's key and touch helpers run frames too, so a
 * tap adds to the waits around it.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/core/YxEventManager.h"
#include "game/hud/pad/YxIngameUIGauge.h"
#include "tests/game/hud/pad/PadFixture.h"
#include "tests/game/vehicle/MutableState.h"

using namespace engine;
using namespace game;

TEST_F(PadTest, StartBoosterWorksOnlyInTheLastSecondOfTheCount)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
    {
        Begin(mode);
        m_World.RunSeconds(1);
        EXPECT_TRUE(IsShown("StartBooster") && !IsShown("StartBooster/Lit"));
        // A tap runs four frames, so the next check comes about 0.05 + 1 + 0.07 + 1.7 = 2.82
        // seconds after the start. This early tap must neither boost nor use up the booster, which
        // still has to work then.
        TapKey(Key::Space);
        EXPECT_FALSE(Car().m_Boosts->m_OnBoostState);
        m_World.RunSeconds(1.7);
        EXPECT_TRUE(IsShown("StartBooster/Lit"));
        TapKey(Key::Space);
        EXPECT_TRUE(Car().m_Boosts->m_OnBoostState);
        m_World.RunSeconds(2.5);
        EXPECT_FALSE(Car().m_Boosts->m_OnBoostState || IsShown("StartBooster"));
        TapKey(Key::Space);    // no boost, because none is stored
        EXPECT_FALSE(Car().m_Boosts->m_OnBoostState);
    }
}

TEST_F(PadTest, StartBoosterCanBeOfferedInTheMiddleOfARace)
{
    Race();
    YxEventManager::Init().Broadcast("UpdateStartBooster", 2);
    int pressCount = 0;
    Part("StartBooster")
        .Get<CallbackTrigger>()
        ->Pressed.Add([&](SceneObject&, bool) { ++pressCount; });
    // The callback was added between two offers, so a second offer that cleared the button's
    // callbacks would lose it.
    YxEventManager::Init().Broadcast("UpdateStartBooster", 2);
    TapKey(Key::Space);
    // The callback ignores its flag, so one tap counts twice: once for the press and once for the
    // release.
    EXPECT_EQ(pressCount, 2);
    EXPECT_TRUE(Car().m_Boosts->m_OnBoostState);
}

TEST_F(PadTest, ADriftChargesTheGauge_AndItsEndEarnsTheCharge)
{
    Race();
    Hold("SteerRight");
    Tap("Drift");
    Frames(20);
    EXPECT_GT(SpriteAt("Charge").FillAmount(), 0);
    EXPECT_EQ(SpriteAt("Earned").FillAmount(), 0);
    // Releasing the button doesn't end a drift. Two more taps do, and then the charge shows as
    // Earned.
    Tap("Drift");
    Tap("Drift");
    EXPECT_GT(SpriteAt("Earned").FillAmount(), 0);
}

TEST_F(PadTest, AGaugeThatFillsUpBetweenDriftsRestartsFromZero)
{
    Race();
    // The gauge starts 0.003 short of full and gets the rest while the car drives on without a
    // drift. Count must then go to 1 and Earned drop back to almost 0.
    MutableState(Car().m_DriftGauge).m_DriftGaugeAccum = 0.997f;
    Frames(1);
    YxGameGlobals::Hud().DriftEndAction();
    Frames(10);
    ASSERT_GT(SpriteAt("Earned").FillAmount(), 0.99f);
    m_World.RunSeconds(0.5);
    EXPECT_EQ(TextOf("Count"), "1");
    EXPECT_LT(SpriteAt("Earned").FillAmount(), 0.01f);
}

TEST_F(PadTest, TheMomentBoosterWorksOnlyWhileItIsOffered)
{
    Race();
    TapKey(Key::V);
    EXPECT_FALSE(Car().m_Boosts.CheckBooster(BOOST::DRIFT));
    Car().Start("CoroutineDriftOutDelay", 1);
    Frames(2);
    ASSERT_TRUE(IsShown("Offered"));
    TapKey(Key::V);
    EXPECT_TRUE(Car().m_Boosts.CheckBooster(BOOST::DRIFT));
    EXPECT_FALSE(IsShown("Offered"));
}

TEST_F(PadTest, NitroClimbsToTheThirdLevel)
{
    Race();
    EXPECT_EQ(SpriteAt("Nitro/Face").SpriteName(), "None");
    Car().m_DriftGauge.SetLevel(3);
    Frames(1);
    EXPECT_EQ(SpriteAt("Earned").FillAmount(), 1);
    for (int level = 1; level <= 3; ++level)
    {
        const std::string step = "Step" + std::to_string(level);
        // The stored charges count down 3, 2, 1 while the button's face climbs Step1, Step2,
        // Step3.
        EXPECT_EQ(TextOf("Count"), std::to_string(4 - level));
        EXPECT_EQ(SpriteAt("Nitro/Face").SpriteName(), step);
        EXPECT_TRUE(IsShown("Glow"));
        EXPECT_EQ(Part("Embers").IsActive(), level == 3);
        EXPECT_FALSE(IsShown("Blaze"));
        Tap("Nitro");
        EXPECT_TRUE(IsShown("InUse"));
        EXPECT_EQ(SpriteAt("InUse").SpriteName(), step);
        EXPECT_LT(SpriteAt("Earned").FillAmount(), 0.01f);
        ASSERT_TRUE(SpriteAt("Nitro/Cooling").IsEnabled());
        EXPECT_GT(SpriteAt("Nitro/Cooling").FillAmount(), 0.5f);
        // Polls in steps of three frames, so the next tap follows soon after the cooling, while
        // the button still offers the next step. The ASSERT above makes sure that the cooling has
        // begun; otherwise the loop would end at once and the tap would come too early.
        while (level < 3 && SpriteAt("Nitro/Cooling").IsEnabled())
            Frames(3);
    }
    EXPECT_TRUE(IsShown("Blaze") && IsShown("Ribbon"));
    EXPECT_FALSE(IsShown("Glow"));
    m_World.RunSeconds(1);
    EXPECT_TRUE(!SpriteAt("Blaze").IsEnabled() && IsShown("Ribbon"));
    m_World.RunSeconds(4);
    EXPECT_FALSE(IsShown("Ribbon") || IsShown("InUse"));
}

TEST_F(PadTest, ReadySparksBurstOnlyForANewNitroLevel)
{
    Race();
    const ParticleSystem& burst = *Handle(Part("ReadySparks").Get<ParticleSystem>());
    for (const bool isFirst : {true, false})
    {
        // Both passes set level 1, but the sparks may burst in the first one alone. The five
        // seconds at the end of a pass let the boost run out before the next.
        Car().m_DriftGauge.SetLevel(1);
        Frames(3);
        EXPECT_EQ(burst.IsAlive(), isFirst);
        m_World.RunSeconds(1);
        Tap("Nitro");
        ASSERT_TRUE(Car().m_Boosts.CheckBooster(BOOST::GAUGE));
        EXPECT_FALSE(burst.IsAlive());
        m_World.RunSeconds(5);
    }
}

TEST_F(PadTest, TheThirdLevelEffectGoesWhenItIsSwitchedOffDuringItsFade)
{
    Race();
    YxGameGlobals::Hud().SetActive3rdBoostEffect(true);
    Frames(3);
    YxGameGlobals::Hud().SetActive3rdBoostEffect(false);
    Frames(30);
    EXPECT_FALSE(IsShown("Blaze"));
}

TEST_F(PadTest, AnotherThirdLevelBoostRestartsTheEffectsTime)
{
    Race();
    for (int boost = 0; boost < 2; ++boost)
    {
        YxGameGlobals::Hud().SetActive3rdBoostEffect(true);
        m_World.RunSeconds(1);
    }
    // This is two seconds after the first call but one second after the second, and the effect's
    // time must count from the latter.
    EXPECT_TRUE(IsShown("Ribbon") && IsShown("Stars"));
}

// A boost and the moment booster's offer end during the jump. This mustn't bring the buttons back.
TEST_F(PadTest, AScriptedJumpDisablesNitroAndTheMomentBooster)
{
    Race();
    Car().m_DriftGauge.SetLevel(1);
    Car().m_Boosts.CoroutineSpeedUp(
        CreateSpeedUpParameter(1, 1, 0.3f, glm::vec3(0), BOOST::ZONE, 1));
    Car().Start("CoroutineDriftOutDelay", 1);
    Frames(2);
    ASSERT_TRUE(IsShown("Offered") && IsShown("Glow"));
    for (const bool isInScriptedJump : {true, false})
    {
        // The tap on Nitro during the jump must not use up the stored level, because the second
        // pass expects Step1 and a working boost.
        Car().m_Progress.SetJumpState(isInScriptedJump);
        Frames(30);
        EXPECT_EQ(SpriteAt("Nitro/Face").SpriteName(), isInScriptedJump ? "None" : "Step1");
        EXPECT_EQ(IsShown("Glow"), !isInScriptedJump);
        EXPECT_FALSE(IsShown("Offered"));
        TapKey(Key::V);
        Tap("Nitro");
        EXPECT_EQ(Car().m_Boosts.CheckBooster(BOOST::GAUGE), !isInScriptedJump);
        EXPECT_FALSE(Car().m_Boosts.CheckBooster(BOOST::DRIFT));
    }
}

TEST_F(PadTest, NitroIsDisabledWhileTheCarIgnoresInput)
{
    Race();
    Car().m_DriftGauge.SetLevel(1);
    Car().m_Stops.CoroutineStop(0.5f);
    Frames(2);
    EXPECT_FALSE(IsShown("Glow"));
    Tap("Nitro");
    EXPECT_EQ(Car().m_DriftGauge->m_DriftGaugeLevel, 1);
    // With the two frames above and the tap's four, this makes 46 frames or about 0.77 seconds,
    // which outlasts the stop of 0.5 seconds.
    Frames(40);
    EXPECT_TRUE(IsShown("Glow"));
}

TEST_F(PadTest, TheCrashCaptionStaysForASecondAfterTheLastCrash)
{
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
    {
        Race(mode);
        for (int crash = 0; crash < 2; ++crash)
        {
            YxGameGlobals::Hud().SetActiveCrash();
            m_World.RunSeconds(0.8);
            EXPECT_TRUE(IsShown("Crash"));
        }
        // The second crash restarts the caption's time: it is still shown 1.6 seconds after the
        // first crash, and gone 1.1 seconds after the second.
        m_World.RunSeconds(0.3);
        EXPECT_FALSE(IsShown("Crash"));
    }
}
