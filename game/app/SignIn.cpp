#include "game/app/SignIn.h"

#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/app/Console.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/scenes/Servers.h"
#include "game/scenes/WebScreens.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"

namespace game
{
DESCRIBE(SignIn, RunRoad, OnLoginSuccess)

namespace
{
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

bool SignIn::Begin(const Options& options, std::function<void()> onSignedIn)
{
    engine::World& world = engine::World::Get();
    YxLocalization::Get().Initialize();
    if (options.hasWindow)
    {
        const auto interface = engine::Content::Load<engine::Template>("Prefab/UIMgr");
        if (!interface)
            return false;
        world.KeepForEver(*engine::Instantiate(interface));
    }
    const std::shared_ptr<WebScreens> screens =
        options.hasWindow ? std::make_shared<WebScreens>() : std::make_shared<ConsoleScreens>();
    if (!Servers::Create(options.overrides, screens, options.rooms))
        return false;

    SignIn& signIn = engine::SceneObject::Create("SignIn").Add<SignIn>();
    world.KeepForEver(signIn.Object());
    signIn.m_OnSignedIn = std::move(onSignedIn);
    YxEventManager::Init().AddEventListener("OnLoginSuccess", signIn);
    YxApplicationMgr::Get()->AppRestartListeners.Add({&signIn, &SignIn::OnRestart});
    signIn.Start(&SignIn::RunRoad);
    return true;
}

engine::Routine SignIn::RunRoad()
{
    UINeighbours::scenes.CurSceneType = SceneType::Title;
    if (YxUIMgr* const screens = YxUIMgr::Get())
    {
        if (!m_Backdrop)
            m_Backdrop = InstantiateLayout("UI_Prefabs/SignInBackdrop",
                                           *screens->GetLayerRootObject(YxUILayer::Default));
        screens->ShowLoadingUI(LoadingScreen::LoadingType::ProgressBar);
    }

    const engine::Handle<YxLogin> login = YxGlobals::login;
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

// A move to another server doesn't come here.
void SignIn::OnLoginSuccess()
{
    UINeighbours::scenes.CurSceneType = SceneType::Ingame;
    if (m_Backdrop)
        m_Backdrop->Destroy();
    if (YxUIMgr* const screens = YxUIMgr::Get())
    {
        screens->HideLoadingUI();
        screens->HideBackgroundCamera();
    }
    m_OnSignedIn();
    if (YxUIMgr::Get())
        NoticeMessageUI::Get();
}

void SignIn::OnRestart()
{
    Stop(&SignIn::RunRoad);
    Start(&SignIn::RunRoad);
}
}    // namespace game
