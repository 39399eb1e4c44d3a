/*
 * Checks which game modes can be chosen, in the popup with its opening hours and in the menu
 * without them. Open() stores hours for the speed league, shows the popup and counts how often it
 * is dismissed. The stored hours decide how a card looks, but the first press on a league asks the
 * web server, whose answer replaces them. The tests rely on the time being 13:30 when they compare
 * hours.
 */
#include "game/league/modes/GameModeSelectMenuUI.h"
#include "game/league/modes/GameModeSelectPopupUI.h"
#include "game/settings/YxServerTime.h"
#include "tests/game/league/LeagueScreens.h"

class ModeChoice : public LeagueScreens
{
protected:
    // Opens the popup with these hours for the speed league. It is 13:30, and according to the web
    // server both leagues are open all day.
    void Open(const char* speedOpeningTime = "00:00", const char* speedClosingTime = "00:00",
              int minutes = 0)
    {
        LeagueOpenTime hours;
        hours.type = 1;
        hours.is_open = true;
        hours.open_time = speedOpeningTime;
        hours.close_time = speedClosingTime;
        hours.interval = minutes;
        // This is the only row, so the item league has no hours of its own. The tests expect its
        // card not to be closed.
        YxDataManager::Get().SetGameModeOpenTimeData({hours});

        GameModeSelectPopupUI::PopupInfo info;
        info.onDestroyCallback = [this] { ++m_DismissalCount; };
        // The handle is kept because the popup can close without being destroyed, and a test opens
        // it again.
        m_Popup = Interface().ShowPopup<GameModeSelectPopupUI>(info);
        Wait(0.6);
    }
    size_t RequestCount() const { return RequestsTo(WebPaths::LeagueOpen).size(); }

    engine::Handle<GameModeSelectPopupUI> m_Popup;
    int m_DismissalCount = 0;
};

TEST_F(ModeChoice, LeagueCardShowsItsOpeningHoursAndIsClosedOutsideThem)
{
    struct Case
    {
        const char *opens, *closes;
        std::string hours;
        bool isClosed;
        int minutes = 0;
    };
    // At 13:30 the first window is open, and the second, which runs past midnight, is not. The
    // fourth has no closing time but lasts 60 minutes, so 23:00 leads to 00:00. Equal times, as in
    // the last case, show no hours.
    for (const Case& each : {Case{"10:00", "23:00", "Open: 10:00 ~ 23:00", false},
                             {"20:00", "02:00", "Open: 20:00 ~ next day 02:00", true},
                             {"22:00", "00:00", "Open: 22:00 ~ next day 00:00", false},
                             {"23:00", "", "Open: 23:00 ~ 00:00", true, 60},
                             {"10:00", "10:00", "", false}})
    {
        SCOPED_TRACE(each.opens);
        Open(each.opens, each.closes, each.minutes);
        EXPECT_EQ(IsShown("SpeedMode/Closed"), each.isClosed);
        // The conversion to bool gives both branches the same type, as an AssertionResult doesn't
        // turn into a bool implicitly.
        EXPECT_TRUE(each.hours.empty() ? !IsShown("SpeedMode/Hours")
                                       : bool(Reads("SpeedMode/Hours", each.hours)));
        EXPECT_FALSE(IsShown("ItemMode/Closed") || IsUsable("BattleMode"));
        Tap("Close");
    }
    // One dismissal for each of the five cases above.
    EXPECT_EQ(m_DismissalCount, 5);
}

TEST_F(ModeChoice, LeagueCardUnlocksAtItsOpeningTime)
{
    Open("14:00", "15:00");
    ASSERT_TRUE(IsShown("SpeedMode/Closed"));
    // Moves the clock from 13:30 to 14:01, just past the opening. The card has to notice this
    // within about a second, without being opened again.
    YxServerTime::Get().Refresh(YxServerTime::Get().GetEndTime(std::chrono::minutes(31)));
    Wait(1.1);
    EXPECT_FALSE(IsShown("SpeedMode/Closed"));
}

TEST_F(ModeChoice, ServerOverridesTheHoursOnTheFirstPressAndThePopupCanReopen)
{
    Open("20:00", "22:00");
    // The stored hours say closed, yet the server says open all day. Its answer wins and is
    // stored, as the check of IsAlwaysOpened() shows.
    Tap("SpeedMode");
    EXPECT_TRUE(Reads("LeagueModeMenuUI/Class", "Bronze (Speed race)"));
    EXPECT_EQ(Analytics(), Texts{"E_LEAGUE_SPEED_MENU_OPEN"});
    EXPECT_TRUE(YxDataManager::Get().GetGameModeOpenTimeData(eGameMode::SPEED)->IsAlwaysOpened());
    ASSERT_TRUE(m_Popup && m_Popup->IsClosed());

    Interface().HandleBackButton();
    m_Popup->RefreshAndShowUI();
    Wait(0.6);
    EXPECT_FALSE(IsShown("SpeedMode/Closed"));
    Tap("ItemMode");
    EXPECT_TRUE(Reads("LeagueModeMenuUI/Class", "Bronze (Item race)"));
    // Closing the popup in favour of a menu doesn't count as a dismissal.
    EXPECT_EQ(m_DismissalCount, 0);
}

TEST_F(ModeChoice, FailedRequestOpensNoMenuAndLaterPressesUseTheOpeningHours)
{
    Open("20:00", "22:00");
    FakeReply(WebPaths::LeagueOpen, "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\njunk");
    Tap("ItemMode");
    EXPECT_EQ(PressOk().size(), 1u);
    EXPECT_FALSE(IsLoading() || Interface().CurrentMenu());

    Tap("SpeedMode");
    EXPECT_TRUE(Reads("BasicPopupUI", "This race is not open yet."));
    // The failed request isn't repeated. The second press falls back on the stored hours, which
    // are closed at 13:30.
    EXPECT_EQ(RequestCount(), 1u);
}

TEST_F(ModeChoice, TheTimeAttackOpensAtTheServersAnswerUnlessThatComesTooLate)
{
    Open();
    Tap("TimeAttackMode");
    EXPECT_EQ(Sent(), Texts{TimeAttack});
    EXPECT_TRUE(IsLoading());
    Wait(10);
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_NoAnswer"});
    // This answer comes after the player has confirmed the timeout message, so it must not open a
    // menu any more.
    SendToGame(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    EXPECT_FALSE(IsLoading() || Interface().CurrentMenu());

    Tap("TimeAttackMode");
    SendToGame(PKT_GAME_CREATE_TIMEATTACK_MODE_AK);
    EXPECT_TRUE(
        Play(R"({ "shown": "TimeAttackModeMenuUI" }, { "gone": "GameModeSelectPopupUI" })"));
}

TEST_F(ModeChoice, EachModeIsExplained)
{
    Open();
    Tap("ModeInfo");
    EXPECT_TRUE(Play(R"({ "shown": "Item/Name", "text": "Item race" },
                        { "shown": "Item/Words", "textKey": "Msg_GameModeDesc_ITEMTEAM" },
                        { "tap": "GameModeInfoPopupUI/Close" }, { "gone": "GameModeInfoPopupUI" })"));
    // Only the explanation was closed. The popup beneath it wasn't dismissed.
    EXPECT_EQ(m_DismissalCount, 0);
}

TEST_F(ModeChoice, ModeMenuIgnoresTheOpeningHours)
{
    Open("20:00", "22:00");
    Interface().HandleBackButton();
    Interface().ShowMenu<GameModeSelectMenuUI>();
    Wait(0.6);
    Tap("SpeedMode");
    EXPECT_TRUE(Reads("LeagueModeMenuUI/Class", "Bronze (Speed race)"));
    Tap("LeaguePlay");
    EXPECT_EQ(Sent(), Texts{Queue});
    // The menu neither looks at the stored hours nor asks the server for them.
    EXPECT_EQ(RequestCount(), 0u);
}

TEST_F(ModeChoice, MenuOffersNoLeaguesOfflineAndStaysOpenDuringMatchmaking)
{
    m_Login->m_OfflineMode = true;
    GameModeSelectMenuUI& menu = *Interface().ShowMenu<GameModeSelectMenuUI>();
    // The flag is set directly, without a real search. RefreshUI() then applies it to the buttons.
    menu.IsMatchmaking = true;
    menu.RefreshUI();
    Wait(0.6);
    Interface().HandleBackButton();
    EXPECT_FALSE(IsUsable("SinglePlayMode") || menu.IsClosing());

    // With the search over, single play becomes available again, but the leagues stay off because
    // the player is offline. The back button, ignored before, now closes the menu.
    menu.CancelMatching();
    EXPECT_TRUE(IsUsable("SinglePlayMode"));
    EXPECT_FALSE(IsUsable("SpeedMode") || IsUsable("ItemMode"));
    Interface().HandleBackButton();
    Wait(0.5);
    EXPECT_FALSE(GameModeSelectMenuUI::Get());
}
