/*
 * Checks helpers that touch the device: fitting a layout to the screen, keeping cup progress in
 * YxPrefs, and opening a path in the file browser. The screen size and PATH are global, so the
 * tests save them first and put them back afterwards.
 */
#include "engine/render/Screen.h"
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/spare/CupRecords.h"
#include "game/spare/device/ScreenFit.h"
#include "game/spare/device/YxUtilityExplore.h"
#include "tests/engine/object/WorldFixture.h"

#include <thread>

using namespace game;
namespace fs = std::filesystem;

class DeviceTest : public WorldTest
{
};

TEST_F(DeviceTest, ALayoutIsFittedToTheScreen)
{
    const glm::ivec2 real(engine::Screen::Width(), engine::Screen::Height());
    engine::Screen::SetSize(641, 1440);
    engine::SceneObject& object = Add("panel");
    object.SetLocalPosition({1, 2, 3});
    SetScaleHeight(object);
    // At height 1440 the position doubles, as from a layout 720 high.
    EXPECT_EQ(object.LocalPosition(), glm::vec3(2, 4, 6));
    SetScaleWidthAndHeight(object);
    EXPECT_NEAR(object.LocalScale().y, 1, 0.01f);
    // Half of 641 in whole numbers is 320, so 320 counts as right and 319.5 does not.
    EXPECT_TRUE(IsRightPositionInScreen({320, 0}));
    EXPECT_FALSE(IsRightPositionInScreen({319.5f, 0}) || IsRightPositionInScreen(nullptr, &object));
    engine::Screen::SetSize(real.x, real.y);
}

TEST_F(DeviceTest, CupsAreKeptUnderTheirOldKeys)
{
    SetCupUnlock(2, 1);
    SetCupTrophy(2, 3);
    EXPECT_EQ(YxPrefs::GetInt("CurUnlock2"), 1);
    EXPECT_EQ(YxPrefs::GetInt("CupTrophy2"), 3);
    EXPECT_EQ(GetCupUnlock(2) + GetCupTrophy(2) + GetCupTrophy(9), 4);
}

// The file browser is replaced by a script that records its arguments.
TEST_F(DeviceTest, TheFileBrowserGetsAPathAsOneArgument)
{
    const fs::path folder = fs::path(testing::TempDir()) / "programs";
    engine::WriteFile(folder / "open", "#!/bin/sh\necho \"$#|$1|$2\" > \"$0.arguments\"\n");
    fs::permissions(folder / "open", fs::perms::owner_all);
    const std::string originalPath = std::getenv("PATH");
    setenv("PATH", folder.c_str(), 1);
    YxUtilityExplore::OpenInFileBrowser("-a \"b\"; $(c)\\d");
    setenv("PATH", originalPath.c_str(), 1);

    std::string arguments;
    // The program runs on its own, so its output is awaited for up to 6000 * 10 ms = 60 s; the
    // newline shows that it is complete.
    for (int tries = 0; tries < 6000 && !arguments.ends_with('\n'); ++tries)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        arguments = engine::ReadFile(folder / "open.arguments").value_or("");
    }
    // A leading ./ keeps the path from being read as an option, and backslashes become slashes.
    EXPECT_EQ(arguments, "2|-R|./-a \"b\"; $(c)/d\n");
}
