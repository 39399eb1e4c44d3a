/*
 * Packs the fixture's small content folder and checks the outcome: which files change, which input
 * is refused, and what a running local server hands out. The fixture has already packed once into
 * m_Packed before a test body starts, so the tests work from that state. Two tests also use the
 * packed folders of the actual build, which must therefore exist beforehand.
 */
#include "engine/web/Http.h"
#include "game/protocol/LocalServer.h"
#include "tests/tools/packer/SmallContent.h"

using namespace engine;
using namespace game;
namespace fs = std::filesystem;

using PackerTest = SmallContent;

static std::map<fs::path, std::string> ReadFilesUnder(const fs::path& folder)
{
    std::map<fs::path, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            files[entry.path().lexically_relative(folder)] = ReadFile(entry.path()).value();
    return files;
}

TEST_F(PackerTest, TheSameContentGivesTheSameBytesAndOnlyChangesAreWritten)
{
    // The fixture's constructor has already packed this content, so nothing is left to write. A
    // refusal would give an empty result, not 0.
    EXPECT_EQ(Pack(m_Packed), 0);
    Write("Tables/laps.txt", "3");    // newer, but with the same content
    EXPECT_EQ(Pack(m_Packed), 0);
    const PackedFolders second{m_Folder / "second"};
    Pack(second);
    const auto before = ReadFilesUnder(m_Packed.Served());
    EXPECT_TRUE(ReadFilesUnder(second.Served()) == before);

    Write("Tables/added.txt", "1");
    DeleteFile(m_Content / "Scenes");
    DeleteFile(m_Packed.Served() / "packages/common");
    Pack(m_Packed);
    std::set<std::string> changed;
    auto after = ReadFilesUnder(m_Packed.Served());
    // after[file] gives an empty string for a file that is gone, so removed files such as ring
    // count as changed. The deleted packages/common isn't expected below, because packing must
    // restore its exact bytes.
    for (const auto& [file, bytes] : before)
        if (after[file] != bytes)
            changed.insert(file.filename());
    EXPECT_EQ(changed,
              (std::set<std::string>{"StandaloneLinux", "database", "tables", "ring",
                                     "TABLE.YxASSET", "TRACK_Ring.YxASSET", "_version.txt"}));
    EXPECT_FALSE(FileExists(m_Packed.Shipped() / "StandaloneLinux/ring"));
}

TEST_F(PackerTest, RejectsDuplicateNamesAndForeignFolders)
{
    // The fixture wrote Menus/Panel.json, so the two differ only in case and subfolder.
    Write("Menus/Deeper/panel.json", "{}");
    EXPECT_FALSE(Pack(m_Packed));
    EXPECT_TRUE(m_Log.Has("have the same name and kind"));
    DeleteFile(m_Content / "Menus/Deeper");
    for (const std::string scene : {"Scenes/Tables.json", "Scenes/Database.json"})
    {
        Write(scene, "{}");
        EXPECT_FALSE(Pack(m_Packed)) << "its package would replace another: " << scene;
        DeleteFile(m_Content / scene);
    }
    EXPECT_TRUE(Pack(m_Packed));
    // Here the target is the content folder itself, so packing must refuse before it touches the
    // source files.
    EXPECT_FALSE(Pack({m_Content}));
    EXPECT_TRUE(FileExists(m_Content / "Body.txt"));
}

TEST_F(PackerTest, TheServersTablesReachNoPlayer)
{
    const PackedFolders real = PackedFolders::OfThisBuild();
    // Without this check, a build with no coupon file at all would pass the loop below.
    EXPECT_TRUE(FileExists(real.Server() / "Server/coupon.txt"));
    for (const fs::path& folder : {real.Served(), real.Shipped(), real.BuiltIn()})
        for (const auto& [file, bytes] : ReadFilesUnder(folder))
        {
            EXPECT_NE(file.filename(), "coupon.txt");
            EXPECT_EQ(bytes.find("coupon.txt"), bytes.npos) << file;
        }
}

TEST_F(PackerTest, TheLocalServerGivesOutThePackedFilesAndNothingElse)
{
    fs::create_symlink(m_Content / "Server/coupon.txt", m_Packed.Served() / "link");
    fs::create_directory_symlink(m_Content, m_Packed.Served() / "folder");
    Content::SetFolder(PackedFolders::OfThisBuild().BuiltIn());
    const std::string served = "served_folder=" + m_Packed.Served().string();
    const auto server = LocalServer::Start(*ServerSettings::Read({&served, 1}), m_Folder / "data");
    ASSERT_TRUE(server) << m_Log.Text();

    const auto get = [&](const std::string& path)
    {
        return FakePeer::Forward("GET /content/" + path + " HTTP/1.1\r\nHost: here\r\n\r\n",
                                 server->Settings().web_port);
    };
    EXPECT_EQ(FakePeer::BodyOf(get("packages/tables")),
              ReadFile(m_Packed.Served() / "packages/tables"));
    // The absolute path is a case of its own, because joining one to a folder with the / of
    // std::filesystem drops the folder. The last two name folders, not files.
    for (const std::string& path :
         Names{"../Server/Server/coupon.txt", "%2e%2e/Server/Server/coupon.txt", "link",
               "folder/Server/coupon.txt", (m_Content / "Body.txt").string(), "packages", ""})
        EXPECT_TRUE(get(path).starts_with("HTTP/1.1 404")) << path;

    const PackageRequest request({server->Settings().PackageAddress() + "/tables"});
    RunWhile([&] { return !request.IsDone(); });
    EXPECT_TRUE(request.GetPackage());
}
