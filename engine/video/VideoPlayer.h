// Plays a video in real time, in front of or behind everything that a camera draws.
//
// A missing, damaged or incomplete video is logged. It ends normally as soon as it can't continue,
// so that code waiting for the end doesn't hang.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/render/Camera.h"
#include "engine/video/Video.h"

namespace engine
{
class HttpClient;
class VideoStream;

// Inside shows the whole video, Outside covers the camera's whole image.
DESCRIBED_ENUM(VideoFit, Inside, Outside, Stretch)
// Near is in front of everything that the camera draws, Far is behind it.
DESCRIBED_ENUM(VideoPlane, Near, Far)

struct VideoSettings
{
    RECORD(VideoSettings)
    VideoFit fit = VideoFit::Inside;
    bool isLoop = false;
    bool playsWhenCreated = false;
    VideoPlane plane = VideoPlane::Near;
    float alpha = 1;
    // If false, the video's time also runs while it is being prepared, so its beginning is skipped.
    bool waitsForFirstFrame = true;
};

class VideoPlayer : public Component
{
    COMPONENT(VideoPlayer, Component)

public:
    VideoPlayer();
    ~VideoPlayer() override;

    VideoSettings settings;
    // Plays the video's sound track, which replaces the source's own sound. Null: no sound.
    Handle<AudioSource> audioSource;
    CallbackList<VideoPlayer&> Prepared;
    CallbackList<VideoPlayer&> Ended;    // also after each loop; the last frame stays visible

    // Set a video or a URL, which is a file path or an HTTP address. Changing either stops
    // playback.
    const std::shared_ptr<Video>& GetVideo() const { return m_Video; }
    void SetVideo(std::shared_ptr<Video> video);
    void SetUrl(std::string url);
    void SetCamera(Camera* camera);

    // Calls Prepared later, even if the video was prepared already. If the video can't be read,
    // Ended is called instead.
    void Prepare();
    // Prepares the video first if necessary. Continues after a pause, and restarts after the end.
    void Play();
    void Pause();
    void Stop();    // also hides the video, and cancels its preparation

    bool IsPrepared() const { return m_Texture != nullptr; }
    bool IsPlaying() const { return m_WantsToPlay && IsPrepared(); }
    float FrameRate() const { return m_FrameRate; }    // 0 until a video has been prepared
    int ShownFrameCount() const { return m_ShownFrameCount; }

protected:
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDisable() override { Stop(); }
    void OnDestroy() override { SetCamera(nullptr); }

private:
    void Open();
    void Decode(std::shared_ptr<Video> video, std::string name);
    void FinishPreparing();
    void Advance();
    void End();
    void Rewind();
    void Draw(DrawList& list);

    std::shared_ptr<Video> m_Video;
    std::string m_Url;
    Handle<Camera> m_Camera;

    std::unique_ptr<HttpClient> m_Download;
    std::shared_ptr<Video> m_OpenedVideo;
    std::unique_ptr<VideoStream> m_Stream;    // null before the video is opened and after its end
    std::shared_ptr<Texture> m_Texture;
    std::shared_ptr<Sound> m_Sound;
    float m_FrameRate = 0;
    float m_Time = 0;    // position in the video, in seconds
    int m_ShownFrameCount = 0;
    bool m_IsPreparing = false;
    bool m_WantsToPlay = false;
    bool m_IsAudible = false;    // the sound track has started
    bool m_WasLoop = false;      // the audio source's loop setting before the video
};
}    // namespace engine
