// Runs all tests in parallel, each in its own process and folder, and prints their output. With
// --gtest_filter, it runs the matching ones one after another.
#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "tests/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

namespace
{
#if defined __SANITIZE_ADDRESS__ || defined __SANITIZE_THREAD__
constexpr size_t MaxParallelTests = 5;    // the tests' games take up to 1.5 GB each
#else
constexpr size_t MaxParallelTests = -1;
#endif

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

int RunTestsInParallel(const std::filesystem::path& folder)
{
    std::map<pid_t, std::string> running;
    bool havePassed = true;
    const auto awaitOneProcess = [&]
    {
        int status = -1;
        const std::string name = running.extract(wait(&status)).mapped();
        havePassed &= status == 0;
        std::printf("%s\n%s", name.c_str(),
                    engine::ReadFile(folder / (name + ".txt")).value_or("").c_str());
        std::fflush(stdout);    // otherwise, processes started later would print this again
    };
    for (const std::string& name : NamesOfAllTests())
    {
        if (running.size() == MaxParallelTests)
            awaitOneProcess();
        if (const pid_t process = fork(); process != 0)
        {
            // If fork() fails, this stores the test under -1. That is also what wait() returns once
            // no children are left, so the test then counts as failed.
            running[process] = name;
            continue;
        }
        GTEST_FLAG_SET(filter, name);
        GTEST_FLAG_SET(brief, true);
        if (!std::freopen((folder / (name + ".txt")).c_str(), "w", stdout))
            std::exit(EXIT_FAILURE);
        std::exit(RunIn(folder / name));
    }
    while (!running.empty())
        awaitOneProcess();
    return havePassed ? EXIT_SUCCESS : EXIT_FAILURE;
}
}    // namespace

int main(int count, char** arguments)
{
    const bool runsAll = count == 1;
    testing::InitGoogleTest(&count, arguments);
    const TemporaryFolder folder;
    folder.RedirectSavedFiles();
    engine::Content::SetFolder(SOURCE_FOLDER "/content");
    return runsAll ? RunTestsInParallel(folder.Path()) : RunIn(folder.Path());
}
