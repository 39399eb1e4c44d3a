/*
 * Tests helpers that depend on the device: two picture caches, generated ids, the documents folder
 * and a check of the graphics chip. Some tests overwrite the global ThisDevice() to play other
 * devices; the fixture restores it and deletes both cache folders afterwards. The plain cache uses
 * the given name as a path, while the hashed one encrypts the picture and names its file by an MD5
 * sum.
 */
#include "engine/base/Device.h"
#include "engine/storage/Files.h"
#include "game/core/ciphers/Aes.h"
#include "game/core/device/Folders.h"
#include "game/core/device/GraphicsChip.h"
#include "game/core/device/Identifiers.h"
#include "game/core/device/PictureCache.h"
#include "tests/engine/object/WorldFixture.h"

#include <fstream>

using namespace game;
namespace files = std::filesystem;

class DeviceHelpersTest : public WorldTest
{
protected:
    ~DeviceHelpersTest() override
    {
        engine::ThisDevice() = m_RealDevice;
        engine::DeleteFile(PictureCacheFolder());
        engine::DeleteFile(HashCacheFolder());
    }

    const engine::Device m_RealDevice = engine::ThisDevice();
    // Two pixels of four bytes each; the second is half transparent, to show that alpha survives.
    const engine::Texture m_Picture{1, 2, {1, 2, 3, 255, 4, 5, 6, 128}};
    engine::LogCapture m_Log;
};

TEST_F(DeviceHelpersTest, CachedPicturesComeBackAsTheyWere)
{
    EXPECT_FALSE(LoadTexture("face") || LoadTextureFromHashFile("../face"));
    ASSERT_TRUE(SaveTextureToFile(m_Picture, "face"));
    // In the plain cache this name would leave the folder, but here only its hash becomes a file
    // name.
    ASSERT_TRUE(SaveTextureToHashFile(m_Picture, "../face"));
    for (const auto& loaded : {LoadTexture("face"), LoadTextureFromHashFile("../face")})
    {
        ASSERT_TRUE(loaded);
        EXPECT_EQ(loaded->Height(), 2);
        EXPECT_TRUE(std::ranges::equal(loaded->Pixels(), m_Picture.Pixels()));
    }
    const std::string ciphertext =
        engine::ReadFile(HashCacheFolder() / Aes::md5("../face")).value();
    EXPECT_EQ(ciphertext.size() % 16, 0u);
    // IHDR is the name of a PNG's first chunk, so a file that contains it wouldn't be encrypted.
    EXPECT_EQ(ciphertext.find("IHDR"), std::string::npos);
    EXPECT_EQ(m_Log.Lines(), 0);
}

TEST_F(DeviceHelpersTest, DamagedImagesAndPathsOutsideTheCacheGiveNull)
{
    engine::WriteFile(PictureCacheFolder() / "face", "no picture");
    engine::WriteFile(HashCacheFolder() / Aes::md5("face"), "no picture");
    EXPECT_FALSE(LoadTexture("face") || LoadTextureFromHashFile("face"));
    EXPECT_EQ(m_Log.Lines(), 2);

    const files::path outside = engine::CacheFolder() / "outside";
    EXPECT_FALSE(SaveTextureToFile(m_Picture, "../outside"));
    EXPECT_FALSE(SaveTextureToFile(m_Picture, outside));
    EXPECT_FALSE(engine::FileExists(outside));
    // With a valid picture in place, null can only come from the refused path.
    engine::WriteFile(outside, AsText(m_Picture.ToPng()));
    EXPECT_FALSE(LoadTexture("../outside"));
}

TEST_F(DeviceHelpersTest, AFullCacheDeletesFilesUnusedForAWeek)
{
    const auto age = [](const files::path& file, int hours) {
        engine::SetLastAccessTime(file, std::chrono::file_clock::now() - std::chrono::hours(hours));
    };
    SaveTextureToFile(m_Picture, "used");
    SaveTextureToHashFile(m_Picture, "used");
    for (const auto& [folder, minFilesToClean, clean] :
         {std::tuple(PictureCacheFolder(), 500u, &CleanImageCache),
          std::tuple(HashCacheFolder(), 100u, &CleanHashCache)})
    {
        // Makes 498 files, or 98 for the hash cache. With "used", that is one below the limit, so
        // clean() must delete nothing, however old the files are.
        for (unsigned i = 2; i < minFilesToClean; ++i)
            std::ofstream(folder / std::to_string(i)).close();
        for (const files::path& file : engine::ListFiles(folder))
            age(file, 7 * 24 + 1);
        clean();
        EXPECT_EQ(engine::ListFiles(folder).size(), minFilesToClean - 1);

        // Reaches the limit. This file is 167 hours old, one less than a week, and loading "used"
        // renews its access time, so just these two stay.
        std::ofstream(folder / "recent").close();
        age(folder / "recent", 7 * 24 - 1);
        EXPECT_TRUE(LoadTexture("used") && LoadTextureFromHashFile("used"));
        clean();
        EXPECT_EQ(engine::ListFiles(folder).size(), 2u);
    }
}

TEST_F(DeviceHelpersTest, PlayerIdsAreDerivedFromTheDeviceId)
{
    EXPECT_EQ(GeneratePlayerID(), "8" + std::string(31, '0'));
    // This device id is too long for the shorter of the two generated ids.
    engine::ThisDevice().id = "9f-B7 0000000000000 0 6 3";
    // Spaces and hyphens go, letters become capitals, and zeros after the prefix 7 and the 20
    // remaining characters fill the id to 32.
    EXPECT_EQ(GenerateGuestPlayerID(), "79FB70000000000000063" + std::string(11, '0'));
    // The 20 characters don't fit into the 14 after the prefix, so zeros replace the whole id.
    EXPECT_EQ(GenerateTuvelID(), "8567" + std::string(14, '0'));
    EXPECT_EQ(GenerateUniqueID().size(), 32u);
    EXPECT_NE(GenerateUniqueID(), GenerateUniqueID());
}

TEST_F(DeviceHelpersTest, DocumentsFolderDependsOnThePlatform)
{
    const files::path content = engine::Content::Folder();
    engine::Content::SetFolder("/apps/1/Karts.app/Data");
    // The file goes into the content folder's parent. On iOS it goes beside that parent, in
    // Documents, and Android ignores the content folder.
    EXPECT_EQ(PathForDocumentsFile("a.txt"), "/apps/1/Karts.app/a.txt");
    engine::ThisDevice().platform = engine::Platform::Ios;
    EXPECT_EQ(PathForDocumentsFile("a.txt"), "/apps/1/Documents/a.txt");
    engine::ThisDevice().platform = engine::Platform::Android;
    EXPECT_EQ(PathForDocumentsFile("a.txt"), engine::PersistentFolder() / "a.txt");
    engine::Content::SetFolder(content);
}

TEST_F(DeviceHelpersTest, OnlyOldPhoneGpusCantCopyTextures)
{
    const auto isUnableToCopy = [](engine::Platform platform, const char* name, const char* version)
    {
        engine::ThisDevice().platform = platform;
        engine::ThisDevice().graphicsName = name;
        engine::ThisDevice().graphicsVersion = version;
        return IsNotSupportGrapicsBlit();
    };
    // Chip name, version and platform must all match, and each later case breaks one of them. The
    // name is found in either case, but only as a whole word.
    EXPECT_TRUE(isUnableToCopy(engine::Platform::Android, "A gc1000 core", "ES 2.0"));
    EXPECT_FALSE(isUnableToCopy(engine::Platform::Android, "A gc1000 core", "ES 3.0"));
    EXPECT_FALSE(isUnableToCopy(engine::Platform::Android, "GC10000", "ES 2.0"));
    EXPECT_FALSE(isUnableToCopy(engine::Platform::Desktop, "GC1000", "ES 2.0"));
}
