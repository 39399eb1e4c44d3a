// Plays clips on its object and the nodes below it.
//
// To keep a clip going, call CrossFade each frame: that is cheap and doesn't restart a playing
// clip. To restart a clip each time, for example at each hit, call CrossFadeFromStart.
#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/Pose.h"

namespace engine
{
enum class FadeOut
{
    SameLayer,    // clips on other layers continue
    AllLayers
};

class ClipPlayer : public AnimationPlayer
{
    COMPONENT(ClipPlayer, AnimationPlayer)

public:
    static constexpr float StandardFade = 0.3f;    // seconds

    // Unknown clip names are ignored, and logged once.
    void Play();    // plays the default clip
    void Play(std::string_view clip);
    void CrossFade(std::string_view clip, float seconds = StandardFade,
                   FadeOut others = FadeOut::SameLayer);
    void CrossFadeFromStart(std::string_view clip, float seconds = StandardFade);

    // Once nothing is playing, the nodes stay in their last pose.
    void Stop();
    void Stop(std::string_view clip);

    bool IsPlaying() const;
    bool IsPlaying(std::string_view clip) const;

    bool Has(std::string_view clip) const { return Find(clip) != nullptr; }
    float Length(std::string_view clip) const;    // seconds at speed 1; 0 if there is no such clip
    int ClipCount() const { return static_cast<int>(States().size()); }
    // The name of the clip at this index, in stored order. Empty if there is none.
    const std::string& ClipName(int index) const;
    const std::string& DefaultClip() const { return m_Default; }
    void SetDefaultClip(std::string clip) { m_Default = std::move(clip); }

    // Settings of a clip on this player. They last until they are changed, and also apply while the
    // clip is playing. Speed 0 freezes the clip; a clip that starts with a negative speed plays
    // backward from its end.
    float Speed(std::string_view clip) const;
    void SetSpeed(std::string_view clip, float speed);
    int Layer(std::string_view clip) const;
    void SetLayer(std::string_view clip, int layer);
    bool IsLoop(std::string_view clip) const;
    void SetLoop(std::string_view clip, bool isLoop);

    // Seconds into the latest playback of the clip, even after it has stopped.
    float Time(std::string_view clip) const;
    void SetTime(std::string_view clip, float seconds);

    // Adds clips to those of the template. If a name occurs twice, the first clip wins.
    void AddClips(std::shared_ptr<ClipSet> clips);
    void SetPlaysAutomatically(bool plays) { m_PlaysAutomatically = plays; }
    // While set, clips of an off-screen object continue but don't move its nodes. Saves time for
    // the many decorations along the track.
    void SetOnlyWhileSeen(bool only) { m_OnlyWhileSeen = only; }

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnCopied(const Component& source) override;
    void Advance(float seconds) override;

private:
    // A clip, and how to play it.
    struct State
    {
        const Clip* clip;
        float speed;
        int layer;
        bool isLoop;
        float time = 0;    // seconds into the clip's latest playback
        Pose::Channels channels;
    };

    // One playback of a clip. Several playbacks of the same clip may fade into one another.
    struct Run
    {
        int state;    // index in m_States, or HeldPose: a pose left by earlier clips
        int layer;
        float time = 0;
        float weight = 0;
        float fade = 0;    // change of weight per second; negative while fading out
        // The frame in which this playback started. `time` only advances from the next frame on.
        int64_t firstFrame = 0;
        // The clip has ended. This playback is removed in the next frame or, if it is fading out,
        // once it has faded.
        bool hasEnded = false;
        bool hasSentEvents = false;

        bool IsPlaying() const;
        void FadeTo(float target, float seconds, bool continuesFade);
    };
    static constexpr int HeldPose = -1;

    std::vector<State>& States() const;
    State* Find(std::string_view clip) const;
    State* FindOrWarn(std::string_view clip) const;
    int IndexOf(const State& state) const { return static_cast<int>(&state - m_States.data()); }

    Run* NewestRun(const State& state);
    Run& Begin(State& state);
    void HoldPose(int layer);
    void FadeOutOthers(const Run& kept, float seconds, FadeOut others, bool continuesFade);
    void Move(Run& run, float seconds);
    bool IsSeen() const;
    void ApplyPose();

    std::vector<std::shared_ptr<ClipSet>> m_Clips;
    std::string m_Default;
    bool m_PlaysAutomatically = true;    // plays the default clip each time the player is enabled
    bool m_OnlyWhileSeen = false;

    mutable std::vector<State> m_States;    // one for each clip in the first m_ReadSetCount sets
    mutable size_t m_ReadSetCount = 0;
    std::vector<Run> m_Runs;    // oldest first within each layer
    Pose m_Pose;
};
}    // namespace engine
