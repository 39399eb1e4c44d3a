// Times how long the web client needs to sign in and to buy a kart, with the real server program
// over loopback, in real time at 60 frames per second. Each run uses a new account.
#include "engine/object/World.h"
#include "engine/storage/Files.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/LocalServer.h"
#include "tests/TemporaryFolder.h"

#include <benchmark/benchmark.h>

#include <thread>

namespace
{
using namespace game;
using Clock = std::chrono::steady_clock;

struct LoginListener : WebCallbacks
{
    // Sets the flag that SignIn waits for, so this callback is what marks the login as complete.
    void StartConnectServer() override { isDone = true; }
    bool isDone = false;
};

class NewPlayer
{
public:
    NewPlayer()
    {
        engine::Content::SetFolder("content");
        engine::SetPersistentFolder(m_Folder.Path());
        ServerSettings settings = ServerSettings::Read().value();
        settings.create_new_id = true;
        m_Server = LocalServer::Start(settings, LocalServer::DefaultFolder());
        // If the server doesn't start, m_Web stays null and SignIn returns false before using it.
        if (m_Server)
            m_Web = YxLogin::Create(m_Server->Settings(), m_LoginListener).m_LoadData;
    }

    bool SignIn()
    {
        if (!m_Web)
            return false;
        // Signing in takes two steps in turn: the login starts once the front server's details
        // have arrived.
        m_Web->RequestGetFrontServer(false);
        if (!RunUntil([&] { return m_Web->m_IsSuccessGetFrontInfo; }))
            return false;
        m_Web->StartLogin();
        return RunUntil([&] { return m_LoginListener->isDone; });
    }

    bool BuyACar()
    {
        // Takes the first car set in the shop list whose car the account doesn't own yet. If there
        // is none, no request is sent and the result is false.
        const auto offer = std::ranges::find_if(
            YxShareData::sShopList,
            [](const YxNetwork::S_SHOP& row)
            {
                return row.product_type == int32_t(YxNetwork::eSHOP_TYPE::CAR_SET) &&
                       !YxInventory::Get().IsOwnedItem(eRESOURCE_INDEX::CAR, row.buy_index);
            });
        if (offer == YxShareData::sShopList.end())
            return false;
        const YxAccountInfo& account = YxUserInfo::Get().Account();
        // The balance before the request. The purchase counts as done as soon as the account's
        // balance differs from this copy.
        const int32_t gold = account.Gold();
        m_Web->ReqBuyItem(YxNetwork::eSHOP_TYPE::CAR_SET, offer->index);
        return RunUntil([&] { return account.Gold() != gold; });
    }

private:
    // Runs frames until the condition holds or no request is pending, so the request must be made
    // before the call. The condition is tested once more at the end, so a reply that arrives in
    // the last frame still counts.
    bool RunUntil(const std::function<bool()>& isDone)
    {
        constexpr std::chrono::microseconds Frame(1'000'000 / 60);
        for (Clock::time_point next = Clock::now();
             !isDone() && m_Web->Transport().PendingCount() > 0;)
        {
            // Wakes at fixed points in time instead of pausing for a fixed time, so the work done
            // in a frame doesn't add to its length.
            std::this_thread::sleep_until(next += Frame);
            m_World.RunFrame(1.0 / 60);
        }
        return isDone();
    }

    // Members are destroyed in reverse order, so the folder outlasts the server and the world
    // declared after it.
    const TemporaryFolder m_Folder;
    std::unique_ptr<LocalServer> m_Server;
    engine::World m_World;
    std::shared_ptr<LoginListener> m_LoginListener = std::make_shared<LoginListener>();
    engine::Handle<YxNetwork::YxNetworkLoadData> m_Web;
};

void Measure(benchmark::State& state, const std::function<bool()>& act)
{
    for (auto _ : state)
    {
        const Clock::time_point begin = Clock::now();
        if (!act())
            state.SkipWithError("the server refused the request");
        state.counters["value"] =
            std::chrono::duration<double, std::milli>(Clock::now() - begin).count();
    }
    state.SetLabel("ms");
}

void web_signin_ms(benchmark::State& state)
{
    NewPlayer player;
    Measure(state, [&] { return player.SignIn(); });
}
BENCHMARK(web_signin_ms)->Iterations(1);

void web_purchase_ms(benchmark::State& state)
{
    // The server starts and the player signs in outside Measure, so neither is timed. If signing
    // in failed, the lambda returns false without calling BuyACar.
    NewPlayer player;
    const bool isSignedIn = player.SignIn();
    Measure(state, [&] { return isSignedIn && player.BuyACar(); });
}
BENCHMARK(web_purchase_ms)->Iterations(1);
}    // namespace
