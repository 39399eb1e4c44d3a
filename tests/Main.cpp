// Runs the tests of one program in the project's folder, where the game finds its content. What
// they save goes to a folder of their own: neither to the player's nor to that of a test beside
// them.
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    std::string folder = std::filesystem::temp_directory_path() / "karts-tests-XXXXXX";
    if (!mkdtemp(folder.data()))
        return EXIT_FAILURE;
    for (const char* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "TEST_TMPDIR"})
        setenv(variable, folder.c_str(), 1);
    std::filesystem::current_path(SOURCE_FOLDER);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
