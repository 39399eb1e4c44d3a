/*
 * Runs the asset manager against a small packed content folder that a test server hands out. A
 * test usually changes the source with Write, repacks it with Pack, runs Patch or Configure to the
 * end, and then compares the requested file names with what should have been fetched. The
 * patcher's results live in the package cache and in YxPrefs, so a second run in the same test
 * continues from the first. Other tests cover the loaders that read these packages, the notices,
 * the watchdog and damaged images. Taking the requested names also empties the list, so each check
 * sees just the requests since the last one.
 */
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/files/Jpeg.h"
#include "game/assets/HbDownloadPPL.h"
#include "game/assets/HbMobileResourceManager.h"
#include "game/assets/hbPrefabLoadUtil.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/HbApplicationTxt.h"
#include "game/core/logs/CrashReport.h"
#include "game/data/YxGlobals.h"
#include "game/protocol/LocalServer.h"
#include "tests/tools/packer/SmallContent.h"

using namespace engine;
using namespace game;

namespace
{
// Adds an asset manager in patch mode whose addresses all lead to the test server. Patch and
// Configure start a run and let the world go on until it has ended, whether it succeeded or not,
// so the test must check the result itself.
class AssetManagerTest : public SmallContent
{
protected:
    AssetManagerTest()
    {
        // This switch is static and would otherwise keep the value that an earlier test had
        // loaded.
        HbApplicationTxt::global_cdn_enable = false;
        // Fills all entries, so it doesn't matter which server's address the manager picks.
        m_Assets.urls.m_ArrayAssetURL.fill(Root() + PackedFolders::PatchFolder + "/");
        m_Assets.m_IsPatchMode = true;
        m_Assets.Initialize();
    }

    void Patch()
    {
        m_Assets.patcher.StartPatch();
        RunWhile([&] { return m_Assets.patcher.IsRunning(); });
    }
    void Configure()
    {
        m_Assets.config.DownloadPatchConfig();
        RunWhile([&] { return m_Assets.config.IsRunning(); });
    }

    YxAssetManager& m_Assets = SceneObject::Create("Assets").Add<YxAssetManager>();
    // The folder of the served patch files, which tests damage or delete behind the patcher's
    // back.
    const std::filesystem::path m_Data = m_Packed.Served() / "patch/v1_6_0/resources/qa";
};
}    // namespace

// Goes through four runs: an empty cache, nothing to do, one changed package and one damaged
// package. The cache and preferences carry over from each run to the next.
TEST_F(AssetManagerTest, ThePatcherFetchesWhatDiffersSmallestFirst)
{
    Names counts;
    m_Assets.patcher.SetPatchString = [&](const std::string& text) { counts.push_back(text); };
    EXPECT_FALSE(m_Assets.LoadVehicle("Play/Body")) << "there is no version file yet";
    Patch();
    EXPECT_TRUE(m_Assets.patcher.m_IsPatchComplete) << m_Log.Text();
    const Names fetched = TakeRequestedFileNames();
    ASSERT_EQ(fetched.size(), 6u);
    EXPECT_EQ(fetched.front(), "_version.txt");
    // Starts at the second name, because the version file has to come first whatever its size: it
    // tells the patcher what to fetch.
    EXPECT_TRUE(std::is_sorted(fetched.begin() + 1, fetched.end(),
                               [&](const std::string& a, const std::string& b) {
                                   return file_size(m_Data / "iphone" / a) <
                                          file_size(m_Data / "iphone" / b);
                               }));
    // Of the six files, the version file isn't counted, which leaves five packages.
    EXPECT_EQ(counts, (Names{"1/5", "2/5", "3/5", "4/5", "5/5"}));
    EXPECT_EQ(YxPrefs::GetInt("MAIN_VERSION", 0), 1);

    // Nothing has changed, so the version file is enough. The run still counts in PATCH_COUNT.
    Patch();
    EXPECT_EQ(TakeRequestedFileNames(), Names{"_version.txt"});
    EXPECT_FALSE(m_Assets.patcher.m_IsPatchNeed);
    EXPECT_EQ(YxPrefs::GetInt("PATCH_COUNT", 0), 2);

    // One changed table makes one package differ; the other four must not be fetched again.
    Write("Tables/laps.txt", "5");
    Pack(m_Packed);
    Patch();
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"_version.txt", "TABLE.YxASSET"}));
    EXPECT_EQ(m_Assets.LoadGameTableText("Tables/laps")->Text(), "5");

    // The served files are the same as before and only the cached copy differs, so the patcher
    // must notice this from the copy itself and not from a stored version number.
    WriteFile(ListFiles(PackageCache::Folder() / "TABLE.YxASSET").at(0), "damaged on the disk");
    Patch();
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"_version.txt", "TABLE.YxASSET"}));
}

// The same loaders are called in both modes. Config/_banner shows the difference: it is in the
// content folder but not in a package, so it loads only after patch mode is off.
TEST_F(AssetManagerTest, LoadersUsePackagesInPatchModeAndContentOtherwise)
{
    Patch();
    // Drops what is already loaded, so that the loads below have to open the packages.
    m_Assets.UnloadAssetAll(false);
    EXPECT_EQ(m_Assets.LoadVehicle("Play/Body")->Root().Name(), "ForRaces");
    EXPECT_EQ(m_Assets.LoadGameTables("").size(), 2u);
    EXPECT_FALSE(m_Assets.LoadCharacterPlay("Play/Body")) << "it is in the package of another kind";
    // The panel exists but is not a font. The loader must return null and log the mismatch.
    EXPECT_FALSE(m_Assets.LoadUIFont("Menus/Panel"));
    EXPECT_TRUE(m_Log.Has("Assets/YxAssets/Resources/Menus/Panel is no "));
    EXPECT_FALSE(m_Assets.LoadCSVText("Config/_banner"));
    EXPECT_TRUE(m_Assets.LoadTutorial("Configs/LogConfig"));

    SceneObject& parent = SceneObject::Create("Parent");
    parent.SetPosition({5, 0, 0});
    // The prefab keeps its own offset of 1 in y and is placed relative to its parent at x = 5.
    EXPECT_EQ(hbPrefabLoadUtil::PrefabLoad(&parent, "Menus/Panel")->Position(), glm::vec3(5, 1, 0));
    EXPECT_FALSE(hbPrefabLoadUtil::TutorialLoad(&parent, "Menus/Nothing"));

    m_Assets.m_IsPatchMode = false;
    EXPECT_TRUE(m_Assets.LoadCSVText("Config/_banner"));
    EXPECT_EQ(m_Assets.LoadGameTables("Config").size(), 3u);

    // Static, because the factory is static too and goes on referring to this array after the
    // test.
    static constexpr int Preserved[] = {20000000};
    YxAssetManager::Factory.preservedVehicles = Preserved;
    const auto model = m_Assets.LoadVehicle("Play/Body");
    // Neither name exists as content, so a later load can find them only in the cache. The digits
    // 20000000 occur within 1200000005 but not within 20000001, so clearing keeps the first part
    // and drops the second.
    m_Assets.AddCached("Bone1200000005", model);
    m_Assets.AddCached("Bone20000001", model);
    m_Assets.ClearPartsCached();
    EXPECT_EQ(m_Assets.LoadVehicle("Bone1200000005"), model);
    EXPECT_FALSE(m_Assets.LoadVehicle("Bone20000001"));
}

// Each case damages one served file and runs the patcher once. The packages that did arrive during
// these failures must stay usable for the run at the end.
TEST_F(AssetManagerTest, BadFilesEndThePatcherAndLoseNothing)
{
    // The name of this package would lead out of the cache folder, so the whole version file must
    // be refused.
    const std::string unsafeVersionFile =
        R"({"VERSION": {"TRACK": 1}, "CRC": {"TRACK": {"/../../x": 1}}})";
    // No bytes means that the file is deleted. A missing version file is asked for six times,
    // while a broken one or a bad package ends the run after one request. A readable archive with
    // other content gives the checksum error; bytes that are no archive leave the error at NONE.
    const struct
    {
        const char* file;
        std::optional<std::string> bytes;
        PATCH_ERROR error;
        int requests;
    } cases[] = {{"_version.txt", std::nullopt, PATCH_ERROR::NONE, 6},
                 {"_version.txt", "{\"VERSION\": [", PATCH_ERROR::NONE, 1},
                 {"_version.txt", unsafeVersionFile, PATCH_ERROR::NONE, 1},
                 {"CSV.YxASSET", std::nullopt, PATCH_ERROR::Not_Network, 1},
                 {"CSV.YxASSET", Package::Write({{"a", "b"}}), PATCH_ERROR::ERROR_CRC_Mismatch, 1},
                 {"CSV.YxASSET", "no archive", PATCH_ERROR::NONE, 1}};
    for (const auto& [file, bytes, error, requests] : cases)
    {
        // Repairs the damage of the previous case, so that cases don't add up.
        Pack(m_Packed);
        bytes ? WriteFile(m_Data / "iphone" / file, *bytes) : DeleteFile(m_Data / "iphone" / file);
        Patch();
        EXPECT_FALSE(m_Assets.patcher.m_IsPatchComplete) << file;
        EXPECT_EQ(m_Assets.patcher.error, error) << file;
        EXPECT_EQ(std::ranges::count(TakeRequestedFileNames(), file), requests) << file;
        // A stored version would mark the content as complete, so a failed run must not leave one.
        EXPECT_FALSE(YxPrefs::HasKey("MAIN_VERSION"));
    }
    EXPECT_TRUE(m_Assets.patcher.m_UpdateErrorOccured);

    Pack(m_Packed);
    Patch();
    // The other packages arrived during the failed runs and are still in the cache, so only the
    // CSV package is left to fetch.
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"_version.txt", "CSV.YxASSET"}));
    EXPECT_TRUE(m_Assets.patcher.m_IsPatchComplete);
}

// The first argument of a delegate says whether the download succeeded. Checksums from a failed
// download must be ignored, and the list for tracks must change nothing but the track package.
TEST_F(AssetManagerTest, SeparateCrcListsOverrideTheVersionFile)
{
    Patch();
    m_Assets.UnloadAssetAll(false);
    m_Assets.patcher.DelegateCRC()(false, R"({"VEHICLE": 7})", {});
    m_Assets.patcher.DelegateTRACKCRC()(true, R"({"Ring": 5, "VEHICLE": 7})", {});
    // The track package takes its checksum from the entry of its track, Ring. The VEHICLE entry in
    // the same list is ignored, as the load below shows.
    EXPECT_EQ(
        std::ranges::find(m_Assets.patcher.versions->packages, KIND::TRACK, &PatchPackage::kind)
            ->crc,
        5u);
    EXPECT_TRUE(m_Assets.LoadVehicle("Play/Body"));

    // A package that is still loaded would not be checked again. After unloading, its bytes are
    // compared with the new checksum 7, which they don't have.
    m_Assets.UnloadAssetAll(false);
    m_Assets.patcher.DelegateCRC()(true, R"({"VEHICLE": 7})", {});
    EXPECT_FALSE(m_Assets.LoadVehicle("Play/Body"));
}

// The steps alternate between screens with and without menus, so each one has to load or unload
// the package and can't pass on the state left by the step before.
TEST_F(AssetManagerTest, TheUiPackageIsOnlyLoadedForMenuScreens)
{
    Patch();
    const std::pair<KIND, bool> steps[] = {{KIND::TRACK, false},   {KIND::LOBBY, true},
                                           {KIND::LOADER, false},  {KIND::WAIT_ROOM, true},
                                           {KIND::VEHICLE, false}, {KIND::CAREERMODE, true}};
    for (const auto& [next, isHeld] : steps)
    {
        m_Assets.Run(m_Assets.PrepareBundle(next));
        // Preparing is a routine, so the world must run a little before the result can be seen.
        m_World.RunSeconds(0.1);
        EXPECT_EQ(IsMounted(Template::Kind(), "Menus/Panel"), isHeld) << EnumName(next);
    }
    // Without patch mode the panel comes from the content folder, so it is there even for a track.
    m_Assets.m_IsPatchMode = false;
    m_Assets.Run(m_Assets.PrepareBundle(KIND::TRACK));
    m_World.RunSeconds(0.1);
    EXPECT_TRUE(IsMounted(Template::Kind(), "Menus/Panel"));
}

// The limit counts from the last change of the progress, not from the start. The change after 100
// seconds begins a new wait: after another 119 seconds the patcher still runs, although 219 have
// passed, and at 129 it has been stopped.
TEST_F(AssetManagerTest, TheWatchdogStopsARunWhoseProgressStandsForTwoMinutes)
{
    // This server accepts requests but gives no answer, so the patcher waits and its progress
    // doesn't move by itself.
    const FakePeer silent([](const std::string&) { return std::nullopt; });
    m_Assets.urls.m_ArrayAssetURL.fill("http://" + silent.Address() + "/");
    m_Assets.patcher.StartPatch();
    m_Assets.Run(m_Assets.patcher.CoroutineCheckProgress());
    m_World.RunSeconds(100);
    m_Assets.m_ProgressPercent = 1;
    m_World.RunSeconds(119);
    EXPECT_TRUE(m_Assets.patcher.IsRunning());
    m_World.RunSeconds(10);
    EXPECT_FALSE(m_Assets.patcher.IsRunning());
}

TEST_F(AssetManagerTest, ProgressAndDiskLimitStayInRange)
{
    m_Assets.m_ProgressBase = 20;
    m_Assets.SetProgress(50);
    // The base of 20 leaves 80 to go, and 50 percent of that is 40, so the total is 60.
    EXPECT_FLOAT_EQ(m_Assets.m_ProgressPercent, 60);

    // Each size is too big for a signed 32-bit integer, and their sum of 6000000000 for an
    // unsigned one. The limit must be computed in 64 bits and is stored as text.
    WriteFile(
        m_Data / "iphone/_version.txt",
        R"({"VERSION": {"CSV": 1, "TABLE": 1}, "SIZE": {"CSV": 3000000000, "TABLE": 3000000000}})");
    Patch();
    EXPECT_EQ(YxPrefs::GetACEString("Cache_MaxDiskSpace"), "21000000000");
}

// The address is what lets the game connect, so it must stay empty while any config file is
// outstanding or the server tells the game not to go on.
TEST_F(AssetManagerTest, TheServerAddressIsSetOnlyAfterAllConfigFilesHaveLoaded)
{
    // Serves a config file with the given switch and an application file that names another root
    // for the remaining files, then runs the whole download once and returns what was requested.
    const auto configure = [&](int use, const std::string& root)
    {
        Write("Served/_config_iphone.txt",
              "{\"use\": " + std::to_string(use) +
                  R"(, "domain": "live", "domain_QA": "qa", "domain_Exception": "crashes"})");
        Write("Config/_application.txt",
              R"({"global_cdn_enable": true, "global_cdn_url": ")" + root + "\"}");
        Pack(m_Packed);
        Configure();
        // The application file has just turned this static switch on. Left on, it would affect the
        // next call.
        HbApplicationTxt::global_cdn_enable = false;
        return TakeRequestedFileNames();
    };
    PatchConfig& config = m_Assets.config;
    // With use at 1 the run ends after the first file and leaves the address empty.
    EXPECT_EQ(configure(1, ""), Names{"_config_iphone.txt"});

    // The other root has no files. The first two requests succeed, then the banner and the ranking
    // rewards are each tried six times, which makes 14.
    EXPECT_EQ(configure(0, Root() + "elsewhere/").size(), 2u + 6 + 6);
    EXPECT_FALSE(config.CompleteGameInfo());
    EXPECT_EQ(config.m_AddressSessionServer, "");
    // Reads the static address and clears it in one step, so that the next run can't pass on an
    // old value.
    EXPECT_EQ(std::exchange(CrashReport::CrashURL, ""), "crashes");

    // A forced patch ends the run after the first file as well, even though use is 0.
    m_Assets.urls.m_Server = SERVER::FORCE_PATCH;
    EXPECT_EQ(configure(0, "").size(), 1u);
    EXPECT_EQ(config.m_AddressSessionServer, "");

    m_Assets.urls.m_Server = SERVER::QA;
    // An address of the local disk is not accepted as a root, so the last two files still come
    // from the test server. On the QA server the address is domain_QA, not domain.
    EXPECT_EQ(configure(0, "file:///etc/"), (Names{"_config_iphone.txt", "_application.txt",
                                                   "_banner.txt", "_leagueRankingReward.txt"}));
    EXPECT_EQ(config.m_AddressSessionServer, "qa");
    CrashReport::CrashURL.clear();
}

// Only the file with the switch is requested; the others come from the content folder. The number
// in place of domain_QA must not stop the run.
TEST_F(AssetManagerTest, BuiltInConfigFilesAreNotDownloadedAndTheServerIsLocal)
{
    Write("Served/_config_iphone.txt", R"({"use": 0, "domain": "live", "domain_QA": 5})");
    Pack(m_Packed);
    // Emptied first, so that the value below can only come from this run.
    HbApplicationTxt::setzone.clear();
    m_Assets.config.m_LoadLocalConfigFiles = true;
    Configure();
    EXPECT_EQ(TakeRequestedFileNames(), Names{"_config_iphone.txt"});
    EXPECT_EQ(HbApplicationTxt::setzone, "local");
    EXPECT_EQ(m_Assets.config.m_AddressSessionServer, "127.0.0.1");
}

// A notice counts if it is in the part for aos and has all three members. The other cases are a
// notice for another platform, one without its time, and broken JSON.
TEST_F(AssetManagerTest, OnlyCompleteNoticesForThisPlatformAreUsed)
{
    const std::string part = R"({"noti_enabled": true, "noti_message": "Hello", "noti_time": 9})";
    const std::pair<std::string, const char*> cases[] = {
        {R"({"aos": )" + part + "}", "Hello"},
        {R"({"ios": )" + part + "}", ""},
        {R"({"aos": {"noti_enabled": true, "noti_message": "Hello"}})", ""},
        {"{", ""}};
    PatchConfig& config = m_Assets.config;
    for (const auto& [text, message] : cases)
    {
        // Cleared each time, or the text of the first case would still be there when a later one
        // is rejected.
        config.notice = {};
        config.DelegateApplicationNoti()(true, text, {});
        EXPECT_EQ(config.notice.noti_message, message) << text;
        // The notice must be enabled exactly when a text is expected.
        EXPECT_EQ(config.notice.noti_enabled, *message != 0) << text;
    }
}

// One name, Thing, exists as a prefab, a texture and a material, so each getter must look in the
// folder of its own type to find the right one.
TEST_F(AssetManagerTest, ResourceGettersSearchTheFolderOfTheirType)
{
    namespace getters = HbMobileResourceManager;
    const std::filesystem::path content = "content";
    // Real files are copied, since the getters decode pictures and sounds.
    const std::pair<const char*, const char*> copies[] = {
        {"Sprites/Spinner.png", "Textures/Thing.png"},
        {"Sounds/UI_SMALL.ogg", "Sound/Clicks/One.ogg"},
        {"Sounds/UI_SMALL.ogg", "Sound/Clicks/Two.ogg"}};
    for (const auto& [from, to] : copies)
        Write(to, ReadFile(content / from).value());
    Write("Prefabs/Thing.json", "{}");
    Write("Materials/Thing.material", "{}");
    Write("Textures/Text.txt", "no picture");
    Content::SetFolder(m_Content);

    EXPECT_TRUE(getters::GetObject("Thing"));
    EXPECT_TRUE(getters::GetTexture("Thing"));
    EXPECT_FALSE(getters::GetTexture("Text"));
    EXPECT_TRUE(getters::GetMaterial("Thing"));
    EXPECT_TRUE(getters::GetAudioSource("Clicks/One"));
    EXPECT_EQ(getters::GetAudioSources("Clicks").size(), 2u);
}

// Replaces the small test content by the game's own built-in files and the test server by the
// game's local server, to see that the real packages, addresses and asset paths fit together.
TEST_F(AssetManagerTest, TheGamesOwnFilesComeFromTheLocalServer)
{
    Content::SetFolder(PackedFolders::OfThisBuild().BuiltIn());
    const auto server = LocalServer::Start(*ServerSettings::Read(), m_Folder / "data");
    ASSERT_TRUE(server) << m_Log.Text();
    // Points all addresses at the local server, instead of the test server that the fixture had
    // set.
    m_Assets.urls.SetRoots(server->Settings());

    SceneObject& board = SceneObject::Create("Billboard");
    MeshRenderer& renderer = board.Add<MeshRenderer>();
    renderer.SetMaterial(std::make_shared<Material>("Unlit"));
    board.Add<HbDownloadPPL>();
    // The billboard has no texture until its picture has been downloaded, so waiting for one
    // proves the download.
    RunWhile([&] { return !renderer.SharedMaterial()->GetTexture("_MainTex"); });

    Configure();
    EXPECT_EQ(m_Assets.config.m_AddressSessionServer, "127.0.0.1");
    Patch();
    EXPECT_TRUE(m_Assets.patcher.m_IsPatchComplete) << m_Log.Text();
    EXPECT_TRUE(m_Assets.LoadVehicle("Actors/Vehicles/Play/Prefabs/BodyClassic"));
    EXPECT_TRUE(m_Assets.LoadCharacterPlay("Actors/Characters/Play/Prefabs/C00100"));
    EXPECT_TRUE(m_Assets.LoadAudioClip("Sounds/DRIFT"));
    EXPECT_TRUE(m_Assets.LoadIconTexture("Sprites/Spinner"));
    EXPECT_TRUE(m_Assets.LoadMaterial("Materials/Paint/Material/Red_BB"));
    EXPECT_TRUE(m_Assets.LoadUIFont("Atlas/Font/DynamicFont"));
    EXPECT_TRUE(m_Assets.LoadCharacterDisplay("Actors/Characters/DisPlay/Prefabs/C00100"));
}

// The whole file is read first, to show that the cuts cause the failures. They range from no bytes
// at all to half the picture, where the header is intact but the image data ends early.
TEST_F(AssetManagerTest, ADamagedImageGivesNull)
{
    const std::string whole = ReadFile(m_Content / "Served/ppl_001.jpg").value();
    EXPECT_EQ(ReadImage(whole, "whole")->Width(), 1024);
    for (const size_t length : {size_t(0), size_t(3), size_t(200), whole.size() / 2})
        EXPECT_FALSE(ReadImage(whole.substr(0, length), "cut")) << length;
}
