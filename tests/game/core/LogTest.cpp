#include "game/core/logs/Log.h"
#include "game/core/logs/YxLog.h"
#include "tests/engine/object/WorldFixture.h"

#include <filesystem>

using namespace game;

class GameLogTest : public WorldTest
{
};

TEST_F(GameLogTest, WritesOnceTheLoggingComponentIsTold)
{
    const engine::LogCapture log;
    YxLog::SetForceWriteLog(true);
    YxLog::Nor("nobody listens yet");
    EXPECT_EQ(log.Lines(), 0);

    engine::SceneObject& object = Add("Log");
    object.Add<YxLog>();
    YxLog::Nor("silent at first");
    YxLog::SetForceWriteLog(true);
    YxLog::m_eCategory = 1u << static_cast<int>(YxLog::E_Category::Track);
    YxLog::m_eLevel = static_cast<uint32_t>(YxLog::E_Level::Error);
    YxLog::Error(YxLog::E_Category::Track, "no start point ", 3);
    YxLog::Warning(YxLog::E_Category::Track, "not kept");
    YxLog::Error(YxLog::E_Category::Sound, "not kept");
    EXPECT_TRUE(log.Has("YxLog _ Category : Track - no start point 3"));
    EXPECT_EQ(log.Lines(), 3);
    ASSERT_EQ(YxLog::Messages().size(), 1u);
    EXPECT_EQ(YxLog::Messages().front().text, "no start point 3");

    object.DestroyNow();
    YxLog::Err("too late");
    EXPECT_EQ(log.Lines(), 3);
}

TEST_F(GameLogTest, NamedLoggersFollowTheirEntries)
{
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "LogConfig";
    engine::WriteFile(folder / "Configs/LogConfig.json",
                      R"({"All": {}, "Quorin": {"MinLogLevel": "Warning"}})");
    engine::Content::SetFolder(folder);

    const engine::LogCapture log;
    Log::All.Print("before the configuration");
    Log::LoadLogConfig();
    Log::All.Print("{0}");
    Log::Quorin.Print("too quiet");
    Log::Quorin.PrintWarning("{0} packages", 3);
    Log::Network.PrintError("no entry");
    EXPECT_EQ(log.Text(), "[All] {0}\n[Quorin] 3 packages\n");
}
