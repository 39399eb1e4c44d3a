// Runs the tests of one program in the project's folder, where the game finds its content. What
// they save goes to a folder of their own: neither to the player's nor to that of a test beside
// them.
#include "tests/OwnFolder.h"

#include <gtest/gtest.h>

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    const OwnFolder folder;
    folder.TakeWhatIsSaved();
    std::filesystem::current_path(SOURCE_FOLDER);
    return RUN_ALL_TESTS();
}
