/*
 * Opens small windows and checks that two poor environments don't stop it: an unsupported sample
 * count, and a cache folder that can't be written.
 */
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Window, OpensWithoutAntialiasingIfTheDeviceDoesNotSupportIt)
{
    constexpr int UnsupportedSampleCount = 1000;
    LogCapture log;
    // If even a window without antialiasing can't open here, the test has nothing to compare with
    // and is skipped.
    if (!Window::Open({"", 16, 16, true, 0}))
        GTEST_SKIP() << log.Text();
    EXPECT_TRUE(Window::Open({"", 16, 16, true, UnsupportedSampleCount})) << log.Text();
}

TEST(Window, DisablesTheShaderCacheOnAFullDisk)
{
    const char* const CacheVariable = "MESA_SHADER_CACHE_DISABLE";
    const auto isOff = [&]
    {
        // The variable outlives a call, so an earlier result would count as this one's.
        unsetenv(CacheVariable);
        Window::Open({"", 16, 16, true, 0});
        return getenv(CacheVariable) != nullptr;
    };
    EXPECT_FALSE(isOff());

    const std::filesystem::path folder = CacheFolder();
    DeleteFile(folder);
    std::filesystem::create_directory_symlink("/proc", folder);    // where nothing can be written
    EXPECT_TRUE(isOff());
    DeleteFile(folder);
    unsetenv(CacheVariable);
}
