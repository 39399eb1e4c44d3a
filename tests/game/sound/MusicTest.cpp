/*
 * Exercises background music in the race, where YxInGame_BGM_Controll and HbMobileBGM drive it, in
 * the menus, where YxSoundMgr follows the top screen, and for single sounds played by name through
 * HbSoundControlManager. The tests call a player, let simulated time pass, and read the names of
 * the sources still playing. Settings and scene state are shared between tests, so a change to
 * them has to be undone.
 */
#include "tests/game/sound/SoundFixture.h"

#include "engine/math/Random.h"
#include "game/core/YxPrefs.h"
#include "game/sound/HbMobileBGM.h"
#include "game/sound/HbSoundControlManager.h"
#include "game/sound/YxInGame_BGM_Controll.h"
#include "game/sound/YxSoundMgr.h"

using namespace engine;
using namespace game;

class MusicTest : public SoundFixture
{
protected:
    // fields is pasted as raw JSON after a comma, so it must hold at least one member and must not
    // end in a comma itself.
    static SceneObject& MakeMusic(const std::string& fields)
    {
        return Make(R"({ "type": "HbMobileBGM", "m_BGM_ShalalaBeach": ["Sounds/BGM/Yx_BGM_J01"],
            "m_BGM_Urgency": "Sounds/BGM/Yx_BGM_J02", "m_BGM_Goal": "Sounds/BGM/HOBRA_BGM_UI_Finish", )" +
                    fields + "}");
    }
};

TEST_F(MusicTest, ARaceFindsItsMusicByBareName_OrPlaysTheDefault)
{
    using Music = YxInGame_BGM_Controll;
    // Names match without regard to case or an .mp3 ending. A name that cannot be loaded falls
    // back to the default Yx_BGM_J01 and logs one line, while an empty name means silence and logs
    // nothing.
    for (const auto& [name, heard] : {std::pair("Yx_BGM_J02", "Yx_BGM_J02"),
                                      {"Yx_BGM_J02.mp3", "Yx_BGM_J02"},
                                      {"YX_BGM_J02", "Yx_BGM_J02"},
                                      {".Yx", "Yx_BGM_J01"},
                                      {"", ""}})
    {
        Music::PlayMAINBGM(name);
        EXPECT_EQ(Playing(), heard) << name;
    }
    EXPECT_EQ(m_Log.Text(), ".Yx load failed\n");
    Music::RaceOver(true);
    m_World.RunSeconds(20);
    EXPECT_EQ(Playing(), "HOBRA_BGM_UI_Retire_5sec");
    m_Settings.BGM.Set(false);
    Music::PlayGoal();
    EXPECT_EQ(Playing(), "");
}

TEST_F(MusicTest, LastLapPlaysATransitionBeforeTheUrgentMusic)
{
    // Both generators start from seed 5, so their first fractions agree only if creating the music
    // has drawn nothing from the shared one.
    Random::Shared().Seed(5);
    auto& music =
        *MakeMusic(R"("m_Theme": 7, "m_BGM_Bridge": "Sounds/BGM/HOBRA_BGM_UI_Retire_5sec")")
             .Get<HbMobileBGM>();
    EXPECT_EQ(Random::Shared().Fraction(), Random(5).Fraction())
        << "the music must not use the race's random numbers";
    Frame();
    music.BGMUrgency();
    // The volumes of the track's music, the transition and the urgent music, every 0.75 s. The
    // transition lasts 5 s.
    for (const glm::vec3 volumes : {glm::vec3(0.2f, 0.4f, 0),
                                    {0, 0.4f, 0},
                                    {0, 0.4f, 0},
                                    {0, 0.4f, 0},
                                    {0, 0.35f, 0.4f},
                                    {0, 0.15f, 0.4f},
                                    {0, 0, 0.4f}})
    {
        // Seven samples cover 5.25 s. Each fade falls by 0.2 per 0.75 s, so 0.4 takes 1.5 s: the
        // transition reads 0.35 at 3.75 s, 0.15 at 4.5 s and has ended at 5.25 s. The urgent music
        // already runs underneath by then.
        m_World.RunSeconds(0.75);
        for (int type = 0; type < 3; ++type)
        {
            const AudioSource& source = music.SourceOf(HbMobileBGM::TYPE_BGM(type));
            EXPECT_NEAR(source.IsPlaying() ? source.Volume() : 0, volumes[type], 0.02f) << type;
        }
    }
    EXPECT_EQ(Playing(), "Yx_BGM_J02");
    music.BGMUrgency();
    Frame();
    music.Goal();
    m_World.RunSeconds(4);
    EXPECT_EQ(Playing(), "HOBRA_BGM_UI_Finish");
}

TEST_F(MusicTest, ThemedMusicSurvivesMissingFiles_AndStopsWhenSwitchedOff)
{
    SceneObject& bare = MakeMusic(R"("m_Theme": "THEME_STADIUM")");
    Frame();
    EXPECT_EQ(m_Log.Lines(), 1) << m_Log.Text();
    // No m_BGM_Bridge is given, so the urgent music has to be heard within 0.05 s instead of after
    // a transition.
    bare.Get<HbMobileBGM>()->BGMUrgency();
    m_World.RunSeconds(0.05);
    EXPECT_EQ(Playing(), "Yx_BGM_J02");
    bare.DestroyNow();

    m_Settings.BGM.Set(false);
    MakeMusic(R"("m_Theme": 0)");
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(HbMobileBGM::m_ScriptBGM);
}

TEST_F(MusicTest, InTheLobbyTheTopScreenChoosesTheMusic)
{
    using View = ManagedUI::ViewID;
    struct Screen : ManagedUI
    {
        View ID() const override { return view; }
        View view = View::None;
    } screen;
    SceneChanges& scenes = UIServices::scenes;
    m_Settings.BGM.Set(false);    // menu music ignores this setting
    auto& music = SceneObject::Create("Music").Add<YxSoundMgr>();
    // Each call makes the view the top screen and waits one second. A cancel comes before that
    // wait, while the new music is still pending, so the old music goes on.
    const auto show = [&](View view, bool isCancelled = false)
    {
        screen.view = view;
        music.OnMenuChanged(&screen);
        if (isCancelled)
            music.CancelReadyBgm();
        m_World.RunSeconds(1);
        return Playing();
    };
    music.PlayTitleBgm();
    scenes.CurSceneType = SceneType::Title;
    EXPECT_EQ(show(View::ShopUI), "Yx_BGM_Title");
    scenes.CurSceneType = SceneType::Lobby;
    EXPECT_EQ(show(View::ShopUI), "Yx_BGM_Shop");
    EXPECT_EQ(show(View::None), "Yx_BGM_Shop");
    EXPECT_EQ(show(View::LobbyUI, true), "Yx_BGM_Shop");
    EXPECT_EQ(show(View::LobbyUI), "Yx_BGM_Lobby");
    EXPECT_EQ(show(View::MyRoomUI), "Yx_BGM_Lobby");
    // Lobby and MyRoom share a track, which has run through two waits of one second by now; a
    // restart would leave the time near 1 at most.
    EXPECT_GT(music.audioSource->Time(), 1.5f) << "the music must continue, not restart";

    scenes.PreUnloadListeners(SceneType::Lobby, SceneType::Ingame);
    EXPECT_EQ(Playing(), "");
    scenes.LoadedListeners(SceneType::Lobby, SceneType::Ingame);
    EXPECT_TRUE(music.audioSource->IsEnabled());
    EXPECT_EQ(Playing() + m_Log.Text(), "");
    scenes.CurSceneType = SceneType::None;
}

TEST_F(MusicTest, SoundManagerRespectsSettingsVolumeAndListener)
{
    constexpr SOUND_PATH Load = SOUND_PATH::SOUND_PATH_INGAME;
    HbSoundControlManager& sounds = *HbSoundControlManager::instance();
    sounds.PlaySound(false, "CRASH", Load);
    EXPECT_EQ(Playing(), "") << "no camera is listening";
    SceneObject& camera = Make(R"({ "type": "Camera" })");
    sounds.PlaySound(false, "BOOSTER", SOUND_PATH::NONE);
    EXPECT_FALSE(sounds.IsContainsSound("BOOSTER"));

    sounds.SetSoundVolume(0.5f);
    sounds.PlaySound(true, "Yx_BGM_Shop", Load, 3);
    EXPECT_TRUE(camera.Get<AudioListener>());
    EXPECT_FLOAT_EQ(sounds.AddSoundClip("Yx_BGM_Shop")->Time(), 3);
    EXPECT_EQ(sounds.AddSoundClip("Yx_BGM_Shop")->Volume(), YxPrefs::GetFloat("GameSound"));
    // StopCurrentSound stops "CRASH", but not the looping music.
    for (int round = 0; round < 2; ++round)
    {
        sounds.SetCurrentPlaySound();
        sounds.StopCurrentSound();
        EXPECT_EQ(Playing(), "Yx_BGM_Shop");
        sounds.PlaySound(false, "CRASH", Load);
    }

    sounds.Stop("CRASH");
    sounds.Pause("Yx_BGM_Shop");
    m_Settings.EFFECT.Set(false);
    sounds.PlayEffectSound("CRASH", false, Load);
    sounds.SetSoundVolume(0.01f);
    sounds.PlayBGMSound("Yx_BGM_Lobby", true, Load);
    // Four things keep this silent: the crash is stopped, the shop music is paused, effects are
    // switched off, and a volume of 0.01 is too low for new music to start.
    EXPECT_EQ(Playing(), "");
    sounds.PlayOnPauseState("Yx_BGM_Shop");
    EXPECT_EQ(Playing(), "Yx_BGM_Shop");
}
