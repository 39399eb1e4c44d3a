/*
 * Plays a video by working out from the elapsed time how many frames are due, and putting them
 * into a texture that Draw adds to the camera's image. Play only notes the wish and starts the
 * preparation: Open fetches the bytes, Decode creates the stream, and Frame polls it until
 * FinishPreparing gets its size and sound. From then on Frame calls Advance. Both can reach End,
 * which rewinds and, for a loop, opens a new stream on the same bytes.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/render/DrawList.h"
#include "engine/storage/Files.h"
#include "engine/video/VideoStream.h"
#include "engine/web/Http.h"

namespace engine
{
DESCRIBE(VideoSettings, fit, isLoop, playsWhenCreated, plane, alpha, waitsForFirstFrame)
DESCRIBE(VideoPlayer, settings, audioSource, m_Video, m_Url, m_Camera, Play, Pause, Stop)

VideoPlayer::VideoPlayer() = default;
// Defined here because unique_ptr needs the complete HttpClient and VideoStream to delete them,
// and the header only declares them.
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::OnStart()
{
    // Registers Draw with a camera that is already in m_Camera. SetCamera removes the callback
    // before adding it, so this doesn't register it twice.
    SetCamera(m_Camera.Get());
    if (settings.playsWhenCreated)
        Play();
}

// --- what, and where ---

void VideoPlayer::SetVideo(std::shared_ptr<Video> video)
{
    // While a URL is in use m_Video is null, so setting a null video must still get past this
    // check to clear the URL.
    if (video == m_Video && m_Url.empty())
        return;
    Stop();
    m_Video = std::move(video);
    m_Url.clear();
}

void VideoPlayer::SetUrl(std::string url)
{
    if (url == m_Url)
        return;
    Stop();
    m_Url = std::move(url);
    m_Video = nullptr;
}

void VideoPlayer::SetCamera(Camera* camera)
{
    if (m_Camera)
        m_Camera->BeforeDrawing.Remove({this, &VideoPlayer::Draw});
    m_Camera = camera;
    if (camera)
        camera->BeforeDrawing.Add({this, &VideoPlayer::Draw});
}

// --- control ---

void VideoPlayer::Prepare()
{
    // The flag is set even if a stream exists already. Frame then runs FinishPreparing again,
    // which calls Prepared once more without reopening anything.
    if (!std::exchange(m_IsPreparing, true) && !m_Stream)
        Open();
}

void VideoPlayer::Play()
{
    m_WantsToPlay = true;
    if (!m_Stream)
        Prepare();
}

void VideoPlayer::Pause()
{
    m_WantsToPlay = false;
    // Before the sound track has started, the source may be playing a sound of its own, which is
    // left alone.
    if (m_IsAudible && audioSource)
        audioSource->Pause();
}

void VideoPlayer::Stop()
{
    Rewind();
    // Destroying the client drops its callback, so a cancelled download can't call Decode later.
    m_Download.reset();
    m_Texture.reset();
    m_IsPreparing = m_WantsToPlay = false;
}

// Ends this pass through the video but keeps the texture, so the last frame stays visible. Stop
// removes the texture as well.
void VideoPlayer::Rewind()
{
    // If other code has set another sound on the source, that sound continues.
    if (std::exchange(m_IsAudible, false) && audioSource)
    {
        if (audioSource->GetSound() == m_Sound)
            audioSource->Stop();
        audioSource->SetLoop(m_WasLoop);
    }
    m_Stream.reset();
    m_Time = 0;
    m_ShownFrameCount = 0;
}

// --- preparing ---

void VideoPlayer::Open()
{
    constexpr std::string_view FileScheme = "file://";
    constexpr size_t MaxVideoBytes = 256 << 20;
    if (m_Url.starts_with("http://") || m_Url.starts_with("https://"))
    {
        // A failed download is decoded as an empty video. It takes the same way as a damaged file
        // and so reaches End, which calls Ended.
        m_Download = std::make_unique<HttpClient>();
        m_Download->Send(
            {.url = m_Url, .maxBytes = MaxVideoBytes}, [this](const HttpResponse& response)
            { Decode(std::make_shared<Video>(response.IsSuccess() ? response.body : ""), m_Url); });
    }
    else if (!m_Url.empty())
    {
        const std::string path =
            m_Url.substr(m_Url.starts_with(FileScheme) ? FileScheme.size() : 0);
        Decode(std::make_shared<Video>(ReadFile(path).value_or("")), m_Url);
    }
    else if (m_Video)
        Decode(m_Video, m_Video->Name());
    else
        Decode(std::make_shared<Video>(""), Object().Name());
}

void VideoPlayer::Decode(std::shared_ptr<Video> video, std::string name)
{
    video->SetName(std::move(name));
    m_OpenedVideo = std::move(video);
    m_Stream = std::make_unique<VideoStream>(m_OpenedVideo);
}

void VideoPlayer::FinishPreparing()
{
    const std::optional<VideoStream::Info> info = m_Stream->GetInfo();
    if (!info)
    {
        // The stream has ended without a single frame, so there will never be any info.
        if (m_Stream->GetEnd() != VideoStream::End::NotYet)
            End();
        return;
    }
    m_IsPreparing = false;
    m_FrameRate = info->frameRate;
    // Rewind compares m_Sound with the source's sound, so it must not change while that sound is
    // in use.
    if (!m_IsAudible)
        m_Sound = info->sound;
    if (!m_Texture || m_Texture->Width() != info->width || m_Texture->Height() != info->height)
    {
        m_Texture =
            std::make_shared<Texture>(info->width, info->height,
                                      std::vector<uint8_t>(size_t(info->width * info->height) * 4));
        m_Texture->SetRepeats(false);
        m_Texture->SetMipmaps(false);
    }
    Prepared(*this);
}

// --- playing ---

void VideoPlayer::Frame(float seconds)
{
    // When waiting for the first frame, the time stays 0 until Advance has shown it. Otherwise the
    // time already runs during preparation, and Advance skips what was missed.
    const bool hasBegun = m_ShownFrameCount > 0;
    if (m_WantsToPlay && (hasBegun || !settings.waitsForFirstFrame))
        m_Time += World::Get().Time().UnscaledFrameTime();
    if (m_IsPreparing && m_Stream)
        FinishPreparing();
    // Checked again because End, or a handler of Prepared, may have removed the stream just now.
    if (IsPlaying() && m_Stream && !m_IsPreparing)
        Advance();
}

// Skips frames that are late, as the sound doesn't wait.
void VideoPlayer::Advance()
{
    // Runs once per pass. The source's own loop is turned off because End restarts picture and
    // sound together, and SetTime skips the part of the sound that is already over.
    if (audioSource && m_Sound && !std::exchange(m_IsAudible, true))
    {
        m_WasLoop = audioSource->IsLoop();
        audioSource->SetLoop(false);
        audioSource->SetSound(m_Sound);
        audioSource->Play();
        audioSource->SetTime(m_Time);
    }
    if (m_IsAudible && audioSource)
        audioSource->Resume();
    // Frame 0 is due at time 0. At 0.5 s and 30 frames per second the loop runs until 16 frames
    // have been taken, and only the last one remains in the texture.
    while (float(m_ShownFrameCount) <= m_Time * m_FrameRate)
    {
        std::vector<uint8_t> frame = m_Stream->TakeFrame();
        // Empty means either that decoding is behind, and a later call catches up, or that the
        // video is over.
        if (frame.empty())
        {
            if (m_Stream->GetEnd() != VideoStream::End::NotYet)
                End();
            return;
        }
        m_Texture->SetPixels(std::move(frame));
        ++m_ShownFrameCount;
    }
}

void VideoPlayer::End()
{
    const bool isWhole = m_Stream->GetEnd() == VideoStream::End::Whole;
    if (!isWhole && m_ShownFrameCount == 0)
        Warn(m_OpenedVideo->Name() + ": not a readable video, the game continues without it");
    else if (!isWhole)
        Warn(m_OpenedVideo->Name() + ": the video is damaged or incomplete, it ends here");
    // A damaged or empty video isn't repeated, as it would fail again and again.
    m_WantsToPlay = settings.isLoop && isWhole && m_ShownFrameCount > 0;
    m_IsPreparing = false;
    Rewind();
    if (m_WantsToPlay)
        Decode(m_OpenedVideo, m_OpenedVideo->Name());
    // Called last, so that a handler can call Play or set another video without End changing the
    // state afterwards.
    Ended(*this);
}

void VideoPlayer::Draw(DrawList& list)
{
    // The texture exists from FinishPreparing on, before it has received a frame, so its existence
    // alone isn't enough.
    const bool hasPicture = m_Texture && m_Texture->Version() > 1;
    if (!hasPicture)
        return;
    const bool isNear = settings.plane == VideoPlane::Near;
    const auto material =
        std::make_shared<Material>(settings.alpha < 1 ? "Unlit/Transparent" : "Unlit");
    material->SetTexture("_MainTex", m_Texture);
    material->SetKeyword("_NO_HAZE", true);
    material->SetQueue(isNear ? std::numeric_limits<int>::max() : Material::TransparentQueue);

    // The video's aspect ratio relative to the camera's.
    const float relativeAspect =
        float(m_Texture->Width()) / float(m_Texture->Height()) / m_Camera->Aspect();
    // For a 16:9 video on a 4:3 camera relativeAspect is 1.33. Inside gives the size (1, 0.75)
    // with bars above and below, Outside gives (1.33, 1) and cuts off the sides.
    glm::vec2 size(1);
    if (settings.fit != VideoFit::Stretch)
        size = (relativeAspect > 1) == (settings.fit == VideoFit::Outside)
                   ? glm::vec2(relativeAspect, 1)
                   : glm::vec2(1, 1 / relativeAspect);
    list.AddPane(material, isNear ? DrawList::Pane::Near : DrawList::Pane::Far,
                 RectAround(glm::vec2(0.5f), size), {1, 1, 1, settings.alpha});
}
}    // namespace engine
