/*
 * Runs scene changes frame by frame and checks who is told in which order, how long the change
 * takes and which scene is loaded in the end. The SceneChange fixture replaces the content's
 * scenes with four that hold a SlowScene, whose static switches let a test hold back loading or
 * unloading. The scene and the manager's callbacks write to s_Events, which the tests compare with
 * the expected lines. A test starts a change through m_Scenes, then runs it to its end with
 * SecondsOfChange, or calls Wait while the change is held back.
 */
#include "engine/content/Content.h"
#include "engine/widget/control/Slider.h"
#include "game/core/YxEventManager.h"
#include "game/flow/YxCameraMgr.h"
#include "game/flow/YxSceneMgr.h"
#include "game/ui/overlays/ScreenFader.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;
using enum SceneType;

namespace
{
using Lines = std::vector<std::string>;
// Global because the scenes are created from JSON and can't be handed a reference to the test. The
// fixture clears it after the first change, so a test sees only its own events.
Lines s_Events;

// Finishes loading and closing when the test says so.
class SlowScene : public YxScene
{
    COMPONENT(SlowScene, YxScene)

public:
    // Static, so that a test can set it before the scene object exists. The value outlives the
    // test, which is why the fixture resets both switches.
    inline static bool isReady = true;
    inline static bool keepsUnloading = false;

    void OnChangeSceneComplete() override { s_Events.push_back("scene is seen"); }
    void PreUnload() override { s_Events.push_back("scene goes"); }
    bool IsUnloading() const override { return keepsUnloading; }

protected:
    Routine StartSceneLoad() override
    {
        // Checks before it waits, so a scene that is ready reports completion without losing a
        // frame here.
        while (!isReady)
            co_await NextFrame();
        NotifySceneLoadComplete();
    }
};
DESCRIBE(SlowScene)

class ChangeListener : public Component
{
    COMPONENT(ChangeListener, Component)

public:
    void OnNews() { ++newsCount; }

    int newsCount = 0;
};
DESCRIBE(ChangeListener, OnNews)

class Showroom : public MenuUI
{
    COMPONENT(Showroom, MenuUI)
};
DESCRIBE(Showroom)

class News : public MenuUI
{
    COMPONENT(News, MenuUI)
};
DESCRIBE(News)

class SceneChange : public InterfaceTest
{
protected:
    SceneChange()
    {
        // From here on, scenes come from the test's own content.
        const std::filesystem::path folder = PersistentFolder() / "content";
        std::filesystem::create_directories(folder / "Scenes");
        // "Scenes" is left out because the folder made above takes its place.
        for (const auto& entry : std::filesystem::directory_iterator(m_Content))
            if (entry.path().filename() != "Scenes")
                std::filesystem::create_symlink(entry.path(), folder / entry.path().filename());
        for (const std::string name : {"Title", "Lobby", "Hills", "Coast"})
            WriteFile(folder / "Scenes" / (name + ".json"),
                      R"({ "children": [ { "name": "Root", "type": "SlowScene" } ] })");
        Content::SetFolder(folder);

        Listen(YxSceneMgr::ScenePreUnloadListeners, "pre-unload");
        Listen(YxSceneMgr::SceneUnloadedListeners, "unloaded");
        Listen(YxSceneMgr::ScenePreloadListeners, "preload");
        Listen(YxSceneMgr::SceneLoadedListeners, "loaded");
        // Kept apart from the other four lists because its callback takes no scene types.
        YxSceneMgr::ChangeSceneCompleteListeners.Add(m_OnComplete);
        SlowScene::isReady = true;
        SlowScene::keepsUnloading = false;
        // The first change leads to Title, so each test starts there with no change in progress.
        m_Scenes.ChangeScene();
        m_SecondsOfFirstChange = SecondsOfChange();
        s_Events.clear();
    }
    ~SceneChange() override
    {
        // The lists are static and outlive the fixture. A callback left in them would still be
        // called during later tests.
        for (auto& [list, listener] : m_Listeners)
            list->Remove(listener);
        YxSceneMgr::ChangeSceneCompleteListeners.Remove(m_OnComplete);
        Content::SetFolder(m_Content);
    }

    // Runs frames until the change is over and returns its length, for example 33 frames / 60 =
    // 0.55 seconds. It gives up after 600 frames, so a change that hangs returns 10 instead of
    // blocking the tests.
    double SecondsOfChange()
    {
        int frames = 0;
        for (; YxSceneMgr::IsChangingScene() && frames < 600; ++frames)
            Frame();
        return frames / 60.0;
    }
    void GoTo(const std::string& track)
    {
        // The track must be set first, since the type Ingame doesn't say which scene to load.
        m_Scenes.SetIngameSceneName(track);
        m_Scenes.ChangeScene(Ingame, true);
    }
    // The names come in the fixed order of this list, not in the order of loading. A scene that
    // was left behind shows up as an additional entry.
    Lines Loaded() const
    {
        Lines names;
        for (const std::string name : {"Title", "Lobby", "Hills", "Coast"})
            if (m_World.FindScene(name))
                names.push_back(name);
        return names;
    }

    YxSceneMgr& m_Scenes = SceneObject::Create("Scenes").Add<YxSceneMgr>();
    double m_SecondsOfFirstChange = 0;

private:
    using List = CallbackList<SceneType, SceneType>;
    void Listen(List& list, std::string what)
    {
        // The callback is stored along with its list, so that the destructor can remove it from
        // there.
        m_Listeners.emplace_back(
            &list, [what](SceneType one, SceneType other)
            { s_Events.push_back(what + " " + EnumName(one) + " " + EnumName(other)); });
        list.Add(m_Listeners.back().second);
    }

    // Initialised before the constructor's body switches the folder, so it still holds the former
    // one, which the destructor restores. It is absolute because it also serves as the target of
    // the links.
    const std::filesystem::path m_Content = std::filesystem::absolute(Content::Folder());
    std::vector<std::pair<List*, Callback<SceneType, SceneType>>> m_Listeners;
    Callback<> m_OnComplete = [] { s_Events.push_back("complete"); };
};
}    // namespace

TEST_F(SceneChange, CallsListenersInOrderAndLastsAsLongAsItsFades)
{
    EXPECT_NEAR(m_SecondsOfFirstChange, 0.55, 0.1) << "the first change has no scene to fade out";
    m_Scenes.ChangeScene(Lobby);
    m_Scenes.ChangeScene(Title);    // ignored while the scene is changing
    // Fading out and in takes twice the 0.55 seconds of the first change.
    EXPECT_NEAR(SecondsOfChange(), 1.1, 0.1);
    // The order of the arguments turns around: before and after unloading the old scene comes
    // first, before and after loading the new one does.
    EXPECT_EQ(s_Events,
              (Lines{"pre-unload Title Lobby", "scene goes", "unloaded Title Lobby",
                     "preload Lobby Title", "loaded Lobby Title", "scene is seen", "complete"}));
    EXPECT_FALSE(m_Scenes.HandleBackButton());

    GoTo("Hills");
    EXPECT_NEAR(SecondsOfChange(), 2.15, 0.15);
    EXPECT_TRUE(m_Scenes.HandleBackButton());
    // Changing from one track to another keeps the type Ingame, but it must still replace the
    // scene.
    GoTo("Coast");
    SecondsOfChange();
    EXPECT_EQ(Loaded(), Lines{"Coast"});
}

TEST_F(SceneChange, RemovesMessageListenersEvenOfPersistentObjects)
{
    // The listener sits on the manager's own object, which survives the change. So it can't miss
    // the second message merely because its object is gone.
    ChangeListener& listener = m_Scenes.Object().Add<ChangeListener>();
    YxEventManager::Init().AddEventListener("OnNews", listener);
    YxEventManager::Init().SendEventMessage("OnNews");
    m_Scenes.ChangeScene(Lobby);
    SecondsOfChange();
    YxEventManager::Init().SendEventMessage("OnNews");
    EXPECT_EQ(listener.newsCount, 1);
}

TEST_F(SceneChange, TheFaderStaysUntilUnloadingAndLoadingAreDone)
{
    SlowScene::keepsUnloading = true;
    SlowScene::isReady = false;
    m_Scenes.ChangeScene(Lobby);
    // Three seconds are far more than a whole change needs, so only the switch can be what keeps
    // Title loaded.
    Wait(3);
    EXPECT_EQ(Loaded(), Lines{"Title"});
    SlowScene::keepsUnloading = false;
    Wait(3);
    // Lobby is now loaded but hasn't reported that it is ready, so the fader must still cover it.
    EXPECT_EQ(Loaded(), Lines{"Lobby"});
    EXPECT_EQ(Node("Fader").Get<Widget>()->Alpha(), 1);
    EXPECT_FALSE(m_Scenes.UpdateInput());
    SlowScene::isReady = true;
    // Only the fade-in is left, which is half of a normal change.
    EXPECT_NEAR(SecondsOfChange(), 0.55, 0.1);
}

TEST_F(SceneChange, TheLoadingBarFollowsProgressThatIsUpdatedEveryFrame)
{
    m_UI.ShowLoadingUI(LoadingScreen::LoadingType::Bundle);
    for (int frame = 1; frame <= 120; ++frame)
    {
        // Rises by 0.005 each frame and reaches 120 / 200 = 0.6 at the end. The bar may lag
        // behind, but it must pass 0.35 while new values keep coming in.
        m_UI.LoadingUI()->UpdateLoadingProgress(float(frame) / 200);
        Frame();
    }
    const Slider& bar = *m_UI.LoadingUI()->Object().GetInSubtree<Slider>();
    EXPECT_GT(bar.Value(), 0.35f);
    Wait(0.6);
    EXPECT_NEAR(bar.Value(), 0.6f, 1e-4f);
}

TEST_F(SceneChange, AForcedChangeTakesOverAndAQueuedOneFollows)
{
    SlowScene::isReady = false;
    m_Scenes.ChangeScene(Lobby);
    Wait(2);
    m_Scenes.SetIngameSceneName("Hills");
    // The last argument forces the change, although the one to Lobby is still waiting for its
    // scene.
    m_Scenes.ChangeScene(Ingame, false, true);
    m_Scenes.ChangeSceneWhenFree(Title);
    Wait(2);
    EXPECT_EQ(Loaded(), Lines{"Hills"});
    SlowScene::isReady = true;
    // One call covers both the forced change and the queued one, as no idle frame lies between
    // them.
    SecondsOfChange();
    EXPECT_EQ(Loaded(), Lines{"Title"});
    // Hills and Title complete. The change to Lobby was cut short and never does.
    EXPECT_EQ(std::ranges::count(s_Events, "complete"), 2);
}

TEST_F(SceneChange, AnInvalidTrackLeadsToTheLobbyWithAMessage)
{
    // An unknown name, no name, a path that leaves the folder of scenes, and a scene that exists
    // but is no track.
    for (const char* const track : {"Nowhere", "", "../Prefab/UIMgr", "Title"})
    {
        // Made anew for each track, so that the single expected line belongs to this attempt.
        const LogCapture log;
        GoTo(track);
        SecondsOfChange();
        EXPECT_EQ(Loaded(), Lines{"Lobby"}) << track;
        EXPECT_EQ(m_Scenes.CurSceneType(), Lobby);
        EXPECT_EQ(log.Lines(), 1);
        EXPECT_TRUE(Play(R"([ { "shown": "BasicPopupUI", "textKey": "Msg_CommonError" } ])"));
    }
}

TEST_F(SceneChange, SwitchesTheCamerasOfTheMenus)
{
    using enum YxCameraMgr::CameraType;
    auto& cameras = SceneObject::Create("Cameras").Add<YxCameraMgr>();
    // The test changes scenes further down, and the cameras must outlive that.
    m_World.KeepAcrossScenes(cameras.Object());
    for (const auto type : {Background, LobbyModel, LobbyModelForPopup, GameroomModel})
        cameras.RegisterCamera(type,
                               &SceneObject::Create("Camera", &cameras.Object()).Add<Camera>());
    const auto isOn = [&](auto type) { return cameras.GetCamera(type)->IsEnabled(); };
    // The loop passed a camera for GameroomModel too, but the manager doesn't offer it here.
    EXPECT_FALSE(cameras.GetCamera(GameroomModel));

    cameras.EnableCamera(LobbyModelForPopup);
    EXPECT_FALSE(isOn(LobbyModel));
    cameras.DisableCamera(LobbyModelForPopup);
    EXPECT_TRUE(isOn(LobbyModel) && !isOn(LobbyModelForPopup));

    Frame();
    // This menu names a background sprite. The Showroom menu below has none, so the models are
    // visible again behind it.
    Make<News>(R"({ "type": "News", "style": "Screen", "m_BackgroundSprite": "Back",
                    "children": [ { "name": "Back", "type": "Sprite" } ] })");
    m_UI.ShowMenu<News>();
    EXPECT_FALSE(isOn(LobbyModel)) << "the menu's background hides the models";
    Make<Showroom>(R"({ "type": "Showroom", "style": "Screen" })");
    m_UI.ShowMenu<Showroom>();
    EXPECT_TRUE(isOn(LobbyModel));

    GoTo("Hills");
    SecondsOfChange();
    EXPECT_FALSE(isOn(Background));
    m_Scenes.ChangeScene(Lobby);
    SecondsOfChange();
    EXPECT_TRUE(isOn(Background));
}
