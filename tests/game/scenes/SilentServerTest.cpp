// Every request of the menus, against a server that answers late, or never, or is gone.
#include "game/net/hub/YxNetworkInterface.h"
#include "game/settings/YxServerTime.h"
#include "game/wire/Packet.h"
#include "tests/game/scenes/SignedIn.h"

#include <csignal>

using namespace engine;
using namespace game;

namespace
{
constexpr char Farewell[] = "Msg_UnstableNetwork";    // whose OK ends the game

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

std::string Taps(std::initializer_list<std::string> widgets)
{
    std::string steps;
    for (const std::string& widget : widgets)
    {
        const size_t colon = widget.find(':');
        steps += R"({ "tap": ")" + widget.substr(0, colon) +
                 (colon == widget.npos ? R"(", "nth": 1)"
                                       : R"(", "text": ")" + widget.substr(colon + 1) + '"') +
                 R"( }, { "wait": 0.7 },)";
    }
    return steps;
}

const std::string OfferOfWedge = Taps({"LobbyMenuUI/Shop", "Goods:Wedge", "BuyForGold"});
const std::string BuyWedge =
    OfferOfWedge + Taps({"ShopPurchasePopupUI/Ok", "BasicPopupUI/Ok", "TaskBarUI/Back"});
const std::string ToChips = Taps({"LobbyMenuUI/Garage", "Chips"});
const std::string ToModes = Taps({"LobbyMenuUI/Play"});
const std::string ToLeague = ToModes + Taps({"SpeedMode"});
const std::string ToRoom = ToLeague + Taps({"LeaguePlay"});
const std::string ToTimeAttack = ToModes + Taps({"TimeAttackMode"});

const Request Requests[] = {
    {"BuyCar", OfferOfWedge, "ShopPurchasePopupUI/Ok", 1000},
    {"BuyDriver", Taps({"LobbyMenuUI/Shop", "DriversTab", "Goods:Panda", "BuyForGold"}),
     "ShopPurchasePopupUI/Ok", 800},
    {"OpenChest", Taps({"LobbyMenuUI/Chests", "Waiting", "ChestOpenConfirmPopupUI/Ok"}),
     "OpenButton", 60, Farewell},
    {"Coupon", Taps({"LobbyMenuUI/Coupon", "Serial"}) + R"({ "type": "WELCOME2KARTS" },)",
     "CouponPopupUI/Ok", -500},
    {"EquipCar", BuyWedge + Taps({"LobbyMenuUI/Garage", "Card:Wedge"}), "Equip"},
    {"FitChip", ToChips + Taps({"SpareChip"}), "Fit"},
    {"UpgradeChips", ToChips + Taps({"Tuning", "AutoSelect"}), "Upgrade", 100},
    {"LobbyRanking", "", "LobbyMenuUI/Ranking"},
    {"EnterLeague", ToModes, "SpeedMode", 0, "Msg_CommonError_Retry"},
    {"LeagueRanking", ToLeague, "LeagueRanking"},
    {"StartSearch", ToLeague, "LeaguePlay"},
    {"CancelSearch", ToRoom, "MatchmakingProgressPopupUI/Cancel"},
    {"ChangeCarInRoom", BuyWedge + ToRoom + Taps({"GameRoomMenuUI/Change", "Cards/Card:Wedge"}),
     "Equip"},
    {"EnterTimeAttack", ToModes, "TimeAttackMode"},
    {"TrackRanking", ToTimeAttack + Taps({"Tracks/Card:Starlight Bowl"}), "Tracks/Card"},
    {"StartTimeAttack", ToTimeAttack, "TimeAttackModeMenuUI/Play"}};

class SilentServer : public SignedIn
{
protected:
    void Freeze()
    {
        kill(Server().ProcessId(), SIGSTOP);
        Web().Transport().m_Seconds = 0.5f;
        m_IsServerAwake = false;
    }
    void Thaw()
    {
        kill(Server().ProcessId(), SIGCONT);
        m_IsServerAwake = true;
        Web().Transport().m_Seconds = 15;
    }

    void AwaitMessage(const char* textKey)
    {
        const auto isTold = [&] { return IsShown("", textKey) && !IsShown("Spinner"); };
        EXPECT_NO_THROW(RunUntil(isTold)) << "open:" << WhatIsOpen();
    }
    // Without its game server the game ends, at the last of the messages.
    void ExpectEndOfGame()
    {
        for (int look = 0; look < 10 && !m_World.WantsToQuit(); ++look)
        {
            m_World.RunSeconds(0.5);
            if (const std::optional<glm::vec2> ok = PixelOf("System/Ok"))
                Tap(*ok);
        }
        EXPECT_TRUE(m_World.WantsToQuit()) << "open:" << WhatIsOpen();
    }
    static bool IsWebIdle() { return Web().Transport().Pending() == 0; }

    // As the server has it; the game must know the same once it hears from it again.
    int32_t SettledGold()
    {
        RunUntil(IsWebIdle);
        Web().RequestMyProfileInfo();
        RunUntil(IsWebIdle);
        const int32_t shown = Gold();
        Web().UpdateGoods();
        RunUntil(IsWebIdle);
        EXPECT_EQ(shown, Gold());
        return Gold();
    }
};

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
    Server().Kill();
    m_IsServerAwake = false;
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

// The room has no limit of its own: the game notices that the pings stay away.
class FrozenRoom : public SilentServer
{
protected:
    FrozenRoom() { m_Settings.insert(m_Settings.end(), {"ping_seconds=0.2", "lost_seconds=8"}); }
};

TEST_F(FrozenRoom, AReadyMarkThatIsNeverAnsweredEndsInAMessage)
{
    ASSERT_TRUE(Steps(ToRoom + R"({ "shown": "GameRoomMenuUI/Ready" })"));
    Freeze();
    ASSERT_TRUE(Steps(R"({ "tap": "GameRoomMenuUI/Ready" })"));
    AwaitMessage(Farewell);
    ExpectEndOfGame();
}

TEST_F(SilentServer, AResultIsShownWithoutItsRewardWhichIsNotLost)
{
    ASSERT_TRUE(Steps(ToRoom + R"({ "tap": "GameRoomMenuUI/Ready" })"));
    RunUntil(IsRacing);
    SkipToTheGoal();

    // The game leaves the room, and at the answer it asks for rating and reward: the server
    // freezes while that answer waits.
    YxNetworkInterface& hub = *YxGlobals::net_interface;
    const LogCapture log;
    YxNetwork::ShowWire.Set(true);
    RunUntil([&] { return log.Has("PKT_GAME_LEAVE_GAME_RQ"); });
    YxNetwork::ShowWire.Set(false);
    hub.SetEnabled(false);
    RunUntil(
        [&]
        {
            return hub.tcpPostbox().Contains(YxNetwork::EPacket::PKT_GAME_LEAVE_GAME_AK,
                                             YxNetwork::Packet::NoSubId);
        });
    Freeze();
    hub.SetEnabled(true);

    AwaitMessage(Farewell);
    RunUntil([] { return IsWebIdle() && IsShown("GameResultPopupUI"); });
    EXPECT_EQ(Gold(), Fortune);
    Thaw();
    EXPECT_GT(SettledGold(), Fortune);
    ExpectEndOfGame();
}
