// Requests that follow a tap in the menus, to a server that answers late or never, or has stopped.
// For other requests, see SilentFollowUpsTest, SilentRoomsTest and SilentStepsTest.
#include "tests/game/scenes/SilentServer.h"
#include "game/settings/YxServerTime.h"
#include "tests/game/scenes/SilentPort.h"

using namespace engine;
using namespace game;

namespace
{
struct Request : Case
{
    std::string route;    // steps from the lobby to the button
    const char* button;
    // A negative value is a gain: the coupon's -500 means that the player ends up with 500 more
    // than before.
    int32_t gold = 0;    // what the request costs minus what it gives
    const char* message = NoAnswer;
};

// Where a route contains a purchase, as for EquipCar, the price is paid before m_GoldBefore is
// read. Such rows therefore keep a cost of 0.
const Request Requests[] = {
    {"BuyCar", ToOfferOfWedge, "ShopPurchasePopupUI/Ok", 1000},
    {"BuyDriver", ToOfferOfPanda, "ShopPurchasePopupUI/Ok", 800},
    {"OpenChest", ToChest, "OpenButton", 10, ConnectionLost},
    {"Coupon", CouponSteps, "CouponPopupUI/Ok", -500},
    {"EquipCar", ToOfferOfWedge + PaymentSteps + Taps({"LobbyMenuUI/Garage", "Card:Wedge"}),
     "Equip"},
    {"EquipDriver",
     ToOfferOfPanda + PaymentSteps + Taps({"LobbyMenuUI/Garage", "Drivers", "Card:Panda"}),
     "Equip"},
    {"FitChip", Taps({"LobbyMenuUI/Garage", "Chips", "SpareChip"}), "Fit"},
    {"UpgradeChips", ToUpgrade, "Upgrade", 100},
    {"LobbyRanking", "", "LobbyMenuUI/Ranking"},
    {"EnterLeague", ToModes, "SpeedMode", 0, "Msg_CommonError_Retry"},
    {"LeagueRanking", ToLeague, "LeagueRanking"},
    {"StartSearch", ToLeague, "LeaguePlay"},
    {"CancelSearch", ToRoom, "MatchmakingProgressPopupUI/Cancel"},
    {"ChangeCarInRoom",
     ToOfferOfWedge + PaymentSteps + ToRoom + Taps({"GameRoomMenuUI/Change", "Cards/Card:Wedge"}),
     "Equip"},
    {"EnterTimeAttack", ToModes, "TimeAttackMode"},
    {"TrackRanking", ToTimeAttack + Taps({"Tracks/Card:Starlight Bowl"}), "Tracks/Card"},
    {"StartTimeAttack", ToTimeAttack, "TimeAttackModeMenuUI/Play"}};

class RequestTest : public SilentServer, public testing::WithParamInterface<Request>
{
protected:
    RequestTest()
    {
        // Without the long wait, the search could end and take the Cancel button away before the
        // test taps it. The setting must exist before SetUp starts the server.
        if (GetParam().button == std::string("MatchmakingProgressPopupUI/Cancel"))
            m_Settings.push_back("match_seconds=200");
    }
    void SetUp() override
    {
        SilentServer::SetUp();
        // If the route fails, this returns early and GoogleTest skips the test body, so m_Button
        // is never used unset.
        ASSERT_TRUE(Steps(GetParam().route + R"({ "wait": 0 })"));
        // Sets the clock forward by a minute, because rankings are only requested once a minute.
        YxServerTime::Get().Refresh(YxServerTime::Get().GetEndTime(61));
        // A request left over from the route would be counted by RequestsOfDoubleTap, and one tap
        // would look like two requests. Hence the wait for an idle web connection.
        RunUntil([&] { return IsWebIdle() && PixelOf(GetParam().button); });
        m_Button = *PixelOf(GetParam().button);
        m_GoldBefore = Gold();
    }

    glm::vec2 m_Button{0};
    int32_t m_GoldBefore = 0;
};
}    // namespace

// The test pays twice on purpose: once while the server is frozen, and again when it wakes up with
// the first request still waiting. The price may only be taken once.
TEST_P(RequestTest, DoubleTapOnAFrozenServerSendsOneRequestAndPaysOnce)
{
    Freeze();
    // Two fingers tap in the same frame and a third one later. Requests to the web server and
    // messages to the game server are added up, so the total must be one.
    EXPECT_EQ(RequestsOfDoubleTap(m_Button), 1u);
    AwaitMessage(GetParam().message);
    RunUntil(IsWebIdle);

    // The room stays open until a race starts or the connection times out.
    if (IsShown("GameRoomMenuUI"))
    {
        ShortenTimeout();
        AwaitMessage(ConnectionLost);
        return ExpectEndOfGame();
    }
    // Requests that cost nothing are checked for a way back twice, now and after the thaw. The
    // others stay on their screen, where the player pays again.
    if (!GetParam().gold)
    {
        EXPECT_TRUE(ReturnsToLobby()) << "while the server is frozen";
    }

    // The server wakes up and handles the old request while the player pays again.
    Thaw();
    // Confirming this message ends the game, so there is no second payment. The gold is compared
    // first, while the game still runs.
    if (GetParam().message == ConnectionLost)
    {
        EXPECT_EQ(m_GoldBefore - SettledGold(), GetParam().gold);
        return ExpectEndOfGame();
    }
    if (GetParam().gold)
    {
        if (IsMessageShown())    // false for a coupon: its popup shows the failure itself
            AwaitAndTap("System/Ok");
        // The chips have to be selected again, as on the way here, before Upgrade can be tapped.
        if (GetParam().route == ToUpgrade)
            AwaitAndTap("AutoSelect");
        RunUntil([&] { return PixelOf(GetParam().button).has_value(); });
        // The server is awake now and may answer between the taps, so more than one request is
        // allowed.
        EXPECT_GE(RequestsOfDoubleTap(*PixelOf(GetParam().button)), 1u);
    }
    // For BuyCar, a player who had 5000 must now have 4000, although the purchase was requested at
    // least twice. For the coupon, 5000 must become 5500.
    EXPECT_EQ(m_GoldBefore - SettledGold(), GetParam().gold);
    EXPECT_TRUE(ReturnsToLobby());
}

TEST_P(RequestTest, AStoppedServerBringsAMessageAndNothingIsPaid)
{
    Stop();
    EXPECT_EQ(RequestsOfDoubleTap(m_Button, Failure::Stopped), 1u);
    // The message about the lost connection would hide the spinner, so suppress it.
    Hub().SetEnabled(false);
    // The coupon popup shows NoAnswer in itself rather than in a system message, so either place
    // counts.
    const auto hasMessage = []
    { return (IsMessageShown() || IsShown("", NoAnswer)) && !IsShown("Spinner"); };
    EXPECT_NO_THROW(RunUntil(hasMessage)) << "open:" << WhatIsOpen();
    EXPECT_EQ(Gold(), m_GoldBefore);
    Hub().SetEnabled(true);
    AwaitMessage(ConnectionLost);
    ExpectEndOfGame();
}

INSTANTIATE_TEST_SUITE_P(SilentServer, RequestTest, testing::ValuesIn(Requests),
                         testing::PrintToStringParamName());

TEST_F(SilentServer, TheLobbyOpensWithoutProfileAndRanking)
{
    StartRace();
    Freeze();
    Scenes().ChangeScene(SceneType::Lobby);
    // AwaitScene also requires that input is enabled, so this fails if the lobby waits for the
    // frozen server before it lets the player act.
    AwaitScene(SceneType::Lobby);
    Thaw();
    EXPECT_TRUE(ReturnsToLobby());
}

TEST_F(SilentServer, PlayerWhoDeclinesTheLeagueRetryStaysInTheLobby)
{
    ASSERT_TRUE(Steps(ToModes + R"({ "wait": 0 })"));
    // Only the address of the web server is replaced, so the connection to the game server stays
    // intact and no message about its loss interferes. The port must stay open until the test
    // ends.
    const SilentPort silence;
    YxGlobals::login->m_front_web_server_ip = silence.Address();
    Web().Transport().m_TimeoutSeconds = 0.2f;
    Tap(*PixelOf("SpeedMode"));
    // OK repeats the request, which runs into the same silence and brings the message back. Cancel
    // then gives up.
    for (const char* const button : {"System/Ok", "System/Cancel"})
    {
        AwaitMessage("Msg_CommonError_Retry");
        AwaitAndTap(button);
    }
    // Leaves time for an unwanted third attempt to begin, which the check for an idle connection
    // would then reveal.
    m_World.RunSeconds(0.5);
    EXPECT_TRUE(IsWebIdle());
    EXPECT_TRUE(ReturnsToLobby());
}

namespace
{
class News : public SilentServer, public testing::WithParamInterface<Failure>
{
};
}    // namespace

TEST_P(News, PageThatFailsToLoadShowsItsAddressAndCanBeClosed)
{
    using namespace std::chrono_literals;
    Fail(GetParam());
    RequestsOfDoubleTap(*PixelOf("LobbyMenuUI/Notice"), GetParam());
    WidgetQuery address;
    address.path = "WebView/Text";
    address.text = YxGlobals::noticePopupUrl;
    // Longer pauses give the page more real time to load for each second of game time.
    m_FramePause = 10ms;
    RunUntil([&] { return address.WhyNotShown().empty(); });
    // The first and the last match are the same only if there is at most one. The wait above has
    // already shown that there is one.
    EXPECT_EQ(WhatIsOpen().find("WebView"), WhatIsOpen().rfind("WebView"))
        << "a double tap must only open one page";
    if (GetParam() == Failure::Stopped)
    {
        AwaitMessage(ConnectionLost);
        return ExpectEndOfGame();
    }
    Thaw();
    EXPECT_TRUE(ReturnsToLobby());
}
INSTANTIATE_TEST_SUITE_P(SilentServer, News, EitherFailure, testing::PrintToStringParamName());
