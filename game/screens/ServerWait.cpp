#include "game/screens/ServerWait.h"

#include "game/core/YxRealTime.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
static bool IsSignedIn()
{
    return YxGlobals::is_logined && YxGlobals::login && !YxGlobals::login->m_OfflineMode;
}

// During a change the loading screen is the scene's.
static YxUIMgr* ScreensWithSpinner()
{
    return YxSceneMgr::IsChangingScene() ? nullptr : YxUIMgr::Get();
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
    m_Removals.clear();
    if (YxUIMgr* const screens = ScreensWithSpinner())
        screens->ShowLoadingUI(LoadingScreen::LoadingType::Network);
    return true;
}

void ServerWait::End()
{
    if (!std::exchange(m_Server, nullptr))
        return;
    std::exchange(m_Patience, {}).Stop();
    for (const auto& remove : std::exchange(m_Removals, {}))
        remove();
    if (YxUIMgr* const screens = ScreensWithSpinner())
        screens->HideLoadingUI();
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
