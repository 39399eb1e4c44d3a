// Plays films over the UI. The `onEnd` handler receives the engine's VideoPlayer, which shows the
// last frame until it is stopped.
#pragma once

#include "engine/video/VideoPlayer.h"

namespace game
{
// A VideoPlayer keeps its handlers, and calls them for every later film, too.
using VideoHandler = engine::Callback<engine::VideoPlayer&>;

// Plays the intro in full screen, with its sound through the menu music's audio source.
class YxVideoPlayer2 : public engine::Component
{
    COMPONENT(YxVideoPlayer2, engine::Component)

public:
    void Play(VideoHandler onEnd);
    void Prepare(VideoHandler onPrepared);
    void Pause();
    void Stop();    // safe to call at any time

protected:
    void OnCreate() override;

private:
    void OnPrepareComplete(engine::VideoPlayer& player) { player.Play(); }

    std::shared_ptr<engine::Video> defaultVideoClip;
    engine::Handle<engine::VideoPlayer> m_VideoPlayer;
};

// Plays any film: the assigned clip, one from the content by name, or one from a URL.
class YxVideoPlayer : public engine::Component
{
    COMPONENT(YxVideoPlayer, engine::Component)

public:
    using Settings = engine::VideoSettings;

    bool IsPrepareCompleted() const { return m_VideoPlayer->IsPrepared(); }

    // Plays the assigned clip if `url` is empty. If there is a clip and a URL, neither is loaded:
    // the VideoPlayer replays its previous video.
    void Play(const std::string& url, const Settings& settings, VideoHandler onEnd);
    void PlayURL(const std::string& url, const Settings& settings, VideoHandler onEnd);
    // Plays the video that the VideoPlayer already has.
    void Play(const Settings& settings, VideoHandler onEnd);
    // Both functions assign a clip and play it. If a clip is already assigned, that clip is played
    // instead.
    void PlayName(const std::string& name, const Settings& settings, VideoHandler onEnd);
    void PlayClip(std::shared_ptr<engine::Video> clip, const Settings& settings,
                  VideoHandler onEnd);
    // Plays the assigned clip once, without cropping it.
    void AddLoopPointReachedEvent(VideoHandler onEnd);
    engine::Routine Wait();    // starts the video after two seconds

    // Both functions do nothing unless a video is playing.
    void Pause();
    void Stop();

protected:
    void OnCreate() override;

private:
    void OnPrepareComplete(engine::VideoPlayer& player) { player.Play(); }

    std::shared_ptr<engine::Video> m_VideoClip;
    std::string DefaultPath = "Assets/Resources/Movie/";
    engine::Handle<engine::VideoPlayer> m_VideoPlayer;
    engine::Handle<engine::AudioSource> m_AudioSource;
};
}    // namespace game
