// Some responses make the web client send another request. These tests use a server that doesn't
// answer it.
#include "game/player/YxDataManager.h"
#include "game/settings/YxServerTime.h"
#include "game/wire/schema/TimeAttack.h"
#include "tests/game/scenes/SilentPort.h"
#include "tests/game/scenes/SilentServer.h"
#include "tests/server/Guest.h"
#include "tests/server/ScriptedClient.h"

using namespace engine;
using namespace game;
using namespace game::YxNetwork;

namespace
{
struct FollowUp : Case
{
    std::string route;
    const char* button;
    int32_t gold = 0;                  // what the first request costs minus what it gives
    const char* message = NoAnswer;    // null: the game continues without the response
};
const FollowUp FollowUps[] = {{"BuyCar", ToOfferOfWedge, "ShopPurchasePopupUI/Ok", 1000},
                              {"BuyDriver", ToOfferOfPanda, "ShopPurchasePopupUI/Ok", 800},
                              // The game ends before the chest is opened, but the player can enter
                              // the coupon again.
                              {"Coupon", CouponSteps, "CouponPopupUI/Ok", 0, ConnectionLost},
                              {"UpgradeChips", ToUpgrade, "Upgrade", 100},
                              {"OpenChestWithCar", ToChest, "OpenButton", 50},
                              {"RankersNames", ToTimeAttack, "Tracks/Card:Starlight Bowl"},
                              {"LeagueHours", ToModes, "SpeedMode", 0, nullptr}};

class FollowUpRequestTest : public SilentServer,
                            public testing::WithParamInterface<std::tuple<FollowUp, Failure>>
{
protected:
    FollowUpRequestTest() { m_GiftChest = 2; }
    void SetUp() override
    {
        SilentServer::SetUp();
        // Wrong hours, by which the league is still closed. When the server says that it is open,
        // the game requests the right ones.
        LeagueOpenTime hours;
        hours.type = 1;
        hours.is_open = true;
        hours.open_time = "10:00:00";
        hours.close_time = "11:00:00";
        YxDataManager::Get().SetGameModeOpenTimeData({hours});
        YxServerTime::Get().Refresh(ParseDateTime("2026-01-01 09:00:00"));

        if (std::get<0>(GetParam()).name == std::string("RankersNames"))
            for (const uint16_t starlightBowlTrack : {105, 120})
                FinishTimeAttackAsRival(starlightBowlTrack);
    }

    void FinishTimeAttackAsRival(uint16_t track)
    {
        using namespace std::chrono_literals;
        using enum ETimeAttackModeCommand;
        namespace Trial = TRVNetwork::TimeAttackMode;
        const ServerSettings& settings = Server().Settings();
        server::ScriptedClient other(settings);
        other.SignInWithUdp(
            server::Guest(settings, server::SocketHandler(settings.web_port)).sessionId);
        other.Send(
            {ETimeAttackModeCommandStartReq,
             server::ask::Table([&](auto& b) { return Trial::CreateRequestStart(b, track); })});
        other.Send(ETimeAttackModeCommandPlayingNowReq);
        for (int lap = 0; lap < 3; ++lap)
        {
            std::this_thread::sleep_for(20ms);
            other.Send(ETimeAttackModeCommandUpdateLapCountReq);
            other.Await(ETimeAttackModeCommandUpdateLapCountAck);
        }
        other.Send(
            {ETimeAttackModeCommandFinishReq,
             server::ask::Table([](auto& b) { return Trial::CreateRequestFinish(b, 0, 90'000); })});
        other.Await(ETimeAttackModeCommandFinishAck);
    }
};
}    // namespace

TEST_P(FollowUpRequestTest, FailureShowsAMessageAndNothingIsPaidTwice)
{
    const auto& [request, failure] = GetParam();
    ASSERT_TRUE(Steps(request.route + R"({ "wait": 0 })"));
    RunUntil([&] { return IsWebIdle() && PixelOf(request.button); });
    const int32_t before = Gold();
    Tap(*PixelOf(request.button));
    ASSERT_EQ(Web().Transport().PendingCount(), 1u);

    // The first request has been sent, and gets a normal timeout. The next one goes to a silent
    // server.
    std::optional<SilentPort> silence(std::in_place);
    const std::string own =
        std::exchange(YxGlobals::login->m_front_web_server_ip, silence->Address());
    Web().Transport().m_TimeoutSeconds = 0.5f;
    RunUntil([&] { return silence->HasRequest(); });
    Fail(failure);
    if (failure == Failure::Stopped)
    {
        silence.reset();    // also closes the port
        AwaitMessage(ConnectionLost);
        RunUntil(IsWebIdle);
        EXPECT_TRUE(Gold() == before || Gold() == before - request.gold) << Gold();
        return ExpectEndOfGame();
    }

    if (request.message)
        AwaitMessage(request.message);
    RunUntil(IsWebIdle);
    EXPECT_EQ(IsMessageShown(), request.message != nullptr);
    EXPECT_FALSE(IsShown("Spinner"));
    YxGlobals::login->m_front_web_server_ip = own;
    Thaw();
    EXPECT_EQ(SettledGold(), before - request.gold);
    if (request.message == ConnectionLost)
        return ExpectEndOfGame();
    EXPECT_TRUE(ReturnsToLobby());
    EXPECT_EQ(SettledGold(), before - request.gold);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, FollowUpRequestTest, WithEachFailure(FollowUps),
                         NameOf<FollowUpRequestTest::ParamType>);
