/*
 * Checks the two logging paths and the crash report. YxLog writes lines through a component in the
 * world and keeps those that pass its category and level masks for paging, while the named Log
 * objects follow a JSON configuration with separate console and screen targets. Exceptions caught
 * by the engine are recorded by YxLog and posted through CrashReport. These classes keep static
 * state, so both fixtures hold a restorer that resets it after each test.
 */
#include "game/core/logs/Log.h"
#include "engine/storage/Files.h"
#include "game/core/logs/CrashReport.h"
#include "game/core/logs/DeveloperConsole.h"
#include "tests/game/core/LoggingFixture.h"

#include <thread>

using namespace game;

namespace
{
using Category = YxLog::E_Category;
using Level = YxLog::E_Level;

// Writes the JSON where the loader looks for it, below a temporary content folder. The content
// folder stays redirected afterwards; LogStateRestorer puts it back.
void UseLogConfig(std::string_view json)
{
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "LogConfig";
    engine::WriteFile(folder / "Configs/LogConfig.json", json);
    engine::Content::SetFolder(folder);
    Log::LoadLogConfig();
}

struct LogStateRestorer
{
    ~LogStateRestorer()
    {
        // With both masks at zero no record is kept, so a test has to set them before it expects
        // any.
        YxLog::m_eCategory = YxLog::m_eLevel = 0;
        YxLog::ClearLogData();
        Log::DisableLogging = false;
        // A test's callback captures its local variables, so it must not stay installed.
        CrashReport::Post = nullptr;
        CrashReport::CrashURL = CrashReport::CrashURLQA = "";
        CrashReport::UsesDevelopmentServer = false;
        // This redirects the content folder once more, so the original folder can only be restored
        // after it.
        UseLogConfig("{}");
        engine::Content::SetFolder(content);
    }
    // Read when the fixture is constructed, before a test can redirect the folder.
    const std::filesystem::path content = engine::Content::Folder();
};

// Stands in for the on-screen console and joins everything it receives, without separators, so a
// test can compare the whole text.
class ConsoleRecorder : public DeveloperConsole
{
    COMPONENT(ConsoleRecorder, DeveloperConsole)

public:
    void AddMessage(std::string_view message) override { m_Text += message; }
    void AddMessage(Log::LogLevel, std::string_view message) override { m_Text += message; }

    std::string m_Text;
};
DESCRIBE(ConsoleRecorder)
}    // namespace

class GameLogTest : public WorldTest
{
    LogStateRestorer m_LogStateRestorer;
};

TEST_F(GameLogTest, WritesOnlyIfALoggingComponentExistsAndIsSwitchedOn)
{
    const engine::LogCapture log;
    // The switch has no effect without a component, and the component added below starts silent,
    // so it has to be set again.
    YxLog::SetForceWriteLog(true);
    YxLog::Nor("nobody listens yet");
    EXPECT_EQ(log.Lines(), 0);

    engine::SceneObject& object = Add("Log");
    object.Add<YxLog>();
    YxLog::Nor("silent at first");
    YxLog::SetForceWriteLog(true);
    // The category mask has one bit per category number, while the level values are mask bits
    // themselves.
    YxLog::m_eCategory = 1u << static_cast<int>(YxLog::E_Category::Track);
    YxLog::m_eLevel = static_cast<uint32_t>(YxLog::E_Level::Error);
    YxLog::Error(YxLog::E_Category::Track, "no start point ", 3);
    YxLog::Warning(YxLog::E_Category::Track, "not kept");
    YxLog::Error(YxLog::E_Category::Sound, "not kept");
    EXPECT_TRUE(log.Has("YxLog _ Category : Track - no start point 3"));
    // The masks decide only what is recorded: all three lines reach the console, but one record is
    // kept, without the category prefix.
    EXPECT_EQ(log.Lines(), 3);
    ASSERT_EQ(YxLog::FilterLevel(), 1);
    EXPECT_EQ(YxLog::Messages().front().Message, "no start point 3");

    object.DestroyNow();
    YxLog::Err("too late");
    EXPECT_EQ(log.Lines(), 3);
}

TEST_F(GameLogTest, NamedLoggersFollowTheirConfiguration)
{
    const engine::LogCapture log;
    Log::All.Print("before the configuration");
    // An empty object switches a logger on with the defaults. Network isn't named here, so even
    // its error is dropped.
    UseLogConfig(R"({"All": {}, "Quorin": {"MinLogLevel": "Warning"}})");
    // Without arguments the text isn't treated as a format, so the braces are printed as they are.
    Log::All.Print("{0}");
    Log::Quorin.Print("too quiet");
    Log::Quorin.PrintWarning("{0} packages", 3);
    Log::Network.PrintError("no entry");
    EXPECT_EQ(log.Text(), "[All] {0}\n[Quorin] 3 packages\n");
}

TEST_F(GameLogTest, EachTargetHasItsOwnSwitch)
{
    // By default a logger writes to the console but not to the screen, which is what Quorin gets
    // here.
    UseLogConfig(R"({"All": {"LogConsole": false, "LogScreen": true}, "Quorin": {}})");
    const engine::LogCapture log;
    EXPECT_TRUE(Log::All.CanLog(Log::LogTarget::None, Log::LogLevel::Log));
    // All has only the screen as its target, so with no DeveloperConsole in the world this message
    // is lost.
    Log::All.Print("no screen yet");

    const ConsoleRecorder& screen = Add("Screen").Add<ConsoleRecorder>();
    Log::All.PrintError("on the screen");
    Log::Quorin.PrintScreen(Log::LogLevel::Error, "not allowed there");
    Log::Quorin.PrintConsole(Log::LogLevel::Log, "on the console");
    Log::DisableLogging = true;
    Log::All.Print("all off");
    Log::Quorin.Print("all off");
    EXPECT_EQ(screen.m_Text, "[All] on the screen");
    EXPECT_EQ(log.Text(), "[Quorin] on the console\n");
}

TEST_F(GameLogTest, AConfigurationValueOfAnotherTypeLeavesTheDefault)
{
    const engine::LogCapture log;
    // Only the faulty member is skipped: MinLogLevel from the same object still applies.
    UseLogConfig(R"({"All": {"LogConsole": "loud", "MinLogLevel": "Error"}, "Quorin": 5})");
    EXPECT_TRUE(log.Has("All: LogConsole: invalid value"));
    EXPECT_TRUE(log.Has("Quorin: expected an object"));
    EXPECT_EQ(log.Lines(), 2);
    EXPECT_TRUE(Log::GetLogConfig("All")->LogConsole);
    EXPECT_EQ(Log::GetLogConfig("All")->MinLogLevel, Log::LogLevel::Error);
}

class LogRecordTest : public LoggingTest
{
protected:
    // Every category and level is recorded unless a test narrows the masks.
    LogRecordTest() { YxLog::m_eCategory = YxLog::m_eLevel = ~0u; }

    static std::string Texts(const auto& records)
    {
        std::string texts;
        for (const YxLogMessage& record : records)
            texts += record.Message + "|";
        return texts;
    }

    LogStateRestorer m_LogStateRestorer;
};

TEST_F(LogRecordTest, MessagePartsAreFormattedByType)
{
    engine::SceneObject& kart = Add("Kart");
    // The uint8_t prints as a number rather than as the character A, an exception as its text and
    // an object as its name. This call takes no category, and its line reaches the console but not
    // the records.
    YxLog::Err(uint8_t(65), ' ', true, ' ', 33.3f, ' ', std::runtime_error("broken"), ' ', kart);
    m_World.RunFrame(0.05);
    // The console line leaves out the object and the trace. The record has the object's name and
    // the time, and each line of the trace follows as an indented record of its own.
    YxLog::Warning(Category::Load, "slow: ", kart, YxLog::Trace{"Load\nStart\n"});
    EXPECT_EQ(m_Log.Text(), "YxLog _ 65 True 33.3 broken Kart\nYxLog _ Category : Load - slow: \n");
    EXPECT_EQ(Texts(YxLog::Messages()), "[0.05] slow: Kart|        Load|        Start|");
    EXPECT_EQ(YxLog::Messages()[0].Category, 1u << 12);
    EXPECT_TRUE(YxLog::Messages()[1].IsCallStack);
    // The text is cut before the token, or returned whole if the token doesn't occur.
    EXPECT_EQ(YxLog::TokenFiltering(YxLog::Messages()[0], ':'), "[0.05] slow");
    EXPECT_EQ(YxLog::TokenFiltering(YxLog::Messages()[0], '#'), "[0.05] slow: Kart");
}

TEST_F(LogRecordTest, FilteredMessagesAreReturnedInPages)
{
    for (const char* text : {"a", "b", "c", "d"})
        YxLog::Error(Category::Track, text, YxLog::Trace{"call\n"});
    YxLog::m_eLevel = static_cast<uint32_t>(Level::Error);
    // Four errors with one trace line each make eight records, but the filter counts only the four
    // messages.
    EXPECT_EQ(YxLog::GetLogCount(), 8);
    EXPECT_EQ(YxLog::FilterLevel(), 4);
    // Paging reads the list built by FilterLevel, so clearing the records leaves it intact.
    YxLog::ClearLogData();
    EXPECT_EQ(YxLog::GetCurrentLogCount(), 4);
    EXPECT_EQ(Texts(YxLog::GetLogList(1, 2)), "b|c|");
    // A start outside the list is moved to the nearest full page: with four entries and a page of
    // two, 9 becomes 2 and -1 becomes 0.
    EXPECT_EQ(Texts(YxLog::GetLogList(9, 2)), "c|d|");
    EXPECT_EQ(Texts(YxLog::GetLogList(-1, 2)), "a|b|");
    EXPECT_EQ(Texts(YxLog::GetLogList(2, 9)), "a|b|c|d|");

    for (int i = 0; i < 1025; ++i)
        YxLog::Record(Level::Error, Category::Track, std::to_string(i), "");
    // The log is bounded: of 1025 records the oldest 100 are gone, which leaves 925, beginning
    // with "100".
    EXPECT_EQ(YxLog::GetLogCount(), 925);
    EXPECT_EQ(YxLog::Messages().front().Message, "100");
}

TEST_F(LogRecordTest, TheEnginesLinesAreRecordedOnceAndTheFirstExceptionIsReported)
{
    std::vector<std::pair<std::string, std::string>> posts;
    CrashReport::Post = [&](auto& address, auto& body) { posts.emplace_back(address, body); };
    // Nothing is posted without an address, so this call doesn't count among the posts below.
    CrashReport::Upload("nobody has named an address", "");
    CrashReport::CrashURL = "live";
    CrashReport::CrashURLQA = "development";
    YxLog::m_eLevel = uint32_t(Level::Error) | uint32_t(Level::Exception);
    m_World.FindComponent<YxLog>()->HandleEngineLog();

    engine::Warn("not in the mask");
    std::thread([] { engine::LogError("from a worker"); }).join();
    for (const char* what : {"첫 one", "second"})
        engine::CallGuarded("hook", [&] { throw std::runtime_error(what); });
    m_World.RunSeconds(0.1);

    YxLog::FilterLevel();
    EXPECT_EQ(Texts(YxLog::GetLogList(0, 9)), "from a worker|hook: 첫 one|hook: second|");
    EXPECT_EQ(m_Log.Lines(), 4 + 3) << "the console still gets each line, and each only once";
    // Of the two exceptions only the first is posted, and the plain error isn't posted at all.
    ASSERT_EQ(posts.size(), 1u);
    EXPECT_EQ(posts[0].first, "live");
    // The posted body has one question mark for the Korean character, whereas the record above
    // keeps the character.
    EXPECT_TRUE(posts[0].second.starts_with("\nException-hook: ? one\r\n"));

    CrashReport::UsesDevelopmentServer = true;
    CrashReport::Upload("text", "trace");
    EXPECT_EQ(posts.back().first, "development");
    EXPECT_EQ(posts.back().second, "\nException-text\r\ntrace \r\n\r\n");
}
