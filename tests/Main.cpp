// Runs the tests of one program. What they save goes to a folder of their own, never to the
// player's.
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    std::string folder = std::filesystem::temp_directory_path() / "karts-tests-XXXXXX";
    if (!mkdtemp(folder.data()))
        return EXIT_FAILURE;
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    setenv("XDG_CACHE_HOME", folder.c_str(), 1);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
