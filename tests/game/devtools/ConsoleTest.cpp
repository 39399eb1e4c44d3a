/*
 * Tests the on-screen console through its message text, the frames of the test world and scripted
 * button presses. Messages come from direct calls or from the loggers, are cut and split into
 * lines, and are joined into one text that shrinks as frames pass. The fixture creates the console
 * in the scene, so it exists before a test body starts.
 */
#include "game/devtools/console/ScreenConsole.h"
#include "game/session/YxApplicationMgr.h"
#include "tests/game/script/ScriptFixture.h"

using namespace game;

class Console : public ScriptedTest
{
protected:
    // Each line in the text ends with a line break, the last one too, so counting the breaks
    // counts the lines.
    int Lines() const { return int(std::ranges::count(m_Console->GetMessageText(), '\n')); }

    engine::Handle<ScreenConsole> m_Console =
        engine::SceneObject::Create("Console").Add<ScreenConsole>();
};

TEST_F(Console, LongMessagesAreCutBetweenCharactersAndThenSplitIntoLines)
{
    std::string koreanText;
    for (int i = 0; i < 255; ++i)
        koreanText += "가";
    // The limit is 255 UTF-16 units, not bytes: 255 Korean letters fit, but an emoji needs two
    // units and is dropped whole after 254. Cutting comes before splitting, so "lost" disappears
    // with the long line before it. A lone \r doesn't break a line, and braces aren't
    // placeholders.
    const std::pair<std::string, std::string> cases[] = {
        {"a\r\nb\nc", "a\nb\nc\n"},
        {"a\n", "a\n\n"},
        {"", "\n"},
        {"a\rb\r", "a\rb\r\n"},
        {"{0}", "{0}\n"},
        {std::string(100'000, 'x') + "\nlost", std::string(255, 'x') + "\n"},
        {koreanText + "나", koreanText + "\n"},
        {std::string(254, 'x') + "😀", std::string(254, 'x') + "\n"}};
    for (const auto& [message, text] : cases)
    {
        ScreenConsole& console = engine::SceneObject::Create("Another").Add<ScreenConsole>();
        console.AddMessage(message);
        EXPECT_EQ(console.GetMessageText(), text);
    }
    // Broken UTF-8 and an unclosed tag must still give one line that can be laid out.
    m_Console->AddMessage("\xff\xc3 <color=red");
    EXPECT_EQ(
        engine::ImmediateUi::LayOut(m_Console->GetMessageText(), {.wraps = true, .colour = {}}, 500)
            .size(),
        1u);
}

TEST_F(Console, RemovesOneLinePerFrameDownTo24Lines)
{
    for (int i = 0; i < 30; ++i)
        m_Console->AddMessage(std::to_string(i));
    m_World.RunFrame(0.01);
    EXPECT_EQ(Lines(), 29);
    m_World.RunSeconds(1);
    // The oldest lines go first: of 0 to 29, six are removed and 6 leads the text.
    EXPECT_EQ(Lines(), 24);
    EXPECT_TRUE(m_Console->GetMessageText().starts_with("6\n"));
}

TEST_F(Console, CountsErrorsUntilItIsCleared)
{
    ASSERT_TRUE(Play(R"([ { "reads": "FPS: 6" }, { "reads": "Show Messages" } ])"));
    m_Console->AddErrorMessage("one");
    m_Console->AddErrorMessage("two");
    // An error opens the messages by itself, since "Hide Messages" can be pressed without showing
    // them first. Clearing also resets the count on the button.
    EXPECT_TRUE(Play(R"-([ { "reads": "<color=red>two</color>" }, { "press": "Hide Messages" },
        { "press": "Show Messages (2)" }, { "press": "Clear Messages" }, { "press": "Hide Messages" },
        { "press": "Show Messages" } ])-"));
    EXPECT_EQ(Lines(), 0);
}

TEST_F(Console, ShowsLoggerMessagesOnlyWhileActiveAndOtherMessagesAlways)
{
    Log::LoadLogConfig();
    const engine::LogCapture log;
    Log::All.Print("a");
    Log::Quorin.PrintWarning("b");
    Log::Network.PrintError("c");
    // A level that isn't known is dropped instead of being shown without a colour.
    m_Console->AddMessage(Log::LogLevel(7), "dropped");
    m_Console->Object().SetActive(false);
    Log::All.Print("unheard");
    // Goes directly to the console, so it arrives although the inactive object no longer hears the
    // loggers.
    LogOnScreen("port {0}", 4);
    EXPECT_EQ(m_Console->GetMessageText(),
              "<color=magenta>[All] a</color>\n<color=yellow>[Quorin] b</color>\n"
              "<color=red>[Network] c</color>\nport 4\n");
}

TEST_F(Console, RemovesItselfIfTheApplicationSaysSo)
{
    // The console already exists at this point, so it has to notice the flag while frames run.
    YxApplicationMgr::CreateStandalone().DestroyScreenConsole = true;
    m_World.RunSeconds(0.1);
    EXPECT_FALSE(ScreenConsole::Get());
}
