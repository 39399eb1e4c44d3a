/*
 * Tests the script player itself on a small menu: finding and touching widgets, typing, listing,
 * filming, and the messages of steps that fail. The fixture builds the menu from a template and
 * notes each click in m_Clicks, so that a test can compare which buttons were hit and in what
 * order. The last test needs no world, since it only reads scripts and expects faulty ones to be
 * refused.
 */
#include "engine/object/Template.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/Slider.h"
#include "engine/widget/control/TextInput.h"
#include "tests/game/script/ScriptFixture.h"

using namespace engine;
using namespace game;

class ScriptTest : public ScriptedTest
{
protected:
    ScriptTest()
    {
        // Two widgets share the name Buy on purpose, so that steps must tell them apart by text or
        // by number. The popup lies above the menu through its greater depth, and its Dim area is
        // large enough to cover every widget. It starts inactive, so only tests that activate it
        // have their touches blocked.
        Instantiate(Template::FromText(R"({ "name": "Root", "type": "InterfaceRoot", "children": [
            { "name": "Camera", "type": "InterfaceCamera" },
            { "name": "Menu", "type": "Panel", "children": [
                { "name": "Buy", "type": "Widget", "position": [-300, 200], "m_Size": [200, 80],
                  "components": [ { "type": "Button" } ],
                  "children": [ { "name": "Caption", "type": "Label", "m_Text": "Kart" } ] },
                { "name": "Buy", "type": "Widget", "position": [300, 200], "m_Size": [200, 80],
                  "components": [ { "type": "Button" } ],
                  "children": [ { "name": "Caption", "type": "Label", "m_Text": "OK" } ] },
                { "name": "Volume", "type": "Widget", "m_Size": [400, 80],
                  "components": [ { "type": "TouchArea" }, { "type": "Slider" } ] },
                { "name": "Name", "type": "Label", "position": [0, -200], "m_Size": [400, 80],
                  "components": [ { "type": "TextInput", "m_Label": "Name" } ] } ] },
            { "name": "Popup", "type": "Panel", "m_Depth": 5, "active": false, "children": [
                { "name": "Dim", "type": "Widget", "m_Size": [4000, 4000],
                  "components": [ { "type": "TouchArea" } ] } ] } ] })",
                                       "test"));
        for (const size_t i : {0, 1})
            Buy(i).m_OnClick.Add([this, i] { m_Clicks += std::to_string(i); });
    }

    Button& Buy(size_t index) { return *Node("Menu").Child(index).Get<Button>(); }
    SceneObject& Popup() { return *Node("Root").FindBelow("Popup"); }
    // The message is empty if the script succeeds.
    std::string FailureOf(std::string_view script) { return Play(script).message(); }

    std::string m_Clicks;
};

TEST_F(ScriptTest, ATapFindsItsWidgetAtAnySizeAndWaitsUntilItCanBeHit)
{
    // The popup covers the menu for three seconds, so the first tap has to wait until the button
    // can be hit.
    Popup().SetActive(true);
    Popup().Destroy(3);
    // The text Kart selects button 0, the translated Text_Ok, "OK" in English, selects button 1,
    // and the first Caption belongs to button 0 again, which gives "010". The last tap goes to a
    // corner of the screen, where no button is.
    EXPECT_TRUE(Play(R"([ { "tap": "Root/Buy", "text": "Kart" }, { "gone": "Dim" },
                          { "size": [600, 900] }, { "tap": "Buy", "textKey": "Text_Ok", "finger": 2 },
                          { "size": [2560, 1080] }, { "tap": "Caption", "nth": 1 },
                          { "tap": "", "at": [0.01, 0.01] } ])"));
    EXPECT_EQ(m_Clicks, "010");
}

TEST_F(ScriptTest, FingersHoldSlideAndDragSideBySide)
{
    const Slider& volume = *Node("Volume").Get<Slider>();
    // The drag starts at a quarter of the slider and covers 200 of its 400 units, so it ends at
    // 0.25 + 0.5 = 0.75. Finger 1 rests on the second button meanwhile, and lifting it there still
    // counts as a click.
    ASSERT_TRUE(Play(R"([ { "size": [2560, 1440] }, { "hold": "Buy", "nth": 2, "finger": 1 },
                          { "drag": "Volume", "at": [0.25, 0.5], "by": [200, 0], "finger": 2 },
                          { "release": 1 } ])"));
    EXPECT_NEAR(volume.Value(), 0.75f, 0.01f);
    EXPECT_EQ(m_Clicks, "1");

    ASSERT_TRUE(
        Play(R"([ { "hold": "Buy", "nth": 1 }, { "slide": "Volume" }, { "release": 0 } ])"));
    EXPECT_EQ(m_Clicks, "1") << "lifting the finger elsewhere isn't a click";
}

TEST_F(ScriptTest, TextInputAndLanguageStepsUseASeparateDataFolder)
{
    // Succeeds only with an empty data folder, which the fixture provides. The value stored next
    // goes there too and is deleted with the folder.
    EXPECT_FALSE(Preferences::Has("Played"));
    Preferences::SetInt("Played", 1);
    // Backspace turns Foxy into Fox, which is then selected and copied. End drops the selection,
    // so that the next input is appended instead of replacing the text. The composed syllable is
    // provisional and gives way to the typed one, and pasting adds the second Fox.
    EXPECT_TRUE(Play(R"([ { "tap": "Name" }, { "type": "Foxy" }, { "key": "Backspace" },
                          { "key": "LeftControl+A" }, { "key": "LeftControl+C" }, { "key": "End" },
                          { "compose": "하" }, { "type": "한" }, { "key": "LeftControl+V" },
                          { "shown": "Name", "text": "Fox한Fox" }, { "language": "KR" } ])"));
    EXPECT_EQ(YxLocalization::Get().Locale(), YxLocale::KR);
}

TEST_F(ScriptTest, AFailureNamesTheStepAndWhatIsInTheWay)
{
    // A failure must contain the given words and fit on one line.
    const auto expect = [this](std::string_view script, std::string_view words)
    {
        const std::string failure = FailureOf(script);
        EXPECT_TRUE(failure.find(words) != std::string::npos && failure.find('\n') == failure.npos)
            << failure;
    };
    // Steps are counted from one, and without a timeout of its own a step gives up after ten
    // seconds.
    expect(R"([ { "wait": 1 }, { "tap": "Sell" } ])",
           R"(script: step 2 {"tap":"Sell"}: after 10 s nothing is named Sell)");
    expect(R"([ { "tap": "Buy" } ])", "it may mean Root/Menu/Buy or Root/Menu/Buy");
    expect(R"([ { "shown": "Dim" } ])", "Popup is inactive");
    expect(R"([ { "gone": "Volume", "timeout": 0 } ])",
           "after 0 s Root/Menu/Volume is still shown");
    expect(R"([ { "shown": "Buy", "text": "Bike" } ])", R"(Root/Menu/Buy shows "Kart")");
    expect(R"([ { "gone": "Buy", "textKey": "Text_Typo" } ])", "there is no text Text_Typo");
    expect(R"([ { "type": "Fox" } ])", "nothing accepts text");
    expect(R"([ { "release": 3 } ])", "finger 3 isn't down");
    // The order matters from here on, as the obstacles add up: first the popup covers the menu,
    // then the camera takes no input, so that not even the topmost area can be tapped.
    Popup().SetActive(true);
    expect(R"([ { "tap": "Volume" } ])", "Root/Menu/Volume is covered by Root/Popup/Dim");
    Node("Camera").Get<InterfaceCamera>()->SetTakesInput(false);
    expect(R"([ { "tap": "Dim" } ])", "the UI accepts no input");
    // None of the failed steps may have clicked a button on its way.
    EXPECT_EQ(m_Clicks, "");
}

TEST_F(ScriptTest, ListsWhatIsShown)
{
    const LogCapture log;
    ASSERT_TRUE(Play(R"([ { "list": "" } ])"));
    // The slider is centred on the 1280x720 screen, so its corner is at 640 - 200 = 440 and 360 -
    // 40 = 320.
    EXPECT_TRUE(log.Has("Root/Menu/Volume  at 440,320 400x80  accepts touches")) << log.Text();
    EXPECT_TRUE(log.Has("Root/Menu/Buy/Caption") && log.Has("\"Kart\""));
    EXPECT_FALSE(log.Has("Dim"));
}

TEST_F(ScriptTest, FilmStepUsesItsOwnCameraAndTheRequestedFrameRate)
{
    // This is the main camera before and after the film. The callback skips frames drawn with it
    // and so counts only those of the film's camera.
    const Camera& race = SceneObject::Create("Race").Add<Camera>();
    int frameCount = 0;
    glm::vec3 eye{0};
    m_World.AddPhaseCallback(Phase::Draw,
                             [&]
                             {
                                 if (Camera::Main() == &race)
                                     return;
                                 ++frameCount;
                                 eye = Camera::Main()->Object().Position();
                             });
    const double before = m_World.Time().GameTime();
    ASSERT_TRUE(Play(R"([ { "film": "shot", "seconds": 2, "rate": 20, "aim": [[0, 0, 90]],
                            "eye": [[0, 1, 0], [0, 1, 10], [40, 1, 10]] } ])"));
    // Two seconds at 20 frames per second make 40 frames.
    EXPECT_EQ(frameCount, 40);
    EXPECT_NEAR(m_World.Time().GameTime() - before, 2, 0.1);
    // The three points split the film into two parts of one second each. The last frame is at
    // 39/20 = 1.95 seconds, which is 0.95 of the way from x = 0 to x = 40, hence 38.
    EXPECT_NEAR(eye.x, 38, 0.1);    // the last frame is captured before the end of the path
    EXPECT_EQ(Camera::Main(), &race);
}

TEST(Script, InvalidStepsAreReportedBeforeTheScriptRuns)
{
    // Among these are a misspelled step, an unknown option, a value of the wrong type, two actions
    // in one step, an empty camera path and text that breaks off. Each has to be refused with
    // exactly one line in the log.
    for (const char* const script :
         {R"([ { "tapp": "Ok" } ])", R"([ { "tap": "Ok", "fingre": 1 } ])", R"([ { "tap": 3 } ])",
          R"([ { "tap": "Ok", "wait": 1 } ])", R"([ { "drag": "List" } ])", R"([ { "key": "1" } ])",
          R"([ { "size": [0, 4] } ])", R"([ { "film": "shot", "eye": [] } ])",
          R"([ { "language": "MAX" } ])", R"([ 7 ])", R"({ "pace": "slow", "steps": [] })",
          R"({ "scene": "Widgets" })", "[ {"})
    {
        const LogCapture log;
        EXPECT_FALSE(Script::FromText(script, "test")) << script;
        EXPECT_EQ(log.Lines(), 1) << log.Text();
    }
}
