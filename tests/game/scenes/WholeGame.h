// The game as started by a player, with its own server, but without rendering and as fast as the
// server allows.
#pragma once

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/scenes/Servers.h"
#include "game/session/YxApplicationMgr.h"
#include "game/session/YxInputMgr.h"
#include "tests/game/script/ScriptFixture.h"

class WholeGame : public ScriptedTest
{
protected:
    void SetUp() override
    {
        // These flags are global and would otherwise keep their values from an earlier test in the
        // same process.
        game::YxGlobals::is_logined = game::YxGlobals::isNoticePopupShown = false;
        // At the front, so that a test's own setting overrides it.
        m_Settings.insert(m_Settings.begin(), "has_tutorial=false");
        ASSERT_TRUE(game::StartGame(m_Settings));
    }
    ~WholeGame() override
    {
        // Undoes what starting the game may have changed for the whole process, so that later
        // tests find the content folder they expect.
        game::BundleMgr::Reset();
        engine::Content::SetFolder(m_LooseContent);
    }

    // Runs frames until `condition` returns true, with short pauses in which the servers can
    // respond. Returns the elapsed game time in seconds.
    double RunUntil(const std::function<bool()>& condition)
    {
        using namespace std::chrono;
        // The limit is in real time, while the result is in game time. A slow server therefore
        // costs frames but doesn't fail the test before two minutes have passed.
        const auto end = steady_clock::now() + 120s;
        int frames = 0;
        // The condition is checked before the first frame. If it already holds, no frame runs and
        // the result is 0.
        for (; !condition(); ++frames)
        {
            // A game that wants to quit would never reach the state, so this gives up at once.
            // Throwing also leaves the calling helpers, and tests can check it with
            // EXPECT_NO_THROW.
            if (steady_clock::now() > end || m_World.WantsToQuit())
                throw std::runtime_error("the awaited state wasn't reached");
            m_World.RunFrame(1.0 / 60);
            std::this_thread::sleep_for(m_FramePause);
        }
        // 90 frames, for example, give 1.5 seconds.
        return frames / 60.0;
    }
    double AwaitScene(game::SceneType type)
    {
        return RunUntil(
            [type]
            {
                // The scene manager may not exist yet while the game starts, so it is checked
                // first. Input must be enabled because callers tap right afterwards.
                return game::YxSceneMgr::Get() && Scenes().CurSceneType() == type &&
                       !Scenes().IsChangingScene() && game::YxInputMgr::Get()->IsInputEnabled();
            });
    }
    void AwaitNode(const char* name)
    {
        RunUntil([name] { return engine::SceneObject::Find(name) != nullptr; });
    }
    void TapAtTitle()
    {
        AwaitNode("TouchScreen");
        ASSERT_TRUE(Play(R"([ { "tap": "TouchScreen" } ])"));
    }
    void GoToLobby()
    {
        TapAtTitle();
        AwaitScene(game::SceneType::Lobby);
    }
    void ChooseRace()
    {
        ASSERT_TRUE(Play(R"([ { "tap": "SinglePlay" }, { "tap": "SinglePlayMode" },
                              { "tap": "City/Speed" } ])"));
    }
    void StartRace()
    {
        ChooseRace();
        AwaitScene(game::SceneType::Ingame);
    }

    static game::YxSceneMgr& Scenes() { return *game::YxSceneMgr::Get(); }
    static game::YxApplicationMgr& Application() { return *game::YxApplicationMgr::Get(); }
    static game::YxRoomData& Room() { return *game::YxGlobals::PlayerM->GameRoomData(); }
    game::LocalServer& Server() const { return *m_World.FindComponent<game::Servers>()->Local(); }

    // Initialized when the test object is created, before SetUp starts the game, so it holds the
    // folder to restore.
    const std::filesystem::path m_LooseContent = engine::Content::Folder();
    // Derived classes add their settings in their constructors. SetUp hands the list to the game,
    // and later additions have no effect on the start.
    std::vector<std::string> m_Settings;
    std::chrono::milliseconds m_FramePause{2};
};
