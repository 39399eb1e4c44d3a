// Runs one program's tests in the project's folder, where the game finds its content. Saved files
// go to a temporary folder, so the player's files stay unchanged and tests can run in parallel.
#include "tests/TemporaryFolder.h"

#include <gtest/gtest.h>

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    const TemporaryFolder folder;
    folder.RedirectSavedFiles();
    std::filesystem::current_path(SOURCE_FOLDER);
    return RUN_ALL_TESTS();
}
