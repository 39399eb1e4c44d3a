/*
 * Plays the title's and the lobby's music on one looping source. Scene events only switch this
 * source on or off, while PlayTitleBgm and menu changes choose the track and start it through
 * Play. A menu change starts a routine that looks up the screen's track in lobbySoundConfig one
 * frame later.
 */
#include "game/sound/YxSoundMgr.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/GameConstants.h"
#include "game/ui/YxUIMgr.h"

using namespace engine;

namespace game
{
DESCRIBE(YxSoundMgr, audioSource, audioListener, PlayBgmWithDelay)

// --- life ---

void YxSoundMgr::OnCreate()
{
    if (!audioSource)
        audioSource = Object().Add<AudioSource>();
    audioSource->SetLoop(true);
    audioSource->SetVolume(YxGameGlobals::m_SoundVolmn_BGM);
    s_Instance = this;

    lobbySoundConfig = Content::Find<LobbySoundConfig>(GameConstants::Sound::LobbySoundConfig);
    if (!lobbySoundConfig)
    {
        LogError("LobbySoundConfig 파일에 문제가 있습니다.\n개발자에게 문의해주세요.");
        // Without the config m_TitleBgm stays null, so PlayTitleBgm does nothing and
        // PlayBgmWithDelay ends after its one frame.
        return;
    }
    lobbySoundConfig->Initialize();
    if (const std::string& title = lobbySoundConfig->titleBgm.bgmName; !title.empty())
        m_TitleBgm = ResourceLoader::Load<Sound>(GameConstants::Sound::TitleBgmFolder + title);
}

void YxSoundMgr::OnStart()
{
    UIServices::scenes.PreUnloadListeners.Add({this, &YxSoundMgr::OnScenePreUnload});
    UIServices::scenes.LoadedListeners.Add({this, &YxSoundMgr::OnSceneLoaded});
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->BgmChangeListeners.Add({this, &YxSoundMgr::OnMenuChanged});
}

void YxSoundMgr::OnDestroy()
{
    // These must be the same pairs that OnStart added, or the lists would go on calling a
    // destroyed object.
    UIServices::scenes.PreUnloadListeners.Remove({this, &YxSoundMgr::OnScenePreUnload});
    UIServices::scenes.LoadedListeners.Remove({this, &YxSoundMgr::OnSceneLoaded});
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->BgmChangeListeners.Remove({this, &YxSoundMgr::OnMenuChanged});
}

// --- on and off ---

void YxSoundMgr::PlayTitleBgm()
{
    if (m_TitleBgm)
        Play(m_TitleBgm);
}

void YxSoundMgr::Play(std::shared_ptr<Sound> music)
{
    // An earlier StopBgm may have left the source disabled.
    EnableBgm();
    audioSource->SetSound(std::move(music));
    audioSource->Play();
}

void YxSoundMgr::EnableBgm()
{
    SetAudible(true);
}

void YxSoundMgr::StopBgm()
{
    SetAudible(false);
}

// Disabling the source also stops it.
void YxSoundMgr::SetAudible(bool isAudible)
{
    audioSource->SetEnabled(isAudible);
    if (audioListener)
        audioListener->SetEnabled(isAudible);
}

// --- scenes and screens ---

void YxSoundMgr::OnScenePreUnload(SceneType leaving, SceneType entering)
{
    // Going from the title to the lobby matches no case here, so the title music continues until a
    // screen chooses another track.
    if (leaving == SceneType::Lobby || entering == SceneType::Tutorial_speed ||
        entering == SceneType::Tutorial_item)
        StopBgm();
}

void YxSoundMgr::OnSceneLoaded(SceneType loaded, SceneType previous)
{
    if (loaded == SceneType::Title || loaded == SceneType::Lobby)
        EnableBgm();
}

void YxSoundMgr::OnMenuChanged(ManagedUI* view)
{
    // The routine gets the ID instead of the pointer, so the view needn't exist one frame later.
    if (view && UIServices::scenes.CurSceneType == SceneType::Lobby && Object().IsActiveInTree())
        Start(&YxSoundMgr::PlayBgmWithDelay, view->ID());
}

Routine YxSoundMgr::PlayBgmWithDelay(ManagedUI::ViewID view)
{
    co_await NextFrame();
    if (!lobbySoundConfig)
        co_return;
    std::string name = lobbySoundConfig->GetViewBgm(view);
    // A screen without its own track gets LobbyUI's. For None the name can stay empty, which
    // leaves the current music alone.
    if (name.empty() && view != ManagedUI::ViewID::None)
        name = lobbySoundConfig->GetViewBgm(ManagedUI::ViewID::LobbyUI);
    // Moving between screens that share a track doesn't restart it. The sound's name is read only
    // if the source is playing.
    const bool isPlaying = audioSource->IsPlaying() && audioSource->GetSound()->Name() == name;
    if (!name.empty() && !isPlaying)
        Play(ResourceLoader::Load<Sound>(name));
}
}    // namespace game
