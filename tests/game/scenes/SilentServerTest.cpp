// Every request that follows a tap in the menus, against a server that answers late, or never, or
// is gone. Those that the game makes by itself: SilentStepsTest.
#include "tests/game/scenes/SilentServer.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/settings/YxServerTime.h"
#include "game/wire/Packet.h"

using namespace engine;
using namespace game;

namespace
{
struct Request
{
    const char* name;
    std::string way;    // steps from the lobby on
    const char* button;
    int32_t gold = 0;    // that it costs; what a chest holds comes on top
    const char* message = "Msg_CommonError";
};
void PrintTo(const Request& request, std::ostream* out)
{
    *out << request.name;
}

const Request Requests[] = {
    {"BuyCar", OfferOfWedge, "ShopPurchasePopupUI/Ok", 1000},
    {"BuyDriver", OfferOfPanda, "ShopPurchasePopupUI/Ok", 800},
    {"OpenChest", Taps({"LobbyMenuUI/Chests", "Waiting", "ChestOpenConfirmPopupUI/Ok"}),
     "OpenButton", 60, Farewell},
    {"Coupon", EnterCoupon, "CouponPopupUI/Ok", -500},
    {"EquipCar", OfferOfWedge + PayAndLeave + Taps({"LobbyMenuUI/Garage", "Card:Wedge"}), "Equip"},
    {"EquipDriver",
     OfferOfPanda + PayAndLeave + Taps({"LobbyMenuUI/Garage", "Drivers", "Card:Panda"}), "Equip"},
    {"FitChip", Taps({"LobbyMenuUI/Garage", "Chips", "SpareChip"}), "Fit"},
    {"UpgradeChips", ToUpgrade, "Upgrade", 100},
    {"LobbyRanking", "", "LobbyMenuUI/Ranking"},
    {"EnterLeague", ToModes, "SpeedMode", 0, "Msg_CommonError_Retry"},
    {"LeagueRanking", ToLeague, "LeagueRanking"},
    {"StartSearch", ToLeague, "LeaguePlay"},
    {"CancelSearch", ToRoom, "MatchmakingProgressPopupUI/Cancel"},
    {"ChangeCarInRoom",
     OfferOfWedge + PayAndLeave + ToRoom + Taps({"GameRoomMenuUI/Change", "Cards/Card:Wedge"}),
     "Equip"},
    {"EnterTimeAttack", ToModes, "TimeAttackMode"},
    {"TrackRanking", ToTimeAttack + Taps({"Tracks/Card:Starlight Bowl"}), "Tracks/Card"},
    {"StartTimeAttack", ToTimeAttack, "TimeAttackModeMenuUI/Play"}};

class AtEachRequest : public SilentServer, public testing::WithParamInterface<Request>
{
protected:
    AtEachRequest()
    {
        if (GetParam().button == std::string("MatchmakingProgressPopupUI/Cancel"))
            m_Settings.push_back("match_seconds=200");
    }
    void SetUp() override
    {
        SilentServer::SetUp();
        ASSERT_TRUE(Steps(GetParam().way + R"({ "wait": 0 })"));
        // A ranking is fetched only once a minute.
        YxServerTime::Get().Refresh(YxServerTime::Get().GetEndTime(61));
        RunUntil([&] { return IsWebIdle() && PixelOf(GetParam().button); });
        m_Button = *PixelOf(GetParam().button);
        m_GoldBefore = Gold();
    }

    // Two fingers in one frame, and then a third.
    size_t RequestsOfDoubleTap()
    {
        const LogCapture log;
        YxNetwork::ShowWire.Set(true);
        size_t sent = 0;
        for (const std::vector<int>& fingers : {std::vector{1, 2}, std::vector{3}})
            for (const bool isDown : {true, false})
            {
                for (const int finger : fingers)
                    isDown ? Press(m_Button, finger) : m_Input.EndTouch(finger);
                m_World.RunFrame(1.0 / 60);
                if (!IsShown("", GetParam().message))    // a slow machine may be that far
                    sent = std::max(sent, Web().Transport().Pending());
            }
        YxNetwork::ShowWire.Set(false);
        for (const std::string_view line : Split(log.Text(), '\n'))
            sent += line.starts_with("SendPacket :") && line.find("PING") == line.npos;
        return sent;
    }

    void ExpectPaidOnce()
    {
        const int32_t paid = m_GoldBefore - SettledGold();
        if (GetParam().button == std::string("OpenButton"))
            EXPECT_TRUE(GetParam().gold - paid >= 40 && GetParam().gold - paid <= 90) << paid;
        else
            EXPECT_EQ(paid, GetParam().gold);
    }

    glm::vec2 m_Button{0};
    int32_t m_GoldBefore = 0;
};
}    // namespace

TEST_P(AtEachRequest, ADoubleTapAtAFrozenServerAsksOnceBringsAMessageAndPaysOnce)
{
    Freeze();
    EXPECT_EQ(RequestsOfDoubleTap(), 1u);
    AwaitMessage(GetParam().message);
    RunUntil(IsWebIdle);

    // It wakes up and does what it was asked, while the player tries again.
    Thaw();
    if (GetParam().message == Farewell)
    {
        ExpectPaidOnce();
        return ExpectEndOfGame();
    }
    for (const char* const widget :
         {"System/Ok", GetParam().gold ? GetParam().button : "System/Ok"})
    {
        m_World.RunSeconds(0.5);
        if (const std::optional<glm::vec2> pixel = PixelOf(widget))
            Tap(*pixel);
    }
    ExpectPaidOnce();
    EXPECT_TRUE(FindsTheLobby());
}

TEST_P(AtEachRequest, AStoppedServerBringsAMessageAndNothingIsPaid)
{
    Stop();
    Tap(m_Button);
    AwaitMessage(Farewell);
    RunUntil(IsWebIdle);
    EXPECT_EQ(Gold(), m_GoldBefore);
    ExpectEndOfGame();
}

INSTANTIATE_TEST_SUITE_P(SilentServer, AtEachRequest, testing::ValuesIn(Requests),
                         testing::PrintToStringParamName());

TEST_F(SilentServer, TheLobbyOpensWithoutProfileAndRanking)
{
    StartRace();
    Freeze();
    Scenes().ChangeScene(SceneType::Lobby);
    AwaitScene(SceneType::Lobby);
    Thaw();
    EXPECT_TRUE(FindsTheLobby());
}
