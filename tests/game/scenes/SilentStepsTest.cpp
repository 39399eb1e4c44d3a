// What the game asks by itself, after an answer, in a room or in a race, of a server that freezes
// or stops right before. What a tap in the menus asks: SilentServerTest.
#include "game/league/room/MatchRoomMenuUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/SilentServer.h"
#include "tests/server/Guest.h"
#include "tests/server/SocketGame.h"

#include <poll.h>

using namespace engine;
using namespace game;
using namespace game::YxNetwork;
using enum EPacket;
using enum ERoomCommand;

namespace
{
constexpr char CommonError[] = "Msg_CommonError";

class SilentSteps : public SilentServer
{
protected:
    static YxNetworkInterface& Hub() { return *YxGlobals::net_interface; }

    // The server has answered, and fails before the game reads that.
    void FailWith(const Packet& answer, Failure failure)
    {
        Hub().SetEnabled(false);
        RunUntil([&] { return Hub().tcpPostbox().Contains(answer.protocol_id, answer.sub_id); });
        Fail(failure);
        Hub().SetEnabled(true);
    }

    void ExpectWayOut(Failure failure, const char* messageOfFrozen)
    {
        if (failure == Failure::Frozen && messageOfFrozen != Farewell)
        {
            AwaitMessage(messageOfFrozen);
            Thaw();
            EXPECT_TRUE(FindsTheLobby());
            return;
        }
        ShortenPatience();
        AwaitMessage(Farewell);
        ExpectEndOfGame();
    }
};

// All cases below have a name.
template <class Case>
requires requires(const Case& each)
{
    each.name;
}
void PrintTo(const Case& each, std::ostream* out)
{
    *out << each.name;
}

// As "MakeRoomFrozen".
template <class Case> std::string NameOf(const testing::TestParamInfo<Case>& info)
{
    const auto& [what, failure] = info.param;
    return what.name + testing::PrintToString(failure);
}
template <class What, size_t Count> auto EachFailing(const What (&all)[Count])
{
    return testing::Combine(testing::ValuesIn(all), EitherFailure);
}

// --- of the game server ---

struct Step
{
    const char* name;
    std::string way;
    const char* button;    // none: the goal
    // The server fails once it has answered this request; without one, it fails at once.
    Packet request;
    Packet answer;
    const char* message = Farewell;
};

const std::string ToRace = ToRoom + Taps({"GameRoomMenuUI/Ready"});
const Step AllSteps[] = {
    {"MakeRoom", ToLeague, "LeaguePlay", PKT_GAME_MATCHING_START_RQ, PKT_GAME_MATCHING_COMPLETE_RQ,
     CommonError},
    {"SeatComputerDrivers", ToLeague, "LeaguePlay", PKT_GAME_CREATE_GAME_RQ,
     PKT_GAME_CREATE_GAME_AK, CommonError},
    {"GetReady", ToRoom, "GameRoomMenuUI/Ready"},
    {"LoadTrack", ToRoom, "GameRoomMenuUI/Ready", ERoomCommandUserReadyReq,
     ERoomCommandStartNotify},
    {"ReachGoal", ToRace, nullptr},
    {"LeaveRace", ToRace, nullptr, ERoomCommandGameResultReq, ERoomCommandGameFinishNotify},
    {"EndTimeAttack", ToTimeAttack + Taps({"TimeAttackModeMenuUI/Play"}), nullptr}};

class AtEachStep : public SilentSteps, public testing::WithParamInterface<std::tuple<Step, Failure>>
{
};
}    // namespace

TEST_P(AtEachStep, AMessageComesAndThereIsAWayOut)
{
    const auto& [step, failure] = GetParam();
    ASSERT_TRUE(Steps(step.way + R"({ "wait": 0 })"));
    RunUntil([&] { return step.button ? PixelOf(step.button).has_value() : IsRacing(); });

    const bool failsAtOnce = step.request == Packet();
    if (failsAtOnce)
        Fail(failure);
    const LogCapture log;
    ShowWire.Set(true);
    if (step.button)
        Tap(*PixelOf(step.button));
    else
        SkipToTheGoal();
    if (!failsAtOnce)
    {
        const std::string sent =
            Format("[ProtocolID] {0}  [subID] {1}\n", EnumName(step.request.protocol_id),
                   int(step.request.sub_id));
        RunUntil([&] { return log.Has(sent); });
        FailWith(step.answer, failure);
    }
    ShowWire.Set(false);
    ExpectWayOut(failure, step.message);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, AtEachStep, EachFailing(AllSteps),
                         NameOf<AtEachStep::ParamType>);

namespace
{
class AfterRace : public SilentSteps, public testing::WithParamInterface<Failure>
{
};
}    // namespace

TEST_P(AfterRace, TheResultIsShownWithoutItsRewardWhichIsNotLost)
{
    ASSERT_TRUE(Steps(ToRace + R"({ "wait": 0 })"));
    RunUntil(IsRacing);
    SkipToTheGoal();

    // The game leaves the room, and at the answer it asks for rating and reward.
    const LogCapture log;
    ShowWire.Set(true);
    RunUntil([&] { return log.Has("PKT_GAME_LEAVE_GAME_RQ"); });
    ShowWire.Set(false);
    FailWith(PKT_GAME_LEAVE_GAME_AK, GetParam());

    AwaitMessage(Farewell);
    RunUntil([] { return IsWebIdle() && IsShown("GameResultPopupUI"); });
    EXPECT_EQ(Gold(), Fortune);
    if (GetParam() == Failure::Frozen)
    {
        Thaw();
        EXPECT_GT(SettledGold(), Fortune);
    }
    ExpectEndOfGame();
}
INSTANTIATE_TEST_SUITE_P(SilentServer, AfterRace, EitherFailure, testing::PrintToStringParamName());

TEST_F(SilentSteps, AMessageThatGoesWithItsSceneComesAgain)
{
    StartRace();
    Stop();
    AwaitMessage(Farewell);
    Scenes().ChangeScene(SceneType::Lobby);
    AwaitScene(SceneType::Lobby);
    AwaitMessage(Farewell);
    ExpectEndOfGame();
}

// --- with other players ---

namespace
{
struct OthersStep
{
    const char* name;
    std::string steps;
    const char* message = Farewell;
};
const OthersStep InMatchRoom[] = {{"ChangeCar", Taps({"Cards/Card:Wedge"})},
                                  {"GetReady", Taps({"MatchRoomMenuUI/Ready"})},
                                  {"Leave", R"({ "key": "Escape" },)", CommonError},
                                  {"StartRace", R"({ "wait": 5.2 },)"}};

class WithOthers : public SilentSteps
{
protected:
    WithOthers()
    {
        // Only six make a match, and only the host starts a race.
        m_Settings.insert(m_Settings.end(),
                          {"match_seconds=200", "room_list_seconds=2", "ready_seconds=200"});
    }
    void Arrive(size_t count)
    {
        const ServerSettings& settings = Server().Settings();
        while (m_Others.size() < count)
        {
            m_Others.push_back(std::make_unique<server::SocketGame>(settings));
            m_Others.back()->Arrive(
                server::Guest(settings, server::OverSocket(settings.web_port)).sessionId);
        }
    }

    std::vector<std::unique_ptr<server::SocketGame>> m_Others;
};

class JoiningARoom : public WithOthers, public testing::WithParamInterface<Failure>
{
};
class MatchRoom : public WithOthers,
                  public testing::WithParamInterface<std::tuple<OthersStep, Failure>>
{
};
}    // namespace

TEST_P(JoiningARoom, AMessageComesAndThereIsAWayOut)
{
    Arrive(5);
    for (const auto& other : m_Others)
    {
        other->Send(server::ask::Match(true));
        other->Await(PKT_GAME_MATCHING_START_AK);
    }
    ASSERT_TRUE(Steps(ToLeague + R"({ "wait": 0 })"));
    Tap(*PixelOf("LeaguePlay"));

    server::SocketGame& host = *m_Others.front();
    const Verified<server::ask::Ways::MatchingComplete::Request> match(
        host.Await(PKT_GAME_MATCHING_COMPLETE_RQ).Table());
    host.Send(server::ask::Create(match->MatchingAttribute()->MatchingNumber()));
    host.Await(PKT_GAME_CREATE_GAME_AK);
    FailWith(PKT_GAME_LOBBY_GAMEROOMLIST_NT, GetParam());
    ExpectWayOut(GetParam(), CommonError);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, JoiningARoom, EitherFailure,
                         testing::PrintToStringParamName());

TEST_P(MatchRoom, AMessageComesAndThereIsAWayOut)
{
    const auto& [step, failure] = GetParam();
    ASSERT_TRUE(Steps(OfferOfWedge + PayAndLeave + R"({ "wait": 0 })"));
    YxGlobals::netLobby->RequestQuickJoin(eGameMode::SPEED);
    RunUntil([] { return Room().LocalPlayer() != nullptr; });
    YxUIMgr::Get()->ShowMenu<MatchRoomMenuUI>();
    Arrive(1);
    m_Others.front()->Send(server::ask::QuickJoin());
    RunUntil([] { return IsShown("Card2/Nickname"); });
    if (step.name == std::string("StartRace"))
    {
        m_Others.front()->Send(server::ask::Ready());
        ASSERT_TRUE(Steps(Taps({"MatchRoomMenuUI/Ready"}) + R"({ "shown": "Countdown" })"));
    }

    Fail(failure);
    ASSERT_TRUE(Steps(step.steps + R"({ "wait": 0 })"));
    ExpectWayOut(failure, step.message);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, MatchRoom, EachFailing(InMatchRoom),
                         NameOf<MatchRoom::ParamType>);

TEST_F(SilentSteps, AQuickJoinThatIsNeverAnsweredEndsInAMessage)
{
    Freeze();
    YxGlobals::netLobby->RequestQuickJoin(eGameMode::SPEED);
    ExpectWayOut(Failure::Frozen, Farewell);
}

// --- of the web server, after its first answer ---

namespace
{
// Takes connections, and says nothing.
class SilentPort
{
public:
    SilentPort()
    {
        bind(m_Socket, reinterpret_cast<const sockaddr*>(&m_Address), sizeof m_Address);
        listen(m_Socket, 8);
        socklen_t size = sizeof m_Address;
        getsockname(m_Socket, reinterpret_cast<sockaddr*>(&m_Address), &size);
    }
    ~SilentPort() { close(m_Socket); }
    SilentPort(const SilentPort&) = delete;

    std::string Address() const { return "127.0.0.1:" + std::to_string(ntohs(m_Address.sin_port)); }
    bool IsAsked() const
    {
        pollfd look{m_Socket, POLLIN, 0};
        return poll(&look, 1, 0) > 0;
    }

private:
    const int m_Socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in m_Address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
};

struct FollowUp
{
    const char* name;
    std::string way;
    const char* button;
    int32_t gold = 0;    // that the first request has cost
    const char* message = CommonError;
};
// A coupon's chest stays closed: the player gets it when he enters the coupon again.
const FollowUp FollowUps[] = {{"BuyCar", OfferOfWedge, "ShopPurchasePopupUI/Ok", 1000},
                              {"BuyDriver", OfferOfPanda, "ShopPurchasePopupUI/Ok", 800},
                              {"Coupon", EnterCoupon, "CouponPopupUI/Ok", 0, Farewell},
                              {"UpgradeChips", ToUpgrade, "Upgrade", 100}};

class AtEachFollowUp : public SilentSteps,
                       public testing::WithParamInterface<std::tuple<FollowUp, Failure>>
{
};
}    // namespace

TEST_P(AtEachFollowUp, AMessageComesAndNothingIsPaidTwice)
{
    const auto& [request, failure] = GetParam();
    ASSERT_TRUE(Steps(request.way + R"({ "wait": 0 })"));
    RunUntil([&] { return IsWebIdle() && PixelOf(request.button); });
    const int32_t before = Gold();
    Tap(*PixelOf(request.button));
    ASSERT_EQ(Web().Transport().Pending(), 1u);

    // The first request is on its way, and has its time. The next one goes elsewhere.
    std::optional<SilentPort> silence(std::in_place);
    const std::string own =
        std::exchange(YxGlobals::login->m_front_web_server_ip, silence->Address());
    Web().Transport().m_Seconds = 0.5f;
    RunUntil([&] { return silence->IsAsked(); });
    Fail(failure);
    if (failure == Failure::Stopped)
    {
        silence.reset();
        AwaitMessage(Farewell);
        RunUntil(IsWebIdle);
        EXPECT_TRUE(Gold() == before || Gold() == before - request.gold) << Gold();
        return ExpectEndOfGame();
    }

    AwaitMessage(request.message);
    RunUntil(IsWebIdle);
    YxGlobals::login->m_front_web_server_ip = own;
    Thaw();
    EXPECT_EQ(SettledGold(), before - request.gold);
    if (request.message == Farewell)
        return ExpectEndOfGame();
    EXPECT_TRUE(FindsTheLobby());
    EXPECT_EQ(SettledGold(), before - request.gold);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, AtEachFollowUp, EachFailing(FollowUps),
                         NameOf<AtEachFollowUp::ParamType>);

// --- without a spinner ---

namespace
{
class InTheLobby : public SilentSteps, public testing::WithParamInterface<Failure>
{
};
}    // namespace

TEST_P(InTheLobby, ADoubleTapLogsOutOnceAndBringsAMessage)
{
    ASSERT_TRUE(
        Steps(Taps({"TaskBarUI/Options"}) + R"({ "shown": "IngameOptionPopupUI/Logout" })"));
    const glm::vec2 button = *PixelOf("IngameOptionPopupUI/Logout");
    int logouts = 0;
    Application().AppRestartListeners.Add([&] { ++logouts; });
    Fail(GetParam());
    Tap(button);
    Tap(button);
    AwaitMessage(Farewell);
    EXPECT_LE(logouts, 1);
    // The title may open over it; whoever signs in there is told again.
    RunUntil([] { return PixelOf("System/Ok") || PixelOf("TouchScreen"); });
}

TEST_P(InTheLobby, NewsThatDontComeShowTheirAddressAndCanBeClosed)
{
    using namespace std::chrono_literals;
    Fail(GetParam());
    Tap(*PixelOf("LobbyMenuUI/Notice"));
    WidgetQuery address;
    address.path = "WebView/Text";
    address.text = YxGlobals::noticePopupUrl;
    m_FramePause = 10ms;
    RunUntil([&] { return address.WhyNotShown().empty(); });
    if (GetParam() == Failure::Stopped)
    {
        AwaitMessage(Farewell);
        return ExpectEndOfGame();
    }
    Thaw();
    EXPECT_TRUE(FindsTheLobby());
}
INSTANTIATE_TEST_SUITE_P(SilentServer, InTheLobby, EitherFailure,
                         testing::PrintToStringParamName());
