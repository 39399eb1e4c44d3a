// Waits for one response from a server, behind a spinner. A screen has a ServerWait as a field:
//
//     if (auto* web = m_Wait.ForWeb(&Web::OnPurchaseListeners, {this, &ShopMenuUI::OnPurchase}))
//         web->ReqBuyItem(type, index);
//
// During another wait (after a double tap) and if nobody is signed in, ForWeb and ForGameServer
// return null, so that nothing is sent. The listener is called at most once. The spinner and the
// listener are removed when a response or a timeout ends the wait, and when the screen is
// destroyed.
#pragma once

#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/screens/Subscriptions.h"

namespace game
{
using Web = YxNetwork::YxNetworkLoadData;

class ServerWait
{
public:
    template <class... Answer> using Listener = std::type_identity_t<engine::Callback<Answer...>>;
    static constexpr float GameServerTimeoutSeconds = 10;

    ServerWait() = default;
    ServerWait(const ServerWait&) = delete;
    ~ServerWait() { End(); }

    // Null if nobody is signed in.
    static Web* WebClient();
    static YxNetworkLobby* GameServer();

    // Has no timeout of its own, because the web client ends each request and reports failures to
    // the player. If failures have a separate callback list, add it with AlsoEndOn().
    template <class... Answer>
    Web* ForWeb(engine::CallbackList<Answer...> Web::*answers, Listener<Answer...> listener)
    {
        return Begin(WebClient()) ? AlsoEndOn(answers, std::move(listener)) : nullptr;
    }

    // If there is no response in time, the player sees "Msg_CommonError_NoAnswer" and `onTimeout`
    // is called.
    template <class... Answer>
    YxNetworkLobby* ForGameServer(engine::CallbackList<Answer...> YxNetworkLobby::*answers,
                                  Listener<Answer...> listener, engine::Callback<> onTimeout = {})
    {
        if (!Begin(GameServer()))
            return nullptr;
        m_Timeout = m_Server->Run(TimeOut(std::move(onTimeout)));
        return AlsoEndOn(answers, std::move(listener));
    }

    // Waits for a response that has its own callback. The callback must call End.
    Web* ForWeb() { return Begin(WebClient()) ? WebClient() : nullptr; }

    // Lets another response from the same server end the current wait, too.
    template <class Server, class... Answer>
    Server* AlsoEndOn(engine::CallbackList<Answer...> Server::*answers,
                      Listener<Answer...> listener)
    {
        Server* const server = &dynamic_cast<Server&>(*m_Server);
        m_AnswerSubscriptions.Add(server, answers,
                                  [this, listener](Answer... answer)
                                  {
                                      End();
                                      listener(answer...);
                                  });
        return server;
    }

    bool IsWaiting() const { return static_cast<bool>(m_Server); }
    void End();    // does nothing if there is no wait

private:
    bool Begin(engine::Component* server);
    engine::Routine TimeOut(engine::Callback<> onTimeout);

    engine::Handle<engine::Component> m_Server;
    Subscriptions m_AnswerSubscriptions;
    engine::RoutineHandle m_Timeout;
    engine::RoutineHandle m_Spinner;
};
}    // namespace game
