// Films over the picture of the interface. When one has ended its last picture stays, until
// whoever asked for it stops the engine's player, which the handler of the end gets.
#pragma once

#include "engine/video/VideoPlayer.h"

namespace game
{
// Handlers add up: each one given to a player is called at every end from then on.
using VideoHandler = engine::Callback<engine::VideoPlayer&>;

// The intro, which fills the screen and sounds through the source of the menu music.
class YxVideoPlayer2 : public engine::Component
{
    COMPONENT(YxVideoPlayer2, engine::Component)

public:
    void Play(VideoHandler onEnd);
    void Prepare(VideoHandler onPrepared);
    void Pause();
    void Stop();    // at any time, and as often as you like

protected:
    void OnCreate() override;

private:
    void OnPrepareComplete(engine::VideoPlayer& player) { player.Play(); }

    std::shared_ptr<engine::Video> defaultVideoClip;
    engine::Handle<engine::VideoPlayer> m_VideoPlayer;
};

// Any film: the one that it was given, one of the content by name, or one from a URL.
class YxVideoPlayer : public engine::Component
{
    COMPONENT(YxVideoPlayer, engine::Component)

public:
    using Settings = engine::VideoSettings;

    bool IsPrepareCompleted() const { return m_VideoPlayer->IsPrepared(); }

    // With an empty URL the assigned clip. With both, what the player had before.
    void Play(const std::string& url, const Settings& settings, VideoHandler onEnd);
    void PlayURL(const std::string& url, const Settings& settings, VideoHandler onEnd);
    void Play(const Settings& settings, VideoHandler onEnd);
    // These assign the clip, unless there is one already.
    void PlayName(const std::string& name, const Settings& settings, VideoHandler onEnd);
    void PlayClip(std::shared_ptr<engine::Video> clip, const Settings& settings,
                  VideoHandler onEnd);
    // Plays the assigned clip once and whole.
    void AddLoopPointReachedEvent(VideoHandler onEnd);
    engine::Routine Wait();    // plays after two seconds

    // Only while it plays.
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
