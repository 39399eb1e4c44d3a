// A screen's wait for one answer of a server, behind the spinner. The screen holds one as a field:
//
//     if (auto* web = m_Wait.ForWeb(&Web::OnPurchaseListeners, {this, &ShopMenuUI::OnPurchase}))
//         web->ReqBuyItem(type, index);
//
// Nothing is given, and so nothing sent, during another wait (a double tap) and, after one line,
// when nobody is signed in. The listener is called once at most. When it is, when the time is up
// and when the screen is destroyed, the spinner and the listener are gone.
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
    static constexpr float SecondsForGameServer = 10;

    ServerWait() = default;
    ServerWait(const ServerWait&) = delete;
    ~ServerWait() { End(); }

    // None when nobody is signed in.
    static Web* WebClient();
    static YxNetworkLobby* GameServer();

    // The web client ends each request itself, and tells the player of a failure. Where that has
    // a list of its own, add it with Or.
    template <class... Answer>
    Web* ForWeb(engine::CallbackList<Answer...> Web::*answers, Listener<Answer...> listener)
    {
        return Begin(WebClient()) ? Or(answers, std::move(listener)) : nullptr;
    }

    // Without an answer in time the player gets "Msg_CommonError_NoAnswer", and `onSilence` is
    // called.
    template <class... Answer>
    YxNetworkLobby* ForGameServer(engine::CallbackList<Answer...> YxNetworkLobby::*answers,
                                  Listener<Answer...> listener, engine::Callback<> onSilence = {})
    {
        if (!Begin(GameServer()))
            return nullptr;
        m_Patience = m_Server->Run(GiveUpLater(std::move(onSilence)));
        return Or(answers, std::move(listener));
    }

    // For an answer that comes another way, and then calls End.
    Web* ForWeb() { return Begin(WebClient()) ? WebClient() : nullptr; }

    // Another answer of the same server that ends the wait which has just begun.
    template <class Server, class... Answer>
    Server* Or(engine::CallbackList<Answer...> Server::*answers, Listener<Answer...> listener)
    {
        Server* const server = &dynamic_cast<Server&>(*m_Server);
        m_Answers.Add(server, answers,
                      [this, listener](Answer... answer)
                      {
                          End();
                          listener(answer...);
                      });
        return server;
    }

    bool IsWaiting() const { return static_cast<bool>(m_Server); }
    void End();    // without a wait it does nothing

private:
    bool Begin(engine::Component* server);
    engine::Routine GiveUpLater(engine::Callback<> onSilence);

    engine::Handle<engine::Component> m_Server;
    Subscriptions m_Answers;
    engine::RoutineHandle m_Patience;
    engine::RoutineHandle m_Spinner;
};
}    // namespace game
