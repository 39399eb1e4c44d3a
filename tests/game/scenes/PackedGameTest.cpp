/*
 * Runs the whole game on packages instead of loose content files, and checks what happens when a
 * package changes, gets lost or can't be fetched. A test that needs its own package source
 * prepares it and puts its address into m_Settings before it calls WholeGame::SetUp, which starts
 * the game. After that, it drives the game through scenes and scripted taps, and judges it by its
 * scene objects, its popup and whether it wants to quit.
 */
#include "engine/package/PackageCache.h"
#include "game/context/YxGameGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/protocol/Packed.h"
#include "tests/game/scenes/SilentPort.h"
#include "tests/game/scenes/WholeGame.h"

using namespace engine;
using namespace game;
namespace fs = std::filesystem;

namespace
{
// Doesn't start the game in SetUp, so that a test can first set the source of its packages.
class PackedGame : public WholeGame
{
protected:
    void SetUp() override {}

    // Runs the packer in a shell, with quotes that keep a path with blanks in one piece. The path
    // of packages.txt is relative, so the tests must run in the folder that contains tools. A
    // failed ASSERT only leaves this method: the calling test is marked as failed, but goes on.
    void Pack() const
    {
        const std::string command = Format("'{0}' '{1}' tools/packer/packages.txt '{2}'", PACKER,
                                           m_Content.string(), m_Packed.root.string());
        ASSERT_EQ(std::system(command.c_str()), 0);
    }
    // Changes only the first occurrence. `before` must be in the file, because otherwise find
    // returns npos and replace throws std::out_of_range.
    void Replace(const char* file, const std::string& before, const std::string& after) const
    {
        std::string text = ReadFile(m_Content / file).value();
        WriteFile(m_Content / file, text.replace(text.find(before), before.size(), after));
    }

    const fs::path m_Content = PersistentFolder() / "content";
    const PackedFolders m_Packed{PersistentFolder() / "packed"};
};

class WithoutContent : public PackedGame, public testing::WithParamInterface<bool>
{
protected:
    // StallSeconds is static, so it outlives the test. The destructor sets it to 10 again for the
    // tests that follow in the same process.
    WithoutContent() { PackageCache::StallSeconds = 0.2f; }
    ~WithoutContent() override { PackageCache::StallSeconds = 10; }
};
}    // namespace

TEST_F(PackedGame, ARestartUsesTheTablesAndTextsThatItHasFetched)
{
    fs::create_directories(m_Content);
    fs::copy(m_LooseContent, m_Content, fs::copy_options::recursive);
    Pack();
    m_Settings = {"served_folder=" + m_Packed.Served().string()};
    WholeGame::SetUp();
    GoToLobby();
    EXPECT_TRUE(Node("Turntable").FindBelow("BodyClassic"));

    // The line break and the index tie the match to the start of row 1. A row that starts with 11
    // wouldn't match.
    Replace("Tables/cs_CarParts.txt", "\n1\tBodyClassic", "\n1\tBodyWedge");
    Replace("CSV/c_GlobalText.txt", "\tPLAY", "\tOFF WE GO");
    Pack();
    Application().Restart();
    GoToLobby();
    EXPECT_TRUE(Node("Turntable").FindBelow("BodyWedge"));
    EXPECT_TRUE(Play(R"([ { "shown": "Play", "text": "OFF WE GO" } ])"));
    StartRace();
    EXPECT_TRUE(YxGameGlobals::GetVehicleLOCAL_OBJECT()->FindBelow("BodyWedge"));
}

TEST_F(PackedGame, ALostTrackPackageIsDownloadedAgainOrAPopupEndsTheGame)
{
    fs::create_directories(m_Packed.Served());
    const fs::path served = m_Packed.Served() / PackedFolders::PackagesFolder;
    // A copy, because the test overwrites one of the packages below, and the build's own folder
    // must stay as it is.
    fs::copy(PackedFolders::OfThisBuild().Served() / PackedFolders::PackagesFolder, served);
    m_Settings = {"served_folder=" + m_Packed.Served().string()};
    WholeGame::SetUp();
    GoToLobby();
    const auto deletePackage = []
    {
        BundleMgr::UnloadBundle("j_02", true);
        PackageCache::ClearAllEditions("j_02");
    };
    deletePackage();
    StartRace();
    EXPECT_TRUE(m_World.FindScene("J_02"));
    Scenes().ChangeScene(SceneType::Lobby);
    AwaitScene(SceneType::Lobby);

    // Simulates that another process has updated the package: the cached edition is gone, and the
    // server offers a newer one.
    PackageCache::ClearAllEditions("j_02");
    // Unlike deletePackage, this step doesn't unload the bundle. Without overwrite_existing,
    // copy_file would report an error, since j_02 is already there.
    fs::copy_file(served / "j_01", served / "j_02", fs::copy_options::overwrite_existing);
    StartRace();
    EXPECT_TRUE(m_World.FindScene("J_02"));
    Scenes().ChangeScene(SceneType::Lobby);
    AwaitScene(SceneType::Lobby);

    // Now j_02 must be fetched again, but the served file of that name holds the contents of j_01.
    // So the scene change can't finish, and a popup appears.
    deletePackage();
    ChooseRace();
    AwaitNode("BasicPopupUI");
    EXPECT_TRUE(Scenes().IsChangingScene());
    ASSERT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" } ])"));
    m_World.RunSeconds(1);
    EXPECT_TRUE(m_World.WantsToQuit());
}

TEST_P(WithoutContent, TheGameShowsAPopupAndQuits)
{
    const bool isSilent = GetParam();
    // The address stays in the settings after the reset. With the port open, a connection succeeds
    // and gets no answer; once it is closed, nobody listens there and the connection is refused.
    std::optional<SilentPort> silence(std::in_place);
    m_Settings = {"cdn_address=http://" + silence->Address() + "/"};
    if (!isSilent)
        silence.reset();
    WholeGame::SetUp();
    AwaitNode("BasicPopupUI");
    EXPECT_FALSE(SceneObject::Find("TouchScreen"));
    ASSERT_TRUE(Play(R"([ { "tap": "BasicPopupUI/Ok" } ])"));
    m_World.RunSeconds(1);
    EXPECT_TRUE(m_World.WantsToQuit());
}

INSTANTIATE_TEST_SUITE_P(Server, WithoutContent, testing::Values(true, false),
                         [](const auto& info) { return info.param ? "Silent" : "Stopped"; });

// Uses packages, because loose files would hide that a package lacks something.
TEST_F(PackedGame, RacesWithItemsOnEveryTrackOfTheServer)
{
    WholeGame::SetUp();
    GoToLobby();
    // Several tracks can share a scene name. The set makes each scene run once.
    std::set<std::string> tracks;
    for (const YxTrackData& track : YxDataManager::Get().Tracks())
        tracks.emplace(track.SceneName());
    // Without this check, empty tables would let the test pass without a single race.
    ASSERT_GE(tracks.size(), 2u);
    for (const std::string& track : tracks)
    {
        // A new capture for each track, so that a message is reported with the track that caused
        // it.
        const LogCapture log;
        YxGlobals::PlayerM->CreateGameRoom(eGameMode::ITEMTEAM)
            .SetTrackData(*YxDataManager::Get().GetTrackData(track));
        Scenes().SetIngameSceneName(track);
        Scenes().ChangeScene(SceneType::Ingame, true);
        AwaitScene(SceneType::Ingame);
        m_World.RunSeconds(30);
        EXPECT_EQ(log.Text(), "") << track;
    }
}
