// Shows a film in a camera's picture, in real time.
//
// A film that is missing, damaged or cut short gets one line in the log and ends where it can't go
// on, as if that were its end: whoever waits for that isn't kept waiting.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/render/Camera.h"
#include "engine/video/Video.h"

namespace engine
{
class HttpClient;
class VideoStream;

// Inside shows the whole film, Outside fills the whole picture.
DESCRIBED_ENUM(VideoFit, Inside, Outside, Stretch)
// Over all that the camera draws, or behind it.
DESCRIBED_ENUM(VideoPlane, Near, Far)

struct VideoSettings
{
    RECORD(VideoSettings)
    VideoFit fit = VideoFit::Inside;
    bool isLoop = false;
    bool playsWhenCreated = false;
    VideoPlane plane = VideoPlane::Near;
    float alpha = 1;
    bool waitsForFirstFrame = true;    // off, the time that preparing takes is skipped in the film
};

class VideoPlayer : public Component
{
    COMPONENT(VideoPlayer, Component)

public:
    VideoPlayer();
    ~VideoPlayer() override;

    VideoSettings settings;
    Handle<AudioSource> audioSource;    // plays the sound track in place of its own; none: silent
    CallbackList<VideoPlayer&> Prepared;
    CallbackList<VideoPlayer&> Ended;    // also each round of a loop; the last picture stays

    // One or the other; a new one stops the player. A URL is a file's path, or fetched by HTTP.
    const std::shared_ptr<Video>& GetVideo() const { return m_Video; }
    void SetVideo(std::shared_ptr<Video> video);
    void SetUrl(std::string url);
    void SetCamera(Camera* camera);

    void Prepare();    // Prepared is called in a later frame, also if it was prepared already
    void Play();       // prepares, if need be; goes on after a pause, and begins anew after the end
    void Pause();
    void Stop();    // at any time: the picture goes, and it is no longer prepared

    bool IsPrepared() const { return m_Texture != nullptr; }
    bool IsPlaying() const { return m_WantsToPlay && IsPrepared(); }
    float FrameRate() const { return m_FrameRate; }    // 0 until it is prepared
    int PicturesShown() const { return m_PicturesShown; }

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
    std::shared_ptr<Video> m_Opened;
    std::unique_ptr<VideoStream> m_Stream;    // none before it is opened, and after the end
    std::shared_ptr<Texture> m_Texture;
    std::shared_ptr<Sound> m_Sound;
    float m_FrameRate = 0;
    float m_Time = 0;    // seconds of the film
    int m_PicturesShown = 0;
    bool m_IsPreparing = false;
    bool m_WantsToPlay = false;
    bool m_IsHeard = false;    // the audio source has the sound track
    bool m_WasLoop = false;    // so the audio source was before
};
}    // namespace engine
