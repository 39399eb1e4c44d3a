/*
 * Checks the loading screen and the sign-in notice as the player sees them, by showing them
 * through the UI manager and looking at the active widgets. The loading tests reuse a single
 * screen for several types in a row, because what one use leaves behind could show up in the next.
 */
#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/text/Label.h"
#include "game/context/YxPlayerManager.h"
#include "game/protocol/web/SharedTableRecords.h"
#include "game/screens/LoadingUI.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace game;
using enum LoadingScreen::LoadingType;

class Loading : public InterfaceTest
{
protected:
    // Joins the names of the visible parts in the order of this list, so a visible picture and bar
    // give "PictureProgress" and a hidden screen gives an empty text.
    std::string Shown() const
    {
        std::string parts;
        for (const char* const part : {"Picture", "Progress", "Message", "Spinner"})
            if (m_Screen.Object().FindBelow(part)->IsActiveInTree())
                parts += part;
        return parts;
    }
    float ShownProgress() const
    {
        // Inactive objects are included, so that the value can also be read while the screen is
        // hidden.
        return m_Screen.Object()
            .GetInSubtree<engine::Slider>(engine::Search::WithInactive)
            ->Value();
    }
    // The room and its track must exist before the screen is shown. They make the type Scene show
    // the bar and the message as well as the picture.
    void ShowTrack()
    {
        engine::SceneObject::Create("Players")
            .Add<YxPlayerManager>()
            .CreateGameRoom(eGameMode::SPEED)
            .SetTrackData(YxTrackData(YxNetwork::S_MAP()));
        m_UI.ShowLoadingUI(Scene);
    }

    LoadingUI& m_Screen = static_cast<LoadingUI&>(*m_UI.LoadingUI());
};

TEST_F(Loading, EachLoadingTypeShowsOnlyItsOwnParts)
{
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(m_Screen.IsRunning());
    // The screen isn't hidden between the types, so each one has to switch off what the previous
    // one showed.
    for (const auto& [type, parts] : {std::pair(Network, "Spinner"),
                                      {Scene, "Picture"},
                                      {Bundle, "ProgressMessage"},
                                      {ProgressBar, "Progress"}})
    {
        m_UI.ShowLoadingUI(type);
        EXPECT_EQ(Shown(), parts);
    }

    ShowTrack();
    EXPECT_EQ(Shown(), "PictureProgressMessage");
    m_UI.HideLoadingUI();
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(m_Screen.IsRunning());
}

TEST_F(Loading, TheBarFollowsADownloadWhileItIsShown)
{
    m_UI.ShowLoadingUI(Bundle);
    // One of four megabytes is loaded, which leaves 3 MB and puts the bar at 1/4 = 0.25. The file
    // count, 3 of 10, affects only the text.
    m_Screen.SetBundleDownloadingMessage(1 << 20, 4 << 20, 3, 10);
    EXPECT_TRUE(Play(R"json([ { "shown": "Message", "text": "Downloading 3 of 10 (3 MB left)" },
                              { "wait": 0.6 } ])json"));
    EXPECT_FLOAT_EQ(ShownProgress(), 0.25f);

    m_UI.HideLoadingUI();
    // Progress reported while the screen is hidden must not move the bar.
    m_Screen.UpdateLoadingProgress(1);
    Wait(0.6);
    EXPECT_FLOAT_EQ(ShownProgress(), 0.25f);
}

TEST_F(Loading, TrackLoadingStartsWithAnEmptyBarAndNoDownloadText)
{
    m_UI.ShowLoadingUI(Bundle);
    const engine::Widget& front = *m_Screen.Object().FindBelow("Front")->Get<engine::Widget>();
    EXPECT_EQ(front.DrawRegion().z, 0) << "before its first frame";
    // Leaves a text and a bar on its way to 3/4 behind, which the next loading must not take over.
    m_Screen.SetBundleDownloadingMessage(3, 4, 1, 1);
    Wait(0.2);
    m_UI.HideLoadingUI();

    ShowTrack();
    Wait(0.6);
    EXPECT_EQ(ShownProgress(), 0);
    EXPECT_EQ(m_Screen.Object().FindBelow("Message")->Get<engine::Label>()->Text(), "");
}

using SignInNotice = InterfaceTest;

TEST_F(SignInNotice, ShowsTheServersTextUnchangedAndClosesOnlyByButton)
{
    int answers = 0;
    YxWhiteListPopupUI::WhiteListPopupInfo info;
    // This is also the key of a translated text. If the notice looked it up, the headline would
    // read "OK".
    info.titleText = "Text_Ok";
    info.timeText = "02:00 to 06:00";
    // Forty lines are more than the view can hold, so there is something to scroll.
    for (int line = 0; line < 40; ++line)
        info.rawMainText += "We are sweeping the track.\n";
    info.buttonResponseCallback = [&](PopupUI::ButtonReponse) { ++answers; };
    const engine::LogCapture log;
    m_UI.ShowLoadingUI(Network);
    const engine::Handle popup = m_UI.ShowSystemPopup<YxWhiteListPopupUI>(info);

    ASSERT_TRUE(Play(R"([ { "shown": "Headline", "text": "Text_Ok" },
                          { "shown": "Time", "text": "02:00 to 06:00" }, { "wait": 0.5 } ])"));
    const engine::SceneObject& text = *popup->Object().FindBelow("Text");
    const float before = text.Position().y;
    // The notice takes the back key for itself but doesn't close or answer.
    EXPECT_TRUE(popup->HandleBackButton());
    ASSERT_TRUE(Play(R"([ { "drag": "View", "by": [0, 100] }, { "wait": 0.5 } ])"));
    EXPECT_GT(text.Position().y, before);
    EXPECT_EQ(answers, 0);

    ASSERT_TRUE(Play(R"([ { "tap": "Ok" }, { "gone": "YxWhiteListPopupUI" } ])"));
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(log.Text(), "");
}
