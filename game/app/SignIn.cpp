#include "game/app/SignIn.h"

#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/app/Console.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/net/login/StandInSdk.h"
#include "game/net/login/YxLogin.h"
#include "game/net/race/RaceLink.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(SignIn, RunRoad, OnLoginSuccess)

namespace
{
// The program's side of the sign-in. Its popups go to the console.
class Application : public WebNeighbours
{
public:
    explicit Application(SignIn& signIn) : m_SignIn(signIn) {}

    void ShowMessage(const std::string& textKey, std::function<void()>) override
    {
        console::ShowPopup(textKey);
    }
    void ShowError(const std::string& textKey) override { console::ShowPopup(textKey); }
    void ShowBulletin(const Bulletin& bulletin, std::function<void()>) override
    {
        console::ShowPopup(bulletin.titleText);
    }

    bool IsAtTitle() const override
    {
        return UINeighbours::scenes.CurSceneType == SceneType::Title;
    }
    void StartConnectServer() override { m_SignIn->OnTablesLoaded(); }
    void Restart() override { m_SignIn->Restart(); }
    void Exit() override { engine::World::Get().Quit(); }
    void ExitAfterWait() override { engine::World::Get().Quit(SecondsToSayGoodbye); }

private:
    static constexpr float SecondsToSayGoodbye = 1;

    engine::Handle<SignIn> m_SignIn;
};

// The same with a window.
class WebScreens : public Application
{
public:
    using Application::Application;

    void ShowMessage(const std::string& textKey, std::function<void()> onOk) override
    {
        Show(textKey, std::move(onOk));
    }
    void ShowError(const std::string& textKey) override
    {
        if (!m_Errors[textKey])
            m_Errors[textKey] = Show(textKey, {});
    }
    void ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk) override
    {
        YxWhiteListPopupUI::WhiteListPopupInfo info;
        info.titleText = bulletin.titleText;
        info.timeText = bulletin.timeText;
        info.rawMainText = bulletin.rawMainText;
        info.buttonResponseCallback = AtOk(std::move(onOk));
        YxUIMgr::Get()->ShowSystemPopup<YxWhiteListPopupUI>(std::move(info));
    }

    void ShowSpinner() override
    {
        YxUIMgr::Get()->ShowLoadingUI(LoadingScreen::LoadingType::Network);
    }
    void HideLoadingUI() override { YxUIMgr::Get()->HideLoadingUI(); }
    void UpdateLoadingProgress(float share) override
    {
        if (LoadingScreen* const screen = YxUIMgr::Get()->LoadingUI())
            screen->UpdateLoadingProgress(share);
    }

private:
    static BasicPopupUI::DefaultButtonResponseCallback AtOk(std::function<void()> onOk)
    {
        return [onOk = std::move(onOk)](PopupUI::ButtonReponse response)
        {
            if (onOk && response == PopupUI::ButtonReponse::OK)
                onOk();
        };
    }
    static PopupUI* Show(const std::string& textKey, std::function<void()> onOk)
    {
        BasicPopupUI::PopupInfo info;
        info.mainText = textKey;
        info.handleBackButton = false;
        info.buttonResponseCallback = AtOk(std::move(onOk));
        return YxUIMgr::Get()->ShowSystemPopup<BasicPopupUI>(std::move(info));
    }

    std::map<std::string, engine::Handle<PopupUI>> m_Errors;
};
}    // namespace

bool SignIn::Begin(const Options& options, std::function<void()> onSignedIn)
{
    std::optional<ServerSettings> settings = ServerSettings::Read(options.overrides);
    if (!settings)
        return false;
    std::shared_ptr<LocalServer> server;
    if (!settings->hasNamedServer)
    {
        server = LocalServer::Start(*settings, LocalServer::DefaultFolder());
        if (!server)
            return false;
        settings = server->Settings();
    }

    engine::World& world = engine::World::Get();
    YxLocalization::Get().Initialize();
    if (options.hasWindow)
    {
        const auto interface = engine::Content::Load<engine::Template>("Prefab/UIMgr");
        if (!interface)
            return false;
        world.KeepForEver(*engine::Instantiate(interface));
    }

    SignIn& signIn = engine::SceneObject::Create("SignIn").Add<SignIn>();
    world.KeepForEver(signIn.Object());
    signIn.m_Server = std::move(server);
    signIn.m_OnSignedIn = std::move(onSignedIn);
    signIn.m_NeedsGameServer = options.rooms != nullptr;
    LogManager::Get().SetSdk(std::make_unique<StandInSdk>());
    YxLogin& login =
        YxLogin::Create(std::move(*settings),
                        options.hasWindow ? std::make_shared<WebScreens>(signIn)
                                          : std::make_shared<Application>(signIn),
                        options.rooms ? options.rooms : std::make_shared<RoomNeighbours>());
    login.Object().Add<RaceLink>();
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

void SignIn::OnTablesLoaded()
{
    if (!m_NeedsGameServer)
        return Finish();
    YxEventManager::Init().RemoveEventListener(*this);
    YxEventManager::Init().AddEventListener("OnLoginSuccess", *this);
    YxGlobals::login->StartConnectServer();
}

void SignIn::OnLoginSuccess()
{
    YxEventManager::Init().RemoveEventListener(*this);
    Finish();
    if (YxUIMgr::Get())
        NoticeMessageUI::Get();
}

void SignIn::Finish()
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
}

void SignIn::Restart()
{
    YxGlobals::login->m_LoadData->RequestWebLogout();
    Stop(&SignIn::RunRoad);
    Start(&SignIn::RunRoad);
}
}    // namespace game
