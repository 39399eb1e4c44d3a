/*
 * Runs a scene change as a chain of routines. ChangeScene records the old and new type and starts
 * StartChangeScene, which covers the screen, awaits UnloadScene and LoadScene in turn and finishes
 * in EndChange. The steps share the two scene types, m_CurrentScene and m_IsSceneLoaded, so their
 * order matters. A track that can't be loaded is replaced by the lobby, and a change requested
 * meanwhile through ChangeSceneWhenFree starts at the end.
 */
#include "game/flow/YxSceneMgr.h"

#include "engine/base/System.h"
#include "engine/content/Content.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/core/YxEventManager.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/overlays/ScreenFader.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
using engine::NextFrame;
using engine::Routine;
using engine::World;

DESCRIBE(YxSceneMgr, startScene, m_TrackRoot, StartChangeScene, UnloadScene, LoadScene)

namespace
{
constexpr float FadeSeconds = ScreenFader::DEFAULT_FADE_DURATION;

// None selects no scene of its own and Global stays loaded, so neither is loaded or unloaded here.
// A change that leaves None therefore skips the unloading.
bool IsChangeable(SceneType type)
{
    return type != SceneType::None && type != SceneType::Global;
}

// Relies on the order of SceneType: a type declared after Lobby counts as a track and gets the
// track root and the fallback to the lobby.
bool IsTrack(SceneType type)
{
    return type > SceneType::Lobby;
}

Routine CoverScreen(float seconds)
{
    return ScreenFader::Get() ? ScreenFader::Get()->FadeIn(seconds, 0) : Routine();
}

Routine UncoverScreen()
{
    return ScreenFader::Get() ? ScreenFader::Get()->FadeOut(FadeSeconds, 0) : Routine();
}

void ShowCommonError()
{
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_CommonError";
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->ShowSystemPopup<BasicPopupUI>(std::move(info));
}
}    // namespace

void YxSceneMgr::OnCreate()
{
    s_Instance = this;
    Initialize();
    World::Get().SceneLoaded.Add({this, &YxSceneMgr::OnSceneLoaded});
    ScenePreUnloadListeners.Add({this, &YxSceneMgr::OnScenePreUnload});
}

void YxSceneMgr::OnDestroy()
{
    World::Get().SceneLoaded.Remove({this, &YxSceneMgr::OnSceneLoaded});
    ScenePreUnloadListeners.Remove({this, &YxSceneMgr::OnScenePreUnload});
}

void YxSceneMgr::Initialize()
{
    m_PrevSceneType = UIServices::scenes.CurSceneType = SceneType::None;
}

std::string YxSceneMgr::GetSceneName(SceneType type) const
{
    switch (type)
    {
    case SceneType::Tutorial_speed:
        return "J_05";
    case SceneType::Tutorial_item:
        return "J_02";
    case SceneType::Ingame:
        return m_IngameSceneName;
    default:
        return engine::EnumName(type);
    }
}

bool YxSceneMgr::HandleBackButton()
{
    if (CurSceneType() == SceneType::Title || CurSceneType() == SceneType::Ingame)
        return true;
    return m_CurrentScene && m_CurrentScene->HandleBackButton();
}

// --- changing scenes ---

void YxSceneMgr::ChangeScene(SceneType type, bool showLoadingScreen, bool force)
{
    if (m_IsChangingScene && !force)
        return;
    // The types must be set before the routine starts, because it reads the scene to leave from
    // m_PrevSceneType and the scene to enter from CurSceneType().
    SetSceneType(type == SceneType::None ? startScene : type);
    m_IsChangingScene = true;
    Stop(&YxSceneMgr::StartChangeScene);
    Start(&YxSceneMgr::StartChangeScene, showLoadingScreen);
}

void YxSceneMgr::ChangeSceneWhenFree(SceneType type)
{
    // Only one request is kept, so a later one during the same change replaces it.
    if (m_IsChangingScene)
        m_NextSceneType = type;
    else
        ChangeScene(type);
}

void YxSceneMgr::SetSceneType(SceneType type)
{
    // Going from Title to Lobby makes Lobby the current type, and the exchange returns Title as
    // the previous one.
    m_PrevSceneType = std::exchange(UIServices::scenes.CurSceneType, type);
}

// UnloadScene and LoadScene run as separate routines, because a forced change stops this one, but
// must not interrupt them.
Routine YxSceneMgr::StartChangeScene(bool showLoadingScreen)
{
    NoticeMessageUI::Hide();
    co_await CoverScreen(m_PrevSceneType == SceneType::None ? 0 : FadeSeconds);
    // With the loading screen, the cover is lifted while the scenes are swapped. Without it, the
    // screen stays covered until the new scene is ready.
    if (showLoadingScreen && YxUIMgr::Get())
    {
        YxUIMgr::Get()->ShowLoadingUI(LoadingScreen::LoadingType::Scene);
        co_await UncoverScreen();
    }

    engine::RoutineHandle step = Start(&YxSceneMgr::UnloadScene, m_PrevSceneType);
    co_await step;
    step = Start(&YxSceneMgr::LoadScene, CurSceneType());
    co_await step;
    // Computed before the fallback, which changes both the current type and m_IsSceneLoaded. The
    // popup at the end still needs this answer.
    const bool isTrackMissing = IsTrack(CurSceneType()) && !m_IsSceneLoaded;
    if (isTrackMissing)
    {
        MissingTrackListeners();
        SetSceneType(SceneType::Lobby);
        step = Start(&YxSceneMgr::LoadScene, SceneType::Lobby);
        co_await step;
    }

    if (showLoadingScreen)
        co_await CoverScreen(FadeSeconds);
    if (YxUIMgr::Get())
        YxUIMgr::Get()->HideLoadingUI();
    co_await UncoverScreen();
    if (isTrackMissing)
        ShowCommonError();
    EndChange();
}

void YxSceneMgr::EndChange()
{
    if (m_CurrentScene)
        m_CurrentScene->OnChangeSceneComplete();
    // The flag is still set here, so a listener's ChangeScene without force is ignored, while
    // ChangeSceneWhenFree is kept for the end of this method.
    ChangeSceneCompleteListeners();
    engine::Content::ReleaseUnused();
    // Cleared before the waiting change starts, or ChangeScene would ignore it. StopAllRoutines
    // must also come first, because it would stop the new StartChangeScene.
    m_IsChangingScene = false;
    StopAllRoutines();
    if (m_NextSceneType)
        ChangeScene(*std::exchange(m_NextSceneType, std::nullopt));
}

Routine YxSceneMgr::UnloadScene(SceneType type)
{
    if (!IsChangeable(type))
        co_return;
    // GetSceneName may already return the next track, so get the old track's name from its scene.
    const bool isLeavingTrack = type == SceneType::Ingame && m_CurrentScene;
    const std::string name =
        isLeavingTrack ? m_CurrentScene->Object().GetScene()->Name() : GetSceneName(type);
    if (!World::Get().FindScene(name))
    {
        engine::LogError(name + " is null or not loaded");
        co_return;
    }

    ScenePreUnloadListeners(type, CurSceneType());
    if (m_CurrentScene)
        m_CurrentScene->PreUnload();
    while (m_CurrentScene && m_CurrentScene->IsUnloading())
        co_await NextFrame();
    const std::shared_ptr<engine::SceneOperation> unloading = World::Get().UnloadScene(name);
    while (unloading && !unloading->isDone)
        co_await NextFrame();

    // Cleared before the listeners run, so that CurrentScene() already returns null for them.
    m_CurrentScene = nullptr;
    SceneUnloadedListeners(type, CurSceneType());
    co_await NextFrame();    // until everything closed by the listeners is destroyed
    engine::Content::ReleaseUnused();
    co_await NextFrame();    // until the released assets' copies on the GPU are freed
    engine::ReturnFreedMemory();
}

Routine YxSceneMgr::LoadScene(SceneType type)
{
    if (!IsChangeable(type))
        co_return;
    const std::string name = GetSceneName(type);
    // Stays false if loading is refused below, which is how StartChangeScene recognises a missing
    // track.
    m_IsSceneLoaded = false;
    ScenePreloadListeners(type, m_PrevSceneType);
    if (BundleMgr::IsBundleSceneAsset(name))
        co_await BundleMgr::LoadSceneBundleAsync(name);

    // A track's name can come from the server. It must not load a scene like "Global" a second
    // time.
    const bool isReservedName = IsTrack(type) && engine::ParseEnum<SceneType>(name).has_value();
    const std::shared_ptr<engine::SceneOperation> loading =
        isReservedName ? nullptr : World::Get().LoadScene(name);
    // A track named "Lobby", for example, parses as a SceneType, so nothing is loaded and the
    // routine ends here without calling SceneLoadedListeners.
    if (!loading)
    {
        engine::LogError("can't change to the scene \"" + name + "\", it doesn't exist");
        co_return;
    }
    // Waits for the new scene to call HandleSceneLoadComplete, not for the operation's isDone, so
    // a scene must report itself even after its file has loaded.
    while (!m_IsSceneLoaded)
    {
        co_await NextFrame();
        if (YxUIMgr* const screens = YxUIMgr::Get())
            screens->UpdateLoadingProgress(loading->progress);
    }
    SceneLoadedListeners(type, m_PrevSceneType);
}

// Creates the race as soon as a track has loaded, because the track's components need it when they
// start.
void YxSceneMgr::OnSceneLoaded(engine::Scene& scene)
{
    // The name is compared because this is called for other scenes too, and they must not create a
    // race.
    if (IsTrack(CurSceneType()) && scene.Name() == GetSceneName(CurSceneType()))
        engine::Instantiate(m_TrackRoot);
}

void YxSceneMgr::OnScenePreUnload(SceneType, SceneType)
{
    YxEventManager::Init().RemoveAllEventListeners();
}
}    // namespace game
