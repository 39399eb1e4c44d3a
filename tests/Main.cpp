// The main function of all test programs. Runs in the project folder, where the game finds its
// content. Saves to a temporary one, so the player's files are safe and tests can run in parallel.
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
