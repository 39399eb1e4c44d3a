#include "game/screens/ServerWait.h"

#include "game/core/YxRealTime.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/PopupUI.h"

namespace game
{
static bool IsSignedIn()
{
    return YxGlobals::is_logined && YxGlobals::login && !YxGlobals::login->m_OfflineMode;
}

static void ShowSpinner(bool isShown)
{
    YxUIMgr* const screens = YxUIMgr::Get();
    // A scene change controls the loading screen itself.
    if (!screens || YxSceneMgr::IsChangingScene())
        return;
    if (isShown)
        screens->ShowLoadingUI(LoadingScreen::LoadingType::Network);
    else
        screens->HideLoadingUI();
}

// Shows the spinner, except during a scene change (a menu may send requests before it is visible)
// and while the player reads a system message.
static engine::Routine Spin()
{
    for (bool isSpinning = false;;)
    {
        YxUIMgr* const screens = YxUIMgr::Get();
        const bool isCovered = YxSceneMgr::IsChangingScene() ||
                               (screens && screens->GetOpenedUI<PopupUI>(YxUILayer::System));
        if (isSpinning == isCovered)
            ShowSpinner(!isCovered);
        isSpinning = !isCovered;
        co_await engine::NextFrame();
    }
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
        engine::Warn("Nothing is sent to the server, because nobody is signed in");
        return false;
    }
    m_Server = server;
    m_AnswerSubscriptions.Clear();
    m_Spinner = server->Run(Spin());
    return true;
}

void ServerWait::End()
{
    if (!std::exchange(m_Server, nullptr))
        return;
    std::exchange(m_Timeout, {}).Stop();
    std::exchange(m_Spinner, {}).Stop();
    m_AnswerSubscriptions.Clear();
    ShowSpinner(false);
}

engine::Routine ServerWait::TimeOut(engine::Callback<> onTimeout)
{
    // Counts frame times, which are capped, instead of using the clock: after a long frame, the
    // response may have arrived without being read yet.
    for (float waited = 0; waited < GameServerTimeoutSeconds; waited += YxRealTime::deltaTime())
        co_await engine::NextFrame();
    m_Timeout = {};
    End();
    YxGlobals::login->Callbacks().ShowError("Msg_CommonError_NoAnswer");
    onTimeout();
}
}    // namespace game
