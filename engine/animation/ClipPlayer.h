// Plays clips on the nodes below its object.
//
// Whoever wants a clip to go on asks for it each frame with CrossFade: that costs nothing and never
// jumps. A clip that must begin anew each time, such as a blow, is started with StartNow.
#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/Pose.h"

namespace engine
{
enum class FadeOut
{
    SameLayer,    // clips on other layers go on
    AllLayers
};

class ClipPlayer : public AnimationPlayer
{
    COMPONENT(ClipPlayer, AnimationPlayer)

public:
    static constexpr float StandardFade = 0.3f;    // seconds

    // A name that the player hasn't got does nothing; it is told of once.
    void Play();    // the default clip
    void Play(std::string_view clip);
    void CrossFade(std::string_view clip, float seconds = StandardFade,
                   FadeOut others = FadeOut::SameLayer);
    void StartNow(std::string_view clip, float seconds = StandardFade);

    // The pose stays as it is.
    void Stop();
    void Stop(std::string_view clip);

    bool IsPlaying() const;
    bool IsPlaying(std::string_view clip) const;

    bool Has(std::string_view clip) const { return Find(clip) != nullptr; }
    float Length(std::string_view clip) const;    // seconds at speed 1; 0 for a missing clip
    int ClipCount() const { return static_cast<int>(States().size()); }
    const std::string& ClipName(int index) const;    // in stored order; empty for no such clip
    const std::string& DefaultClip() const { return m_Default; }
    void SetDefaultClip(std::string clip) { m_Default = std::move(clip); }

    // These belong to the clip on this player, stay set, and act on what is playing, too. Speed 0
    // freezes, -1 runs backward from the end.
    float Speed(std::string_view clip) const;
    void SetSpeed(std::string_view clip, float speed);
    int Layer(std::string_view clip) const;
    void SetLayer(std::string_view clip, int layer);
    bool IsLoop(std::string_view clip) const;
    void SetLoop(std::string_view clip, bool isLoop);

    // Of the newest run; where the clip isn't playing, the time at which it stopped.
    float Time(std::string_view clip) const;
    void SetTime(std::string_view clip, float seconds);

    // More clips beside those of the template. Of two with one name the first counts.
    void AddClips(std::shared_ptr<ClipSet> clips);
    void SetPlaysAutomatically(bool plays) { m_PlaysAutomatically = plays; }
    // Clips go on unseen, but the nodes stand still: for the many who only decorate the track.
    void SetOnlyWhileSeen(bool only) { m_OnlyWhileSeen = only; }

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void OnCopied(const Component& source) override;
    void Advance(float seconds) override;

private:
    // A clip as this player plays it.
    struct State
    {
        const Clip* clip;
        float speed;
        int layer;
        bool isLoop;
        float time = 0;    // of its newest run
        Pose::Channels channels;
    };

    // One playing of a clip. Several of one clip may fade into one another.
    struct Run
    {
        int state;    // HeldPose for what was seen before anything played
        int layer;
        float time = 0;
        float weight = 0;
        float fade = 0;            // weight a second; below 0 it fades out
        int64_t firstFrame = 0;    // in which its time stands still
        bool hasEnded = false;     // its last moment is still to be seen
        bool hasMoved = false;

        bool IsPlaying() const;
        void FadeTo(float target, float seconds, bool goesOn);
    };
    static constexpr int HeldPose = -1;

    std::vector<State>& States() const;
    State* Find(std::string_view clip) const;
    State* FindOrTell(std::string_view clip) const;
    int IndexOf(const State& state) const { return static_cast<int>(&state - m_States.data()); }

    Run* NewestRun(const State& state);
    Run& Begin(State& state);
    void HoldPose(int layer);
    void FadeOutOthers(const Run& kept, float seconds, FadeOut others, bool goesOn);
    void Move(Run& run, float seconds);
    bool IsSeen() const;
    void Show();

    std::vector<std::shared_ptr<ClipSet>> m_Clips;
    std::string m_Default;
    bool m_PlaysAutomatically = true;    // the default clip, whenever the player is switched on
    bool m_OnlyWhileSeen = false;

    mutable std::vector<State> m_States;    // of all sets that were read
    mutable size_t m_SetsRead = 0;
    std::vector<Run> m_Runs;    // lower layers first, newer runs last
    Pose m_Pose;
};
}    // namespace engine
