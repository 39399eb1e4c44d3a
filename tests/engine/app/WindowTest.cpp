#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Window, OpensWithoutSmoothEdgesWhereTheDeviceHasNone)
{
    constexpr int MoreThanAny = 1000;
    LogCapture log;
    if (!Window::Open({"", 16, 16, true, 0}))
        GTEST_SKIP() << log.Text();
    EXPECT_TRUE(Window::Open({"", 16, 16, true, MoreThanAny})) << log.Text();
}

TEST(Window, TheDriverStoresShadersOnlyWhereTheDiskHasRoom)
{
    const char* const Variable = "MESA_SHADER_CACHE_DISABLE";
    const auto isOff = [&]
    {
        unsetenv(Variable);
        Window::Open({"", 16, 16, true, 0});
        return getenv(Variable) != nullptr;
    };
    EXPECT_FALSE(isOff());

    const std::filesystem::path folder = CacheFolder();
    DeleteFile(folder);
    std::filesystem::create_directory_symlink("/proc", folder);    // where nothing can be written
    EXPECT_TRUE(isOff());
    DeleteFile(folder);
    unsetenv(Variable);
}
