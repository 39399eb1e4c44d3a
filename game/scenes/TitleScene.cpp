#include "game/scenes/TitleScene.h"

#include "engine/content/Content.h"
#include "engine/widget/picture/Atlas.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/assets/packages/ResourceMgr.h"
#include "game/core/YxEventManager.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/YxLog.h"
#include "game/data/StaticData.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/login/LoginEvents.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/screens/login/YxLoginGroup.h"
#include "game/sound/YxSoundMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/ScreenFader.h"

namespace game
{
using engine::NextFrame;
using engine::Routine;
using engine::Seconds;

DESCRIBE(TitleScene, videoPlayer2, m_ColourBehindFilm, PlayIntroVideo, CheckPlayIntroVideo,
         ProcessLogin, SetLoginMessage)
REQUIRED(TitleScene, videoPlayer2)

bool TitleScene::IsFirstStartup()
{
    return !YxGlobals::is_logined;
}

void TitleScene::OnCreate()
{
    Super::OnCreate();
    SignedIn.Subscribe(*this, &TitleScene::OnLoginSuccess);
}

void TitleScene::OnDestroy()
{
    YxEventManager::Init().RemoveEventListener(*this);
}

Routine TitleScene::StartSceneLoad()
{
    const engine::Handle<YxUIMgr> screens = YxUIMgr::Get();
    NotifySceneLoadComplete();
    LoadNonBundleResources();
    screens->SetBackground(IsFirstStartup() ? YxBackground::Default : YxBackground::Title);
    screens->SetBackgroundColor(m_ColourBehindFilm);
    ResourceMgr::Get()->Initialize();
    // Keeps the standard sprites loaded until this routine ends. Otherwise, they would be released
    // when the film starts, and loaded again after it.
    const auto standardAtlas = engine::Content::Load<engine::Atlas>(engine::Atlas::StandardName);
    co_await PlayIntroVideo();

    YxSoundMgr::Get()->PlayTitleBgm();
    screens->SetBackgroundColor({1, 1, 1, 1});
    co_await ScreenFader::Get()->FadeOut();
    co_await UpdatePackages();
    InitializeResourcesAfterBundleLoad();

    const engine::Handle<YxNetwork::YxNetworkLoadData> web = YxGlobals::login->m_LoadData;
    web->RequestGetFrontServer(false);
    screens->HideLoadingUI();
    while (!web->m_IsSuccessGetFrontInfo)
        co_await Seconds(0.2f);
    co_await ProcessLogin();

    // Wait for a running scene change to end. If it unloads this scene, this routine ends, too.
    while (YxSceneMgr::IsChangingScene())
        co_await NextFrame();
    YxSceneMgr::Get()->ChangeScene(SceneType::Lobby);
}

// --- intro video ---

Routine TitleScene::PlayIntroVideo()
{
    if (!IsFirstStartup())
        co_return;
    m_IsVideoComplete = false;
    videoPlayer2->Play({this, &TitleScene::OnVideoPlayComplete});
    Start(&TitleScene::CheckPlayIntroVideo);
    while (!m_IsVideoComplete)
        co_await NextFrame();
    Stop(&TitleScene::CheckPlayIntroVideo);
    YxUIMgr::Get()->SetBackground(YxBackground::Title);    // the same image as the end of the video
    co_await Seconds(0.5f);
    videoPlayer2->Stop();
    co_await ScreenFader::Get()->FadeIn();
}

// Stops the video after eight seconds, in case it hangs.
Routine TitleScene::CheckPlayIntroVideo()
{
    co_await Seconds(8);
    videoPlayer2->Stop();
    m_IsVideoComplete = true;
    YxLog::Nor("CheckPlayIntroVideo video stop fadein");
    co_await ScreenFader::Get()->FadeIn();
}

// --- loading ---

void TitleScene::LoadNonBundleResources()
{
    YxLocalization::Get();
    Log::LoadLogConfig();
}

// Caches the packages shipped with the game first, so that only newer ones are downloaded.
Routine TitleScene::UpdatePackages()
{
    BundleMgr::SetBundleLoadType(BundleLoadType::StreamingAssets);
    BundleMgr::CheckIfStreamingBundleAlreadyCached();
    if (std::exchange(BundleMgr::CacheStreamingBundles, false))
        co_await ResourceMgr::LoadOrDownloadBundles();
    BundleMgr::SetBundleLoadType(BundleLoadType::DownloadOrCache);
    co_await ResourceMgr::LoadOrDownloadBundles();
}

void TitleScene::InitializeResourcesAfterBundleLoad()
{
    ReloadStaticData();
    YxUIMgr::Get()->LoadSpriteAtlasConfig();
}

// --- signing in ---

Routine TitleScene::ProcessLogin()
{
    const engine::Handle<YxUIMgr> screens = YxUIMgr::Get();
    if (!IsFirstStartup() || YxGlobals::login->m_OfflineMode)
        co_return;
    const engine::Handle<YxLoginGroup> panel =
        screens->LoadUI<YxLoginGroup>(YxLoginGroup::Layout, YxUILayer::System);
    if (panel)
        co_await panel->StartWaitSdkLogin();
    screens->DestroyUI(panel.Get());

    // The loading screen is only shown now, because its empty progress bar would cover the request
    // to tap.
    screens->ShowLoadingUI(LoadingScreen::LoadingType::ProgressBar);
    m_LoginState = LoginState::InProgress;
    YxGlobals::login->m_LoadData->StartLogin();
    Start(&TitleScene::SetLoginMessage);
    while (m_LoginState == LoginState::InProgress)
        co_await NextFrame();
    screens->HideLoadingUI();
}

Routine TitleScene::SetLoginMessage()
{
    while (m_LoginState == LoginState::InProgress)
        co_await Seconds(0.5f);
    YxUIMgr::Get()->UpdateLoadingProgress(1);
}
}    // namespace game
