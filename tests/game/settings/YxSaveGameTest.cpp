/*
 * Checks that file operations on saved games agree with values that may still be only in memory,
 * that raw data, pictures and sounds come back unchanged or usable, and that no path reaches
 * beyond the player's folder. Values are saved under one key in several files, which are then
 * copied, renamed, backed up or deleted. Reading each result before and after closing the stores
 * reveals a difference between memory and disk.
 */
#include "game/settings/YxSaveGame.h"

#include "engine/audio/Sound.h"
#include "engine/base/Log.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace game;
using Names = std::vector<std::string>;

class YxSaveGameTest : public testing::Test
{
protected:
    YxSaveGameTest()
    {
        engine::StoredValues::CloseAll();
        engine::DeleteFile(m_ParentFolder);
        // The player's folder lies one level below the one emptied above. Tests can therefore put
        // a file outside it and still have it removed by the next test.
        engine::SetPersistentFolder(m_ParentFolder / "player");
    }

    // Returns the saved value, which must be the same in memory and after a restart.
    static int Laps(const std::string& file)
    {
        // No test saves -1, so this result means that the key or its file is gone.
        const int laps = YxSaveGame::Load("laps", file, -1);
        engine::StoredValues::CloseAll();
        EXPECT_EQ(YxSaveGame::Load("laps", file, -1), laps) << file;
        return laps;
    }

    const std::filesystem::path m_ParentFolder =
        std::filesystem::path(testing::TempDir()) / "SaveGame";
};

TEST_F(YxSaveGameTest, FileOperationsIncludeUnwrittenChanges)
{
    YxSaveGame::Save("laps", 1, "a.sav");
    YxSaveGame::Save("laps", 9, "b.sav");
    // Nothing has been flushed, so the copy must contain the pending 1, and the pending 9 of the
    // target must not be written over it later. Both spellings, "./a.sav" and "a.sav", must lead
    // to the same store.
    EXPECT_TRUE(YxSaveGame::CopyFile("./a.sav", "b.sav"));
    EXPECT_EQ(Laps("b.sav"), 1);

    YxSaveGame::Save("laps", 2, "a.sav");
    YxSaveGame::Save("laps", 9, "old/c.sav");
    // The target exists already and is replaced, including its unwritten 9.
    EXPECT_TRUE(YxSaveGame::RenameFile("a.sav", "old/c.sav"));
    EXPECT_FALSE(YxSaveGame::KeyExists("laps", "a.sav"));
    EXPECT_EQ(Laps("old/c.sav"), 2);

    // There is no backup yet, so this fails and leaves the file as it is.
    EXPECT_FALSE(YxSaveGame::RestoreBackup("b.sav"));
    YxSaveGame::Save("laps", 3, "b.sav");
    EXPECT_TRUE(YxSaveGame::CreateBackup("b.sav"));
    YxSaveGame::Save("laps", 9, "b.sav");
    EXPECT_TRUE(YxSaveGame::RestoreBackup("b.sav"));
    EXPECT_EQ(Laps("b.sav"), 3);

    YxSaveGame::Save("laps", 4, "older.sav");
    // Only names directly in the player's folder are listed: the backup appears, but "old/c.sav"
    // doesn't.
    EXPECT_EQ(YxSaveGame::GetFiles(), (Names{"b.sav", "b.sav.bac", "older.sav"}));
    EXPECT_EQ(YxSaveGame::GetDirectories(), Names{"old"});
    for (const char* file : {"b.sav", "old/c.sav", "older.sav"})
        YxSaveGame::Save("laps", 5, file);
    // The 5 saved just before may still be pending. Deleting must drop it too, or closing the
    // stores in Laps would bring the file back.
    EXPECT_TRUE(YxSaveGame::DeleteFile("b.sav"));
    EXPECT_TRUE(YxSaveGame::DeleteDirectory("old/"));
    EXPECT_EQ(Laps("b.sav"), -1);
    EXPECT_FALSE(YxSaveGame::DirectoryExists("old"));
    // "older.sav" begins with the name of the deleted folder, but isn't in it, so its value must
    // survive.
    EXPECT_EQ(Laps("older.sav"), 5);
}

TEST_F(YxSaveGameTest, KeepsRawDataPicturesAndSounds)
{
    // The length is passed because the string would otherwise end at the zero byte.
    const std::string bytes("a\0\xff", 3);
    EXPECT_TRUE(YxSaveGame::AppendRaw(bytes, "raw"));
    EXPECT_TRUE(YxSaveGame::AppendRaw("b", "raw"));
    EXPECT_EQ(YxSaveGame::LoadRawBytes("raw"), (std::vector<uint8_t>{'a', 0, 255, 'b'}));
    EXPECT_LT(std::chrono::abs(DeviceTime() - YxSaveGame::GetTimestamp("raw").value()),
              std::chrono::minutes(10));
    EXPECT_FALSE(YxSaveGame::GetTimestamp("none"));

    // Two pixels of four bytes each. PNG keeps pixels exactly, so they can be compared for
    // equality.
    const engine::Texture texture(1, 2, {1, 2, 3, 4, 5, 6, 7, 255});
    EXPECT_TRUE(YxSaveGame::SaveImage(texture, "photos/a.png"));
    EXPECT_TRUE(
        std::ranges::equal(YxSaveGame::LoadImage("photos/a.png")->Pixels(), texture.Pixels()));
    YxSaveGame::SaveRaw(engine::ReadFile("content/Sounds/CRASH.ogg").value(), "crash.ogg");
    EXPECT_GT(YxSaveGame::LoadAudio("crash.ogg")->Length(), 0);

    const engine::LogCapture log;
    // A missing file is an ordinary case and logs nothing. "raw" exists but is neither picture nor
    // sound, so each attempt adds one line.
    EXPECT_FALSE(YxSaveGame::LoadImage("none") || YxSaveGame::LoadAudio("none"));
    EXPECT_EQ(log.Lines(), 0);
    EXPECT_FALSE(YxSaveGame::LoadImage("raw") || YxSaveGame::LoadAudio("raw"));
    EXPECT_EQ(log.Lines(), 2);
}

TEST_F(YxSaveGameTest, NoPathLeadsOutOfThePlayersFolder)
{
    const engine::LogCapture log;
    engine::WriteFile(m_ParentFolder / "other", "not ours");
    YxSaveGame::SaveRaw("ours", "folder/own");
    // Besides the parent folder and an absolute path, the list has spellings of the player's
    // folder itself: "folder/.." leads back to it, and it must not be replaced or deleted either.
    for (const std::string& path :
         Names{"../other", m_ParentFolder / "other", "", ".", "./", "folder/.."})
    {
        EXPECT_FALSE(YxSaveGame::SaveRaw("x", path)) << path;
        EXPECT_FALSE(YxSaveGame::LoadRawString(path)) << path;
        EXPECT_FALSE(YxSaveGame::RenameFile("folder/own", path)) << path;
        EXPECT_FALSE(YxSaveGame::DeleteFile(path) || YxSaveGame::DeleteDirectory(path)) << path;
    }
    YxSaveGame::Save("laps", 1, "../other");
    // Forces out whatever the Save above may have kept in memory, so a write outside the folder
    // would show in the check of "other".
    engine::StoredValues::FlushAll();
    // DeleteFile must refuse a folder; "folder/own" is still read below.
    EXPECT_FALSE(YxSaveGame::DeleteFile("folder"));
    EXPECT_EQ(engine::ReadFile(m_ParentFolder / "other"), "not ours");
    EXPECT_EQ(YxSaveGame::LoadRawString("folder/own"), "ours");
}
