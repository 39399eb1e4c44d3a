/*
 * Plays films through an engine VideoPlayer on the same object, in two ways. YxVideoPlayer2 has
 * one default clip, uses the sound manager's audio source, and prepares the clip when Play finds
 * it unprepared. YxVideoPlayer accepts a clip, a name or a URL; those calls lead to the Play that
 * takes only settings, which registers the listeners and prepares the film. In both classes,
 * OnCreate supplies the player that the other methods work on.
 */
#include "game/screens/film/YxVideoPlayer.h"

#include "engine/widget/InterfaceCamera.h"
#include "game/assets/ResourceLoader.h"
#include "game/core/logs/YxLog.h"
#include "game/flow/YxCameraMgr.h"
#include "game/sound/YxSoundMgr.h"

using namespace engine;

namespace game
{
DESCRIBE(YxVideoPlayer2, defaultVideoClip, Pause, Stop)
DESCRIBE(YxVideoPlayer, m_VideoClip, DefaultPath, Wait, Pause, Stop)

namespace
{
// The UI camera, or the frontmost one if the scene was started directly. Can be null.
Camera* UICamera()
{
    // An existing manager has the last word, even if its UI camera is null.
    if (YxCameraMgr* const manager = YxCameraMgr::Get())
        return manager->GetCamera(YxCameraMgr::CameraType::UI);
    const std::vector<InterfaceCamera*> cameras = InterfaceCamera::FrontToBack();
    return cameras.empty() ? nullptr : &cameras.front()->GetCamera();
}

// Reuses a component that is already on the object, so that a second one isn't added.
template <class T> T& GetOrAdd(SceneObject& object)
{
    T* const existing = object.Get<T>();
    return existing ? *existing : object.Add<T>();
}
}    // namespace

// --- the intro ---

void YxVideoPlayer2::OnCreate()
{
    m_VideoPlayer = GetOrAdd<VideoPlayer>(Object());
    m_VideoPlayer->settings.playsWhenCreated = false;
}

void YxVideoPlayer2::Play(VideoHandler onEnd)
{
    if (!m_VideoPlayer)
        return;
    // Added before the player can start, so that the end of even a very short film is reported.
    m_VideoPlayer->Ended.Add(std::move(onEnd));
    if (m_VideoPlayer->IsPrepared())
        m_VideoPlayer->Play();
    else
        Prepare({this, &YxVideoPlayer2::OnPrepareComplete});
}

void YxVideoPlayer2::Prepare(VideoHandler onPrepared)
{
    if (!m_VideoPlayer)
        return;
    m_VideoPlayer->SetVideo(defaultVideoClip);
    m_VideoPlayer->SetCamera(UICamera());
    m_VideoPlayer->audioSource = YxSoundMgr::Get() ? YxSoundMgr::Get()->audioSource.Get() : nullptr;
    // Replaces the whole struct: fields not named here, playsWhenCreated among them, get their
    // defaults.
    m_VideoPlayer->settings = {.fit = VideoFit::Outside};
    // Registered before Prepare is called, so that its completion can't be missed.
    m_VideoPlayer->Prepared.Add(std::move(onPrepared));
    m_VideoPlayer->Prepare();
}

void YxVideoPlayer2::Pause()
{
    if (m_VideoPlayer)
        m_VideoPlayer->Pause();
}

void YxVideoPlayer2::Stop()
{
    if (m_VideoPlayer)
        m_VideoPlayer->Stop();
}

// --- any film ---

void YxVideoPlayer::OnCreate()
{
    m_VideoPlayer = GetOrAdd<VideoPlayer>(Object());
    m_AudioSource = GetOrAdd<AudioSource>(Object());
    m_VideoPlayer->settings.playsWhenCreated = false;
    m_VideoPlayer->audioSource = m_AudioSource;
    YxLog::Nor(m_VideoPlayer->FrameRate());
}

void YxVideoPlayer::Play(const std::string& url, const Settings& settings, VideoHandler onEnd)
{
    // Both early returns come before onEnd is registered, so a request refused here doesn't lead
    // to a call of it.
    if (!m_VideoClip && url.empty())
        return Warn("할당된 영상이나 URL이 없음");
    if (!UICamera())
        return LogError("영상을 걸 수 있는 카메라가 존재하지 않음");
    m_VideoPlayer->SetCamera(UICamera());
    if (url.empty())
        m_VideoPlayer->SetVideo(m_VideoClip);
    else if (!m_VideoClip)
        m_VideoPlayer->SetUrl(url);
    Play(settings, std::move(onEnd));
}

void YxVideoPlayer::PlayURL(const std::string& url, const Settings& settings, VideoHandler onEnd)
{
    Play(url, settings, std::move(onEnd));
}

void YxVideoPlayer::Play(const Settings& settings, VideoHandler onEnd)
{
    m_VideoPlayer->settings = settings;
    m_VideoPlayer->Ended.Add(std::move(onEnd));
    m_VideoPlayer->Prepared.Add({this, &YxVideoPlayer::OnPrepareComplete});
    m_VideoPlayer->Prepare();
    YxLog::Nor("영상 재생!");
}

void YxVideoPlayer::PlayName(const std::string& name, const Settings& settings, VideoHandler onEnd)
{
    // Path and name are joined as they are, so DefaultPath has to bring its own slash if it is a
    // folder.
    if (auto clip = ResourceLoader::Find<Video>(DefaultPath + name))
        PlayClip(std::move(clip), settings, std::move(onEnd));
    else
        LogError(name + " 이름을 가진 영상이 존재 하지 않음");
}

void YxVideoPlayer::PlayClip(std::shared_ptr<Video> clip, const Settings& settings,
                             VideoHandler onEnd)
{
    if (!m_VideoClip)
        m_VideoClip = std::move(clip);
    // The empty URL makes Play use m_VideoClip.
    Play("", settings, std::move(onEnd));
}

void YxVideoPlayer::AddLoopPointReachedEvent(VideoHandler onEnd)
{
    // Also prepares the assigned clip, so this is more than a registration.
    if (m_VideoClip)
        PlayClip(m_VideoClip, {.fit = VideoFit::Inside}, std::move(onEnd));
    else
        Warn("할당된 영상이 없습니다.");
}

Routine YxVideoPlayer::Wait()
{
    co_await Seconds(2);
    m_VideoPlayer->Play();
}

void YxVideoPlayer::Pause()
{
    if (m_VideoPlayer->IsPlaying())
        m_VideoPlayer->Pause();
}

// Does nothing unless the film is playing, for example while it is still being prepared.
// YxVideoPlayer2 makes no such check.
void YxVideoPlayer::Stop()
{
    if (m_VideoPlayer->IsPlaying())
        m_VideoPlayer->Stop();
}
}    // namespace game
