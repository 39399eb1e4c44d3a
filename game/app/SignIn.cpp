/*
 * Brings up the servers and signs in without a title screen. Begin prepares everything and starts
 * RunSignIn, which fetches the front server's data, waits for the SDK if it is used, and starts
 * the login. The login's success arrives as an event and is passed on to the callback given to
 * Begin.
 */
#include "game/app/SignIn.h"

#include "engine/object/World.h"
#include "game/app/Console.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/net/login/LoginEvents.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/scenes/Servers.h"
#include "game/scenes/WebScreens.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/UIServices.h"

namespace game
{
DESCRIBE(SignIn, RunSignIn)

namespace
{
// The callbacks for closing a popup are dropped, since nobody can close one here.
class ConsoleScreens : public WebScreens
{
public:
    void ShowMessage(const std::string& textKey, std::function<void()>) override
    {
        console::ShowPopup(textKey);
    }
    void ShowError(const std::string& textKey) override { console::ShowPopup(textKey); }
    void ShowBulletin(const Bulletin& bulletin, std::function<void()>) override
    {
        console::ShowPopup(bulletin.titleText);
    }
};
}    // namespace

bool SignIn::Begin(const std::vector<std::string>& settings, std::shared_ptr<RoomCallbacks> rooms,
                   std::function<void()> onSignedIn)
{
    YxLocalization::Get().Initialize();
    if (!Servers::Create(settings, std::make_shared<ConsoleScreens>(), std::move(rooms)))
        return false;

    SignIn& signIn = engine::SceneObject::Create("SignIn").Add<SignIn>();
    engine::World::Get().KeepAcrossScenes(signIn.Object());
    // Set before the routine starts, because OnLoginSuccess calls it without a test. It must not
    // be empty.
    signIn.m_OnSignedIn = std::move(onSignedIn);
    SignedIn.Subscribe(signIn, &SignIn::OnLoginSuccess);
    YxApplicationMgr::Get()->AppRestartListeners.Add({&signIn, &SignIn::OnRestart});
    signIn.Start(&SignIn::RunSignIn);
    return true;
}

engine::Routine SignIn::RunSignIn()
{
    UIServices::scenes.CurSceneType = SceneType::Title;
    const engine::Handle<YxLogin> login = YxGlobals::login;
    // Without the SDK the flag starts out true, so the second wait below ends at once. With it,
    // the flag is reset, so a restart waits for a new connection.
    login->m_LoadData->m_IsSuccessConnectSDK = !login->UseYxSdk;
    login->m_LoadData->RequestGetFrontServer(false);
    while (!login->m_LoadData->m_IsSuccessGetFrontInfo)
        co_await engine::NextFrame();

    if (login->UseYxSdk)
    {
        LogManager::Get().SetReadyLogin();
        LogManager::Get().CheckSDKLogin();
    }
    while (!login->m_LoadData->m_IsSuccessConnectSDK)
        co_await engine::NextFrame();
    login->m_LoadData->StartLogin();
}

// Not called when the game moves to another server for a match.
void SignIn::OnLoginSuccess()
{
    UIServices::scenes.CurSceneType = SceneType::Ingame;
    // Runs again after each restart, so the callback must bear repeated calls, as
    // OnlinePlay::Begin does.
    m_OnSignedIn();
}

void SignIn::OnRestart()
{
    // The first attempt may still be waiting, and two routines would both start a login.
    Stop(&SignIn::RunSignIn);
    Start(&SignIn::RunSignIn);
}
}    // namespace game
