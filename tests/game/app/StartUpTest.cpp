/*
 * Checks what a newly created application has set up: the language, the log and the stored
 * settings. Each test makes a World before it calls CreateStandalone, and the world lasts until
 * the end of that scope.
 */
#include "game/session/YxApplicationMgr.h"

#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "engine/object/World.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxLocalization.h"

#include <gtest/gtest.h>

using namespace game;

TEST(StartUp, SetsTheDefaultLanguageWithoutSavingIt)
{
    engine::World world;
    YxApplicationMgr::CreateStandalone();
    EXPECT_EQ(YxLocalization::Get().Locale(), YxLocale::EN);
    EXPECT_FALSE(YxPrefs::HasKey("CURRENT_LANGUAGE"));
}

TEST(StartUp, LeavesTheLogSilentUnlessASwitchAsksForIt)
{
    // Each call starts the application again in a new world, so the two calls differ in nothing
    // but the switch.
    const auto writes = []
    {
        engine::World world;
        YxApplicationMgr::CreateStandalone();
        const engine::LogCapture log;
        YxLog::Err("lap 2");
        return log.Has("lap 2");
    };
    EXPECT_FALSE(writes());
    engine::Switch::Find("log")->Set(true);
    EXPECT_TRUE(writes());
    // The switch outlasts the worlds, so its value would otherwise reach later tests.
    engine::Switch::Find("log")->Set(false);
}

TEST(StartUp, StoresTheDefaultSettings)
{
    engine::World world;
    YxApplicationMgr::CreateStandalone();
    EXPECT_TRUE(YxPrefs::HasKey("_BGM_"));
}
