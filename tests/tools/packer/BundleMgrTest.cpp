/*
 * Plays the start of the game with two sets of packages: those shipped with the installation and
 * those on a test server. Both begin with the same content; a test then changes and repacks one of
 * them, calls StartUp again and checks which files were requested, what is in the cache and which
 * content the game sees. BundleMgr and ResourceMgr keep static state, so repeated starts within
 * one test build on each other, and the fixture resets it at the end. The fixture also stands in
 * for the download screen and the failure popup. Several tests read the log, because retries show
 * up nowhere else.
 */
#include "game/assets/packages/BundleMgr.h"
#include "engine/base/Text.h"
#include "game/assets/ResourceLoader.h"
#include "game/assets/packages/ResourceMgr.h"
#include "game/core/logs/Log.h"
#include "tests/tools/packer/SmallContent.h"

using namespace engine;
using namespace game;

namespace
{
// Registers itself as the screens of the package loader, so that messages and failures arrive in
// its own members instead of in the user interface.
class BundleMgrTest : public SmallContent, public PackageScreens
{
protected:
    BundleMgrTest()
    {
        EnablePackageLogMessages();
        BundleMgr::Screens = this;
        BundleMgr::CdnAddress = Root() + PackedFolders::PackagesFolder;
        // Packed into a separate folder, so that later changes to the server's packages leave the
        // shipped ones as they were.
        Pack(m_InstalledFolders);
        BundleMgr::ShippedFolder = m_InstalledFolders.Shipped();
    }
    // The loader's state is static and points to this object, so both must be cleared before the
    // object is gone.
    ~BundleMgrTest() override
    {
        BundleMgr::Reset();
        BundleMgr::Screens = nullptr;
    }

    // Enables the package loader's ordinary messages. By default, only its warnings and errors are
    // logged.
    static void EnablePackageLogMessages()
    {
        // The log settings are read from the content folder, which is therefore switched for a
        // moment and put back before any content is packed.
        const std::filesystem::path usual = Content::Folder();
        const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "Loud";
        WriteFile(folder / "Configs/LogConfig.json", R"({ "All": {}, "Quorin": {} })");
        Content::SetFolder(folder);
        game::Log::LoadLogConfig();
        Content::SetFolder(usual);
    }

    // Also stops at the popup, because after a failure the routine may not end by itself. A test
    // that goes on after a popup must first clear the text, or this returns at once.
    void Await(Routine routine)
    {
        const RoutineHandle run = ResourceMgr::Get()->Run(std::move(routine));
        RunWhile([&] { return run.IsRunning() && m_PopupText.empty(); });
    }
    // Loads the packages in the same order as the title screen.
    void StartUp()
    {
        ResourceMgr::Get()->Initialize();
        BundleMgr::SetBundleLoadType(BundleLoadType::StreamingAssets);
        BundleMgr::CheckIfStreamingBundleAlreadyCached();
        // Resets the static flag as it is read, so that a later start copies only if the check
        // asks for it again.
        if (std::exchange(BundleMgr::CacheStreamingBundles, false))
            Await(ResourceMgr::LoadOrDownloadBundles());
        BundleMgr::SetBundleLoadType(BundleLoadType::DownloadOrCache);
        Await(ResourceMgr::LoadOrDownloadBundles());
    }
    static std::string Laps() { return Content::Load<TextAsset>("Tables/laps")->Text(); }
    int CountInLog(const std::string& part) const
    {
        return int(std::ranges::count_if(Split(m_Log.Text(), '\n'), [&](std::string_view line)
                                         { return line.find(part) != line.npos; }));
    }

    void ShowDownloadScreen() override { m_IsShown = true; }
    void SetMessage(const std::string&) override {}
    void SetBundleDownloadingMessage(int64_t, int64_t totalSize, int32_t current,
                                     int32_t totalCount) override
    {
        // A set, because the same pair is reported again and again while a file loads.
        m_ShownFileCounts.emplace(current, totalCount);
        m_TotalSize = totalSize;
    }
    void HideDownloadScreen() override { m_IsShown = false; }
    void ShowFailureAndExit(const std::string& text) override { m_PopupText = text; }

    const PackedFolders m_InstalledFolders{m_Folder / "installed"};
    const std::filesystem::path m_ServedFolder = m_Packed.Served() / PackedFolders::PackagesFolder;
    bool m_IsShown = false;
    std::set<std::pair<int, int>> m_ShownFileCounts;
    int64_t m_TotalSize = 0;
    std::string m_PopupText;
};
}    // namespace

// Each start asks for the server's list; further requests must be exactly the packages whose
// content is not yet in the cache.
TEST_F(BundleMgrTest, OnlyWhatTheServerHasChangedIsDownloadedAndOnlyOnce)
{
    StartUp();
    // The shipped packages equal the server's, so the list alone is fetched.
    EXPECT_EQ(TakeRequestedFileNames(), Names{"StandaloneLinux"});
    EXPECT_TRUE(m_IsShown) << "only the title may hide the download screen";
    EXPECT_EQ(Laps(), "3");

    Write("Tables/laps.txt", "12345");
    Write("Body.txt", "changed too");
    Pack(m_Packed);
    StartUp();
    // Besides the two changed packages the database is fetched, since it holds the new hashes. The
    // screen counts neither its file nor its size: it shows 1 of 2 and 2 of 2.
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"StandaloneLinux", "database", "tables", "common"}));
    EXPECT_EQ(m_ShownFileCounts, (std::set<std::pair<int, int>>{{1, 2}, {2, 2}}));
    EXPECT_EQ(size_t(m_TotalSize),
              file_size(m_ServedFolder / "tables") + file_size(m_ServedFolder / "common"));
    EXPECT_FALSE(m_IsShown);
    EXPECT_EQ(Laps(), "12345");

    StartUp();
    EXPECT_EQ(TakeRequestedFileNames(), Names{"StandaloneLinux"});
    EXPECT_EQ(Laps(), "12345");
    // An update must delete the old version of a package, or the cache would grow with each
    // change.
    for (const std::string& name : PackageCache::Names())
        EXPECT_EQ(ListFiles(PackageCache::Folder() / name).size(), 1u) << name;

    // The server's list is the same as before, so the loader must see by itself that a package is
    // gone from the cache.
    DeleteFile(PackageCache::Folder() / "tables");
    StartUp();
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"StandaloneLinux", "tables"}));
}

// If one copy fails, the next start must try again. Otherwise the missing package would have to be
// downloaded although it was shipped.
TEST_F(BundleMgrTest, ShippedPackagesCountAsCopiedOnlyIfAllWereCopied)
{
    const auto mustCopyPackages = []
    {
        BundleMgr::SetBundleLoadType(BundleLoadType::StreamingAssets);
        BundleMgr::CheckIfStreamingBundleAlreadyCached();
        return BundleMgr::CacheStreamingBundles;
    };
    // A file in the place of the package's folder makes this one copy fail.
    WriteFile(PackageCache::Folder() / "common", "no room for this one");
    StartUp();
    EXPECT_TRUE(mustCopyPackages());
    DeleteFile(PackageCache::Folder() / "common");
    StartUp();
    EXPECT_FALSE(mustCopyPackages());

    // The checksum in the shipped manifest tells whether these packages were already copied. The
    // first CRC line decides: an indented one still counts and a second one after it is ignored,
    // while a new one before it means another set of packages.
    const auto file = m_InstalledFolders.Shipped() / "StandaloneLinux/StandaloneLinux.manifest";
    const std::string line = ReadFile(file).value();
    WriteFile(file, "Version: 0\n  " + line + "CRC: 1\n");
    EXPECT_FALSE(mustCopyPackages());
    WriteFile(file, "CRC: 1\n" + line);
    EXPECT_TRUE(mustCopyPackages());
}

// Damage to the installation must not stop the game, as long as the server has the same packages.
TEST_F(BundleMgrTest, AShippedPackageThatIsLostOrDamagedComesFromTheServer)
{
    const std::filesystem::path shipped = m_InstalledFolders.Shipped() / "StandaloneLinux";
    WriteFile(shipped / "tables", "PK");
    DeleteFile(shipped / "common");
    StartUp();
    EXPECT_EQ(m_PopupText, "");
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"StandaloneLinux", "tables", "common"}));
    EXPECT_EQ(CountInLog("missing or damaged"), 2);
    EXPECT_EQ(Laps(), "3");
    StartUp();
    // The count stays at 2, since the second start finds the downloaded packages in the cache.
    EXPECT_EQ(CountInLog("missing or damaged"), 2) << "the packages exist again";

    // Now the lists themselves are lost, one after the other. Clearing the cache and the
    // preferences makes the loader start as on the first day, with nothing but the shipped files
    // and the server.
    for (const char* const list : {"database", "StandaloneLinux"})
    {
        PackageCache::Clear();
        YxPrefs::DeleteAll();
        DeleteFile(shipped / list);
        StartUp();
        EXPECT_EQ(m_PopupText, "");
        EXPECT_EQ(Laps(), "3");
    }
}

// Each case breaks the server in one way and gives the text that has to be logged for each try.
// One try and three retries make four such lines, and then the popup must appear.
TEST_F(BundleMgrTest, EveryFailureTakesThreeRetriesAndThenThePopup)
{
    // Packs the text as a proper archive, so that a failure is caused by the list inside it and
    // not by the file around it.
    const auto manifestOf = [](const std::string& text) {
        return *Package::Write({{BundleManifest::FileName, text}});
    };
    const std::string hash = R"(", "hash": ")" + Digest::Of("x").Text() + "\"}";
    // The text has no closing brackets, so one case uses it as broken JSON. The next case
    // completes it with a second package named "..", which makes the JSON valid but the name
    // unusable.
    const std::string listed = R"({"bundles": [{"bundleName": "database)" + hash;
    const struct
    {
        const char* file;
        std::optional<std::string> bytes;
        const char* line;
    } cases[] = {{"StandaloneLinux", std::nullopt, "ResponseCode: 404"},
                 {"StandaloneLinux", "no archive", "but bundle is null."},
                 {"StandaloneLinux", manifestOf(listed), "but bundle is null."},
                 {"StandaloneLinux", manifestOf(listed + R"(, {"bundleName": "..)" + hash + "]}"),
                  "is null."},
                 {"database", manifestOf("{}"), "| Error Message: wrong checksum"},
                 {"tables", "PK", "but bundle is null."},
                 {"", std::nullopt, "| Error Message: Failed to connect"}};
    // The case without a file name has to be the last, because it changes the server's address and
    // nothing sets it back.
    for (const auto& [file, bytes, line] : cases)
    {
        SCOPED_TRACE(std::string(file) + ", " + line);
        Pack(m_Packed);
        if (bytes)
            WriteFile(m_ServedFolder / file, *bytes);
        else if (*file)
            DeleteFile(m_ServedFolder / file);
        else
            BundleMgr::CdnAddress = "http://127.0.0.1:1";
        // With an empty cache, every package has to be downloaded and the broken file can't be
        // passed over.
        PackageCache::Clear();
        m_PopupText.clear();
        // The log keeps the lines of earlier cases, so the counts are compared with those from
        // before this one.
        const int lines = CountInLog(line), retries = CountInLog("Retry #");

        ResourceMgr::Get()->Initialize();
        BundleMgr::SetBundleLoadType(BundleLoadType::DownloadOrCache);
        Await(ResourceMgr::LoadOrDownloadBundles());
        EXPECT_FALSE(m_PopupText.empty());
        EXPECT_EQ(CountInLog(line) - lines, 4) << m_Log.Text();
        EXPECT_EQ(CountInLog("Retry #") - retries, 3);
        // Removes the manager and with it whatever the popup interrupted, so that the next case
        // begins with a new one.
        ResourceMgr::Get()->Object().DestroyNow();
    }
}

// First a download fails for good while the old package is still loaded; then one recovers during
// its retries while two callers wait for it.
TEST_F(BundleMgrTest, ARetryThatSucceedsCompletesAllWhoWait)
{
    StartUp();
    // The hash is taken while the file still exists, so the request stays valid after the file is
    // deleted and put back.
    const auto request = BundleLoadRequest::Create(
        "tables", Digest::Of(ReadFile(m_ServedFolder / "tables").value()));
    PackageCache::Clear();
    DeleteFile(m_ServedFolder / "tables");
    const BundleMgr::Operation failedDownload = BundleMgr::LoadBundle(request);
    RunWhile([&] { return !failedDownload->IsDone; });
    EXPECT_EQ(Laps(), "3") << "the loaded package must be used instead";

    // Unloaded, so that the next request has to go to the server and can't be answered by the
    // loaded package.
    BundleMgr::UnloadBundle("tables", true);
    int calls = 0;
    // Counts only calls that bring a package. The second request joins the running download, and
    // the callback of the first must still come exactly once.
    BundleMgr::LoadBundle(request, [&](const auto& package) { calls += package != nullptr; });
    const BundleMgr::Operation second = BundleMgr::LoadBundle(request);
    EXPECT_TRUE(m_Log.Has("Already Downloading Asset Bundle tables"));
    // The file comes back after the second retry has begun, so there is still one left to succeed.
    RunWhile([&] { return !m_Log.Has("Retry #2"); });
    Pack(m_Packed);
    RunWhile([&] { return !second->IsDone; });
    EXPECT_TRUE(second->IsSuccess);
    EXPECT_EQ(calls, 1);
}

// Loads the packages from the disk without a request and then looks assets up by incomplete, oddly
// written or wrong names.
TEST_F(BundleMgrTest, AssetsAreFoundByNameTypeAndPackage)
{
    EXPECT_FALSE(BundleMgr::IsBundleAsset("Body"));
    ASSERT_TRUE(BundleMgr::LoadAllBundlesForSceneOnlyBuilds());
    EXPECT_TRUE(TakeRequestedFileNames().empty());
    const auto nameOf = [](const std::string& path, std::string_view package = {})
    {
        const auto found = ResourceLoader::Load<Template>(path, package);
        return found ? found->Root().Name() : "none";
    };
    // Case, extension and an unknown folder don't matter. With two assets named Body, the package
    // or a fitting folder decides; a package without a Body gives none, rather than one from
    // elsewhere.
    EXPECT_EQ(nameOf("BODY"), "ForRaces");
    EXPECT_EQ(nameOf("Elsewhere/Body.prefab", "_display"), "ForDisplay");
    EXPECT_EQ(nameOf("Display/Body"), "ForDisplay");
    EXPECT_EQ(nameOf("Body", "_sound"), "none");
    EXPECT_EQ(ResourceLoader::Load<TextAsset>("LAPS")->Text(), "3");
    EXPECT_EQ(ResourceLoader::LoadAll<TextAsset>("tables").size(), 3u);
    EXPECT_TRUE(BundleMgr::IsBundleSceneAsset("Ring"));
    // The name of a package of tables is not a scene, and neither is a name that merely begins
    // like one.
    EXPECT_FALSE(BundleMgr::IsBundleSceneAsset("Tables"));
    EXPECT_FALSE(BundleMgr::IsBundleSceneAsset("Ring_Flight"));

    Await(BundleMgr::LoadSceneBundleAsync("Ring"));
    EXPECT_TRUE(m_World.LoadScene("Ring"));
    std::shared_ptr<Template> later;
    Await(ResourceLoader::LoadAsync<Template>("panel", [&](auto asset) { later = asset; }));
    EXPECT_TRUE(later);

    // Loading all packages took one reference and loading the scene a second, so one unload must
    // leave the package in place.
    EXPECT_EQ(BundleMgr::GetLoadedBundle("ring")->references, 2);
    BundleMgr::UnloadBundle("ring", false);
    EXPECT_TRUE(BundleMgr::GetLoadedBundle("ring"));
    // Finds the package by one of its assets. It had a single reference, so it is gone, and its
    // other assets can't be loaded any more.
    BundleMgr::UnloadBundleFromAssetName("laps");
    EXPECT_FALSE(BundleMgr::LoadAsset(TextAsset::Kind(), "Cars"));
    EXPECT_TRUE(m_Log.Has("No asset bundle tables for asset Cars"));
}

// Without the scenes folder the server no longer lists the ring package. Its copy stays in the
// cache through an ordinary start, and is deleted only by the start that follows the request.
TEST_F(BundleMgrTest, UnlistedPackagesAreOnlyDeletedOnRequest)
{
    StartUp();
    DeleteFile(m_Content / "Scenes");
    Pack(m_Packed);
    StartUp();
    EXPECT_TRUE(FileExists(PackageCache::Folder() / "ring"));
    BundleMgr::SetCachedBundleBeforeDownload();
    StartUp();
    EXPECT_EQ(PackageCache::Names(), (Names{"StandaloneLinux", "cars_display", "cars_play",
                                            "common", "database", "tables"}));
}

// The shipped package is copied to the cache before the server's list arrives, so being in the
// cache is not enough: content must come from packages that the server still lists.
TEST_F(BundleMgrTest, AShippedPackageThatTheServerHasDroppedIsNotUsed)
{
    DeleteFile(m_Content / "Display");
    Pack(m_Packed);
    StartUp();
    EXPECT_TRUE(Content::Find<Template>("Play/Body"));
    EXPECT_FALSE(Content::Find<Template>("Display/Body"));
}

// The first update fetches the tables and then fails at the common package. The next start must
// keep the finished part and fetch just the rest.
TEST_F(BundleMgrTest, AnUpdateThatBrokeOffGoesOnWithWhatIsMissing)
{
    StartUp();
    Write("Tables/laps.txt", "5");
    Write("Body.txt", "changed too");
    Pack(m_Packed);
    DeleteFile(m_ServedFolder / "common");
    StartUp();
    // Takes the text out of the popup, since a text left there would make the next Await return
    // before anything has loaded.
    ASSERT_FALSE(std::exchange(m_PopupText, "").empty());
    EXPECT_EQ(ListFiles(PackageCache::Folder() / "common").size(), 1u)
        << "the old package must stay";
    ResourceMgr::Get()->Object().DestroyNow();

    Pack(m_Packed);
    // Throws away the names requested by the failed start, so that the check below sees the second
    // one alone.
    TakeRequestedFileNames();
    StartUp();
    // The database is not requested, because its new version was already stored before the
    // failure.
    EXPECT_EQ(TakeRequestedFileNames(), (Names{"StandaloneLinux", "common"}));
    EXPECT_EQ(Laps(), "5");
}

TEST_F(BundleMgrTest, ScreensLoadAsynchronouslyAndMissingOnesGiveNull)
{
    StartUp();
    SceneObject& parent = SceneObject::Create("Parent");
    std::map<std::string, SceneObject*> screens;
    // The callbacks run after this loop has ended, so each one holds its own copy of the name.
    // They share the map, which lives until the end of the test.
    for (const std::string name : {"Panel", "Nothing"})
        ResourceMgr::Get()->LoadUIAsync(
            "UI_Prefabs/" + name, [&, name](SceneObject* screen) { screens[name] = screen; },
            &parent);
    // No callback may run inside the call itself, even for a screen that doesn't exist.
    EXPECT_TRUE(screens.empty());
    // Waits for both callbacks. The missing screen must report null, or its caller would wait for
    // good.
    RunWhile([&] { return screens.size() < 2; });
    ASSERT_TRUE(screens["Panel"]);
    EXPECT_EQ(screens["Panel"]->Parent(), &parent);
    EXPECT_FALSE(screens["Nothing"]);
}
