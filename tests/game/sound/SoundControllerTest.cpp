/*
 * Tests YxSoundController, which plays the race's effect sounds by SOUND_FX value, and
 * YxDistanceSoundVolume, which sets a placed source's volume from its distance to the race camera.
 * The tests trigger sounds, let simulated time pass, and compare the state of the AudioSource with
 * expected values, often from a table. The mode in YxGameGlobals::m_ScriptGM decides what is
 * loaded at creation, so it must be set before Create().
 */
#include "tests/game/sound/SoundFixture.h"

#include "game/data/YxCSVDataPool.h"
#include "game/sound/YxDistanceSoundVolume.h"
#include "game/sound/YxSoundController.h"

using namespace engine;
using namespace game;
using enum SOUND_FX;

class SoundControllerTest : public SoundFixture
{
protected:
    static YxSoundController& Create()
    {
        return SceneObject::Create("Sound").Add<YxSoundController>();
    }
};

// Each of these sounds plays once and stops with its effect, so it must be long enough.
TEST_F(SoundControllerTest, LastingSoundsAreAsLongAsTheirItemsEffects)
{
    constexpr std::pair<SOUND_FX, int> items[] = {
        {GUARD_ING, 5},   {TURTLES_ING, 14}, {MAGNETICFIEID, 16}, {GODGUARD_ING, 19},
        {DRAGON_FLY, 20}, {DRAGON_FLY, 22},  {PIGSHIELD_LOOP, 24}};
    YxCSVDataPool::Init().LoadAllData();
    for (const auto& [sound, code] : items)
        EXPECT_GE(Create().GetSoundFx(sound)->GetSound()->Length(),
                  YxCSVDataPool::Init().IfSkill.GetSkillTag(code)->EffectInfos[0].Effect_Time)
            << EnumName(sound);
}

TEST_F(SoundControllerTest, ReplayingASoundReplacesItsTimeLimit)
{
    YxSoundController& sound = Create();
    const AudioSource& source = *sound.GetSoundFx(BANANA_ING);
    // First pass: a limit of 1 s renewed at 0.8 s ends at 1.8 s, so the sound is on at 1.6 s and
    // off at 2.0 s. Second pass: a stop and a play without a limit must drop the old limit, which
    // would otherwise cut the sound at 1.0 s.
    for (const bool isStopped : {false, true})
    {
        sound.PlaySoundFx(BANANA_ING, 1);
        m_World.RunSeconds(0.8);
        if (isStopped)
            sound.StopSoundFx(BANANA_ING);
        isStopped ? sound.PlaySoundFx(BANANA_ING) : sound.PlaySoundFx(BANANA_ING, 1);
        m_World.RunSeconds(0.8);
        EXPECT_TRUE(source.IsPlaying());
        m_World.RunSeconds(0.4);
        EXPECT_EQ(source.IsPlaying(), isStopped);
    }
}

TEST_F(SoundControllerTest, HeldSoundEndsWithItsLastHold)
{
    YxSoundController& sound = Create();
    sound.PlaySoundFx(GUARD_ING);
    Hold first = sound.HoldSoundFx(GUARD_ING);
    Hold second = sound.HoldSoundFx(GUARD_ING);
    first = {};
    EXPECT_EQ(Playing(), "GUARD_ING");
    second = {};
    EXPECT_EQ(Playing(), "");
}

TEST_F(SoundControllerTest, PlayMethodsDifferInTimingLoopingAndRestarting)
{
    // Expected behaviour of one play method. restarts also stands for resetting the volume to
    // 0.75, and an until of 9 lies beyond the 2.4 s sampled, meaning that the sound does not end
    // by itself here.
    struct PlayMethod
    {
        const char* name;
        std::function<void(YxSoundController&)> play;
        bool restarts, loops, unmutes;
        float from, until;    // when the sound is heard, in seconds after the call
    };
    constexpr SOUND_FX Fx = BOOSTER;    // lasts 1.5 s
    const PlayMethod methods[] = {
        {"plain", [](YxSoundController& s) { s.PlaySoundFx(Fx); }, true, false, false, 0, 1.5f},
        {"timed", [](YxSoundController& s) { s.PlaySoundFx(Fx, 0.5f); }, true, false, false, 0,
         0.5f},
        {"loop", [](YxSoundController& s) { s.PlaySoundFxLoop(Fx); }, true, true, false, 0, 9},
        {"check", [](YxSoundController& s) { s.PlaySoundFxCheck(Fx); }, false, false, false, 0,
         1.5f},
        {"check, timed", [](YxSoundController& s) { s.PlaySoundFxCheckDuration(Fx, 0.5f); }, false,
         false, false, 0, 0.5f},
        {"delayed", [](YxSoundController& s) { s.PlaySoundFxDelayed(Fx, 0.5f); }, false, false,
         false, 0.5f, 2},
        {"tutorial", [](YxSoundController& s) { s.PlaySoundFxOnTutorial(Fx); }, true, false, true,
         0, 1.5f}};
    YxSoundController& sound = Create();
    AudioSource& source = *sound.GetSoundFx(Fx);
    for (const PlayMethod& method : methods)
    {
        SCOPED_TRACE(method.name);
        for (const bool isOn : {false, true})
        {
            m_Settings.EFFECT.Set(isOn);
            method.play(sound);
            for (float seconds = 0.2f; seconds < 2.5f; seconds += 0.2f)
            {
                m_World.RunSeconds(0.2);
                // A sample this close to the expected end could fall on either side. With steps of
                // 0.2 s only the delayed sound, ending at 0.5 + 1.5 = 2 s, has one.
                if (std::abs(seconds - method.until) > 0.05f)
                {
                    EXPECT_EQ(source.IsPlaying(),
                              isOn && seconds > method.from && seconds < method.until)
                        << seconds;
                }
            }
            EXPECT_EQ(source.IsLoop(), isOn && method.loops);
        }

        source.Play();
        source.SetVolume(0.2f);
        sound.PauseSoundOnTutorial(true);
        m_World.RunSeconds(0.3);
        // The source is muted, has its own volume and is 0.3 s in when the method is called.
        // Methods that do not restart must leave its position, volume and muting as they are.
        method.play(sound);
        EXPECT_EQ(source.Time() < 0.1f, method.restarts);
        EXPECT_EQ(source.Volume(), method.restarts ? 0.75f : 0.2f);
        EXPECT_EQ(source.IsMuted(), !method.unmutes);
        // One second outlasts the delay and the limits of 0.5 s, so none of them can act while the
        // next method is sampled.
        m_World.RunSeconds(1);
        source.Stop();
        source.SetLoop(false);
    }
}

TEST_F(SoundControllerTest, SoundsAreLoadedBeforeTheRace_ExceptItemSoundsInTeamRaces)
{
    constexpr size_t all = size_t(END) - 1;    // without NONE
    for (const eGameMode mode : {eGameMode::SPEED, eGameMode::ITEMTEAM})
    {
        YxGameGlobals::m_ScriptGM->SetGameMode(mode);
        YxSoundController& sound = Create();
        const size_t loaded = sound.Object().GetAllInSubtree<AudioSource>().size();
        EXPECT_EQ(loaded == all, mode == eGameMode::SPEED) << loaded << " of " << all;
        EXPECT_EQ(sound.HasSoundFx(BANANA_USE), mode == eGameMode::SPEED);
        // Even stopping a sound loads it if it is not there yet, so the team race has it
        // afterwards.
        sound.StopSoundFx(BANANA_USE);
        EXPECT_TRUE(sound.HasSoundFx(BANANA_USE));
        sound.PlaySoundFx(NONE);
        sound.PlaySoundFx(END);
    }
    EXPECT_EQ(Playing() + m_Log.Text(), "");
}

TEST_F(SoundControllerTest, CountdownPlaysOnce_CrashVolumeFollowsImpact_SkidIgnoresMute)
{
    YxSoundController& sound = Create();
    // Each number is announced once: a repeated 3 or 0 stays silent, and 4 is too early. The 3 s
    // pause lets a signal end, so that the next row hears only its own.
    for (const auto& [count, heard] : {std::pair(4, ""),
                                       {3, "START_SIGNAL"},
                                       {3, ""},
                                       {2, "START_SIGNAL"},
                                       {0, "START_RACE"},
                                       {0, ""}})
    {
        sound.PlayCountdown(count);
        EXPECT_EQ(Playing(), heard) << count;
        m_World.RunSeconds(3);
    }
    sound.PlaySoundCrash(0.5f);
    sound.PlaySoundCrash(1);
    EXPECT_FLOAT_EQ(sound.GetSoundFx(CRASH)->Volume(), 0.4f);

    m_World.RunSeconds(1);
    m_Settings.EFFECT.Set(false);
    sound.PlaySoundCrashObject(1);
    sound.SetSkidVolume(0.5f);
    EXPECT_EQ(Playing(), "DRIFT");
    // SetSkidVolume starts the skid even with effects off, and with no further call the sound is
    // over within 0.35 s.
    m_World.RunSeconds(0.35);
    EXPECT_EQ(Playing(), "");
}

TEST_F(SoundControllerTest, AMissingSoundIsLoggedOnce)
{
    // Without a game mode object nothing may be loaded at creation: the expected log names
    // HORN_DEFAULT alone, although the folder has already been changed.
    YxGameGlobals::m_ScriptGM = nullptr;
    Content::SetFolder("content/Sounds/BGM");
    YxSoundController& sound = Create();
    sound.PlaySoundFx(HORN_DEFAULT);
    sound.PlaySoundFxCheck(HORN_DEFAULT);
    Content::SetFolder("content");
    EXPECT_EQ(m_Log.Text(), "HORN_DEFAULT load failed\n");
}

TEST_F(SoundControllerTest, APlacedSoundIsLouderTheNearerTheRaceCamera_AlsoInTheRanking)
{
    // Naming the member through a derived class makes it accessible. The pointer it yields still
    // belongs to YxGM, so it works on the real object without a cast.
    struct ExposedGM : YxGM
    {
        using YxGM::m_eState;
    };
    *YxGameGlobals::m_ScriptGM.*&ExposedGM::m_eState = GameState::RECORD_TIME;
    struct ListenerCamera : RaceCamera
    {
        Component* AsComponent() override { return &listener; }
        AudioListener& listener = SceneObject::Create("Camera").Add<AudioListener>();
    };
    SceneObject& placed = Make(
        R"({ "type": "AudioSource", "components": [ { "type": "YxDistanceSoundVolume", "_min": 10, "_max": 50 } ] })");
    Frame();
    ListenerCamera listenerCamera;
    YxGameGlobals::Use(&listenerCamera);
    // Up to 10 m the volume is 1. Just beyond, it drops to 0.8 and then falls evenly to 0 at 50 m:
    // at 25 m it is 0.8 * (50 - 25) / 40 = 0.5.
    for (const auto& [metres, volume] :
         {std::pair(51.0f, 0.0f), {10, 1}, {10.01f, 0.8f}, {25, 0.5f}, {50, 0}})
    {
        placed.SetPosition({metres, 0, 0});
        Frame();
        EXPECT_NEAR(placed.Get<AudioSource>()->Volume(), volume, 0.001f) << metres;
    }
    // The camera is a local object, so the globals must let go of it before it is destroyed.
    YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr));
}
