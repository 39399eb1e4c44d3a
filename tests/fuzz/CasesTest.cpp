// Passes each file in tests/fuzz/cases to the READER that has the same name as the file's folder.
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "tests/fuzz/Reader.h"

#include <gtest/gtest.h>

class FuzzCases : public testing::TestWithParam<std::string>
{
};

TEST_P(FuzzCases, DontCrashTheirReader)
{
    const auto files = engine::ListFiles("tests/fuzz/cases/" + GetParam());
    EXPECT_FALSE(files.empty());
    for (const std::filesystem::path& file : files)
    {
        // If the program crashes, the last name printed is the culprit.
        std::cerr << file.filename().string() << std::endl;
        const engine::LogCapture log;
        Readers().at(GetParam())(engine::ReadFile(file).value());
    }
}

static std::vector<std::string> Names()
{
    std::vector<std::string> names;
    for (const auto& [name, read] : Readers())
        names.push_back(name);
    return names;
}

INSTANTIATE_TEST_SUITE_P(Of, FuzzCases, testing::ValuesIn(Names()),
                         [](const auto& test) { return test.param; });
