/*
 * Checks that stored preferences and saves survive restarts, damaged files, failed writes and a
 * second process writing at the same time. Values live in memory while a store is open, so closing
 * all stores stands for a restart and forces the next access to go to disk. The fixture empties
 * the persistent folder before each test and closes the stores after it, so neither files nor open
 * stores leak into the next test. Some tests fork, and the child reports its result through its
 * exit code.
 */
#include "engine/storage/StoredValues.h"

#include "engine/base/Log.h"
#include "engine/reflect/Enum.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace
{
DESCRIBED_ENUM(Control, Buttons, Tilt)
DESCRIBED_ENUM(Side, Left, Right)

void SimulateRestart()
{
    StoredValues::CloseAll();
}

// The temporary file that this process writes before it replaces `file`.
std::filesystem::path TemporaryFileFor(const std::filesystem::path& file)
{
    // Must match the name that WriteFile uses, such as Full.sav.1234.new for process 1234, because
    // tests block a write by putting a folder there.
    return file.string() + "." + std::to_string(getpid()) + ".new";
}

class StoredValuesTest : public testing::Test
{
protected:
    StoredValuesTest() { DeleteFile(PersistentFolder()); }
    ~StoredValuesTest() override { StoredValues::CloseAll(); }
};
}    // namespace

TEST_F(StoredValuesTest, ValuesAndTheirTypesSurviveARestart)
{
    constexpr float Infinity = std::numeric_limits<float>::infinity();
    Preferences::SetInt("CurUnlock3", -7);
    // Infinity, quotes, a line break and Korean letters are easily lost in a text format, so they
    // are stored on purpose.
    Preferences::SetFloat("Best", Infinity);
    Preferences::SetText("Name", "한국 \"x\"\n");
    SaveStore::Save("Control", Control::Tilt, "YxOption.sav");
    // A whole number stored as a float has to come back as a float. Read back as an integer, it
    // would count as another type and give the default.
    SaveStore::Save("Volume", 1.0f, "YxOption.sav");
    SimulateRestart();
    EXPECT_EQ(Preferences::GetInt("CurUnlock3"), -7);
    EXPECT_EQ(Preferences::GetFloat("Best"), Infinity);
    EXPECT_EQ(Preferences::GetText("Name"), "한국 \"x\"\n");
    // GetFloat returns the default, because the stored value is an integer.
    EXPECT_EQ(Preferences::GetFloat("CurUnlock3", 5), 5);
    EXPECT_EQ(SaveStore::Load("Control", Control::Buttons, "YxOption.sav"), Control::Tilt);
    EXPECT_EQ(SaveStore::Load("Volume", 0.0f, "YxOption.sav"), 1.0f);
    Preferences::Delete("Best");
    // Deleting a value that is already gone must do no harm.
    Preferences::Delete("Best");
    SimulateRestart();
    EXPECT_FALSE(Preferences::Has("Best"));
}

TEST_F(StoredValuesTest, LoadingAnotherTypeReturnsTheDefaultAndKeepsTheValue)
{
    SaveStore::Save("Side", Side::Right);
    const LogCapture log;
    EXPECT_EQ(SaveStore::Load("Absent", 3), 3);
    // A missing value is normal and stays silent, while each of the two loads with the wrong type
    // below logs a line.
    EXPECT_EQ(log.Lines(), 0);
    EXPECT_EQ(SaveStore::Load("Side", Control::Buttons), Control::Buttons);
    EXPECT_EQ(SaveStore::Load("Side", 5), 5);
    EXPECT_EQ(log.Lines(), 2);
    EXPECT_EQ(SaveStore::Load("Side", Side::Left), Side::Right);
}

TEST_F(StoredValuesTest, ADamagedFileIsRenamedAndKept)
{
    const std::filesystem::path file = PersistentFolder() / "Some.sav";
    // 50,000 nested brackets would exhaust the stack of a parser that recurses without a limit.
    const std::string deep = "{\"a\": " + std::string(50'000, '[') + std::string(50'000, ']') + "}";
    const std::string backupFile = file.string() + ".damaged";
    for (const char* damaged :
         {"", "{\"a\": 1", "[1]", "{\"a\": [1]}", "{\"a\": {}}", "\0\0\0", deep.c_str()})
    {
        // Closes the store from the previous pass, which would otherwise answer from memory and
        // never read the damaged file.
        SimulateRestart();
        WriteFile(file, damaged);
        const LogCapture log;
        EXPECT_EQ(SaveStore::Load("a", 4, "Some.sav"), 4) << damaged;
        SaveStore::Save("a", 5, "Some.sav");
        SimulateRestart();
        EXPECT_EQ(SaveStore::Load("a", 4, "Some.sav"), 5);
        // The damage is reported once, on the first load. The file written by the save is whole
        // again and loads without a message.
        EXPECT_EQ(log.Lines(), 1);
        EXPECT_EQ(ReadFile(backupFile), damaged);
        DeleteFile(backupFile);
    }
    // The text serves as both the file's content and the expected suffix. The three backups end in
    // .damaged, .damaged2 and .damaged3, and each must still hold its own content.
    for (const std::string number : {"", "2", "3"})
    {
        SimulateRestart();
        WriteFile(file, number);
        StoredValues::Open("Some.sav");
        EXPECT_EQ(ReadFile(backupFile + number), number)
            << "a backup must not replace an earlier one";
    }
}

TEST_F(StoredValuesTest, UnreadableFilesAreNotOverwritten)
{
    const std::filesystem::path file = PersistentFolder() / "Some.sav";
    // Nobody can read this file, not even root.
    std::filesystem::create_symlink("/proc/self/mem", file);
    const LogCapture log;
    SaveStore::Save("a", 5, "Some.sav");
    // The value is kept in memory although it cannot be stored.
    EXPECT_EQ(SaveStore::Load("a", 4, "Some.sav"), 5);
    SimulateRestart();
    // Replacing the file would have put a regular file in the link's place, so a surviving link
    // shows that nothing was written.
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    EXPECT_EQ(log.Lines(), 1);
}

TEST_F(StoredValuesTest, AFailedWriteKeepsTheOldFile)
{
    const std::filesystem::path file = PersistentFolder() / "Full.sav";
    ASSERT_TRUE(WriteFile(file, "old"));
    std::filesystem::create_directory(TemporaryFileFor(file));    // blocks the temporary file
    EXPECT_FALSE(WriteFile(file, "new"));
    EXPECT_EQ(ReadFile(file), "old");
}

TEST_F(StoredValuesTest, ServicesWithoutHomeUseTheHomeFolderOfTheirUser)
{
    // The environment is changed in a child process, so the other tests keep theirs.
    const pid_t service = fork();
    if (service == 0)
    {
        unsetenv("HOME");
        unsetenv("XDG_DATA_HOME");
        SetPersistentFolder({});
        const std::filesystem::path folder = PersistentFolder();
        rmdir(folder.c_str());    // fails if a player's files are there
        // Leaves at once, without running the test framework's or the fixture's cleanup a second
        // time in the child.
        _exit(folder.is_absolute() ? 0 : 1);
    }
    // Starts as a failure, so the test also fails if fork or waitpid does not work.
    int status = -1;
    waitpid(service, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(StoredValuesTest, TwoProgramsMayWriteAFileAtOnce)
{
    // Both processes run the loop below. The process number in the temporary file's name keeps
    // their writes apart, and each write comes first in its condition, so a failure does not end
    // the contest early.
    const pid_t other = fork();
    bool isWritten = true;
    for (int i = 0; i < 1000; ++i)
        isWritten = WriteFileUnsynced(PersistentFolder() / "Shared.sav", "whole") && isWritten;
    if (other == 0)
        _exit(isWritten ? 0 : 1);
    int status = -1;
    waitpid(other, &status, 0);
    EXPECT_TRUE(isWritten);
    EXPECT_EQ(status, 0);
}

TEST_F(StoredValuesTest, ChangesThatCouldNotBeWrittenWaitForTheNextTry)
{
    const std::filesystem::path blockingFolder = TemporaryFileFor(PersistentFolder() / "Full.sav");
    std::filesystem::create_directory(blockingFolder);
    StoredValues& values = StoredValues::Open("Full.sav");
    values.Set("laps", 3);
    const LogCapture log;
    EXPECT_FALSE(values.Flush());
    EXPECT_FALSE(values.Flush());
    EXPECT_EQ(log.Lines(), 1) << "repeated failures are only logged once";

    DeleteFile(blockingFolder);
    // The folder is out of the way now, but the last failure was a moment ago and the retry is not
    // due. The explicit Flush below does not wait.
    StoredValues::FlushDueFiles();
    EXPECT_FALSE(FileExists(PersistentFolder() / "Full.sav")) << "it must not retry in every frame";
    EXPECT_TRUE(values.Flush());
    StoredValues::ForgetPath("Full.sav");
    EXPECT_EQ(SaveStore::Load("laps", 0, "Full.sav"), 3);
}

TEST_F(StoredValuesTest, DeletingASymlinkKeepsItsTarget)
{
    const std::filesystem::path folder = PersistentFolder();
    WriteFile(folder / "real/file", "text");
    std::filesystem::create_directory_symlink(folder / "real", folder / "sub");
    // With a trailing slash, system calls follow the link to its target, so the slash must not
    // lead to the real folder being deleted.
    EXPECT_TRUE(DeleteFile(folder / "sub/"));
    EXPECT_TRUE(FileExists(folder / "real/file"));
    EXPECT_FALSE(FileExists(folder / "sub"));
    // An empty path, the root (also as /tmp/..) and the current and parent folders are refused,
    // since deleting them would take far more than one file.
    for (const char* refused : {"", "/", "/tmp/..", ".", ".."})
        EXPECT_FALSE(DeleteFile(refused)) << refused;
}
