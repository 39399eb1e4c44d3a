// Runs all tests at once, each in a process and a folder of its own, and prints what they wrote.
// With --gtest_filter it runs those that fit, one after the other.
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "tests/OwnFolder.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

namespace
{
int RunIn(const std::filesystem::path& folder)
{
    engine::SetPersistentFolder(folder);
    return RUN_ALL_TESTS();
}

std::vector<std::string> NamesOfAllTests()
{
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::vector<std::string> names;
    for (int i = 0; i < all.total_test_suite_count(); ++i)
    {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        for (int test = 0; test < suite.total_test_count(); ++test)
            names.push_back(std::string(suite.name()) + "." + suite.GetTestInfo(test)->name());
    }
    return names;
}

int RunSideBySide(const std::filesystem::path& folder)
{
    std::vector<std::pair<pid_t, std::string>> running;
    for (const std::string& name : NamesOfAllTests())
    {
        running.emplace_back(fork(), name);
        if (running.back().first != 0)
            continue;
        GTEST_FLAG_SET(filter, name);
        GTEST_FLAG_SET(brief, true);
        if (!std::freopen((folder / (name + ".txt")).c_str(), "w", stdout))
            std::exit(EXIT_FAILURE);
        std::exit(RunIn(folder / name));
    }

    bool havePassed = true;
    for (const auto& [process, name] : running)
    {
        int status = -1;
        havePassed &= process > 0 && waitpid(process, &status, 0) == process && status == 0;
        std::printf("%s\n%s", name.c_str(),
                    engine::ReadFile(folder / (name + ".txt")).value_or("").c_str());
    }
    return havePassed ? EXIT_SUCCESS : EXIT_FAILURE;
}
}    // namespace

int main(int count, char** arguments)
{
    const bool runsAll = count == 1;
    testing::InitGoogleTest(&count, arguments);
    const OwnFolder folder;
    folder.TakeWhatIsSaved();
    engine::Content::SetFolder(SOURCE_FOLDER "/content");
    return runsAll ? RunSideBySide(folder.Path()) : RunIn(folder.Path());
}
