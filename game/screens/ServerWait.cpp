#include "game/screens/ServerWait.h"

#include "game/core/YxRealTime.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/Spinner.h"

namespace game
{
static bool IsSignedIn()
{
    return YxGlobals::is_logined && YxGlobals::login && !YxGlobals::login->m_OfflineMode;
}

// A menu that opens with its scene asks before the player sees it.
static engine::Routine ShowSpinnerWithScene()
{
    while (YxSceneMgr::IsChangingScene())
        co_await engine::NextFrame();
    if (!YxGlobals::net_interface->m_IsCheckOnce)    // else he has been told to give up
        ShowSpinner();
}

Web* ServerWait::WebClient()
{
    return IsSignedIn() ? YxGlobals::login->m_LoadData.Get() : nullptr;
}

YxNetworkLobby* ServerWait::GameServer()
{
    return IsSignedIn() ? YxGlobals::netLobby.Get() : nullptr;
}

bool ServerWait::Begin(engine::Component* server)
{
    if (IsWaiting())
        return false;
    if (!server)
    {
        engine::Warn("This needs a server, and nobody is signed in");
        return false;
    }
    m_Server = server;
    m_Answers.Clear();
    if (YxSceneMgr::IsChangingScene())
        m_LateSpinner = server->Run(ShowSpinnerWithScene());
    else
        ShowSpinner();
    return true;
}

void ServerWait::End()
{
    if (!std::exchange(m_Server, nullptr))
        return;
    std::exchange(m_Patience, {}).Stop();
    std::exchange(m_LateSpinner, {}).Stop();
    m_Answers.Clear();
    HideSpinner();
}

engine::Routine ServerWait::GiveUpLater(engine::Callback<> onSilence)
{
    // Not by the clock: after a frame that stood still the answer may be there, unread.
    for (float waited = 0; waited < SecondsForGameServer; waited += YxRealTime::deltaTime())
        co_await engine::NextFrame();
    m_Patience = {};
    End();
    YxGlobals::net_interface->m_lock = false;    // or the player's next try would be dropped
    YxGlobals::login->Neighbours().ShowError("Msg_CommonError");
    onSilence();
}
}    // namespace game
