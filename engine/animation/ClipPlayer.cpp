/*
 * Blends clips, chosen by name, into the pose of an object and the nodes below it. The play and
 * fade calls edit the list of playbacks; once a frame, Advance moves their times and weights,
 * queues events, drops finished playbacks and hands the rest to the pose, layer by layer. The
 * settings of a clip are held apart from its playbacks, which share them through an index, so a
 * changed speed or loop flag also affects playbacks under way.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"

#include <cmath>

namespace engine
{
DESCRIBE(ClipPlayer, m_Clips, m_Default, m_PlaysAutomatically, m_OnlyWhileSeen)

void ClipPlayer::OnEnable()
{
    if (m_PlaysAutomatically && !m_Default.empty())
        Play();
}

// The copy starts with no clip playing, but keeps the settings that code has changed.
void ClipPlayer::OnCopied(const Component& source)
{
    const auto& original = static_cast<const ClipPlayer&>(source);
    // The states and the count must be copied together, or States would append the same clips a
    // second time.
    m_States = original.m_States;
    m_ReadSetCount = original.m_ReadSetCount;
    // The channels were bound for the original's nodes. With none left, Begin binds the clip's
    // tracks again for the copy.
    for (State& state : m_States)
        state.channels.clear();
    original.m_Pose.RestoreIn(Object(), original.Object());
}

// --- clips by name ---

std::vector<ClipPlayer::State>& ClipPlayer::States() const
{
    // Sets are read on demand, once each; a null set is counted but adds nothing. Appending can
    // move m_States, so a State pointer mustn't be kept while new sets may be read. Playbacks
    // store indexes instead, which stay valid: sets of 3 and 2 clips take 0 to 4, and the next set
    // starts at 5.
    for (; m_ReadSetCount < m_Clips.size(); ++m_ReadSetCount)
        if (const auto& set = m_Clips[m_ReadSetCount])
            for (const Clip& clip : set->Clips())
                m_States.push_back({&clip, clip.speed, clip.layer, clip.isLoop, 0, {}});
    return m_States;
}

ClipPlayer::State* ClipPlayer::Find(std::string_view clip) const
{
    std::vector<State>& states = States();
    const auto found = std::ranges::find(
        states, clip, [](const State& state) -> std::string_view { return state.clip->name; });
    return found == states.end() ? nullptr : &*found;
}

ClipPlayer::State* ClipPlayer::FindOrWarn(std::string_view clip) const
{
    State* const state = Find(clip);
    if (!state)
        WarnOnce(Object().Name() + " has no clip " + std::string(clip) +
                 ", its animation doesn't change");
    return state;
}

void ClipPlayer::AddClips(std::shared_ptr<ClipSet> clips)
{
    m_Clips.push_back(std::move(clips));
}

const std::string& ClipPlayer::ClipName(int index) const
{
    static const std::string none;
    // ClipCount reads any new sets first, so m_States is complete when it is indexed.
    return index >= 0 && index < ClipCount() ? m_States[size_t(index)].clip->name : none;
}

float ClipPlayer::Length(std::string_view clip) const
{
    const State* state = Find(clip);
    return state ? state->clip->length : 0;
}

float ClipPlayer::Speed(std::string_view clip) const
{
    const State* state = Find(clip);
    return state ? state->speed : 0;
}

void ClipPlayer::SetSpeed(std::string_view clip, float speed)
{
    if (State* const state = Find(clip))
        state->speed = speed;
}

int ClipPlayer::Layer(std::string_view clip) const
{
    const State* state = Find(clip);
    return state ? state->layer : 0;
}

void ClipPlayer::SetLayer(std::string_view clip, int layer)
{
    if (State* const state = Find(clip))
        state->layer = layer;
}

bool ClipPlayer::IsLoop(std::string_view clip) const
{
    const State* state = Find(clip);
    return state && state->isLoop;
}

void ClipPlayer::SetLoop(std::string_view clip, bool isLoop)
{
    if (State* const state = Find(clip))
        state->isLoop = isLoop;
}

// --- play ---

void ClipPlayer::Play()
{
    if (!m_Default.empty())
        Play(m_Default);
}

void ClipPlayer::Play(std::string_view clip)
{
    State* const state = FindOrWarn(clip);
    if (!state)
        return;
    // Clears all layers, not just the clip's own. An unknown name has returned by now, so it
    // leaves the current animation running.
    m_Runs.clear();
    Begin(*state).weight = 1;
}

void ClipPlayer::CrossFade(std::string_view clip, float seconds, FadeOut others)
{
    State* const state = FindOrWarn(clip);
    if (!state)
        return;
    // Must come before a playback is looked up or begun: it may replace the whole list, and a
    // playback just begun, with weight 0 and no fade, doesn't count as playing yet.
    HoldPose(state->layer);
    // This also finds a playback that is fading out, which then turns round from its current
    // weight instead of starting anew.
    Run* run = NewestRun(*state);
    // True if the clip is requested again, as some callers do each frame.
    const bool continuesFade = run && run->fade >= 0;
    if (!run)
        run = &Begin(*state);
    run->FadeTo(1, seconds, continuesFade);
    FadeOutOthers(*run, seconds, others, continuesFade);
}

void ClipPlayer::CrossFadeFromStart(std::string_view clip, float seconds)
{
    State* const state = FindOrWarn(clip);
    if (!state)
        return;
    HoldPose(state->layer);
    // Always a new playback, so an older one of the same clip fades out with the others on its
    // layer.
    Run& run = Begin(*state);
    run.FadeTo(1, seconds, false);
    FadeOutOthers(run, seconds, FadeOut::SameLayer, false);
}

void ClipPlayer::Stop()
{
    m_Runs.clear();
}

void ClipPlayer::Stop(std::string_view clip)
{
    if (const State* const state = Find(clip))
        std::erase_if(m_Runs, [&](const Run& run) { return run.state == IndexOf(*state); });
}

bool ClipPlayer::IsPlaying() const
{
    return std::ranges::any_of(m_Runs, &Run::IsPlaying);
}

bool ClipPlayer::IsPlaying(std::string_view clip) const
{
    const State* const state = Find(clip);
    return state &&
           std::ranges::any_of(m_Runs, [&](const Run& run)
                               { return run.state == IndexOf(*state) && run.IsPlaying(); });
}

float ClipPlayer::Time(std::string_view clip) const
{
    const State* const state = Find(clip);
    return state ? state->time : 0;
}

void ClipPlayer::SetTime(std::string_view clip, float seconds)
{
    State* const state = Find(clip);
    if (!state)
        return;
    state->time = seconds;
    if (Run* const run = NewestRun(*state))
        run->time = seconds;
}

// --- runs ---

bool ClipPlayer::Run::IsPlaying() const
{
    // Weight 0 with a positive fade is a playback that has only just begun to fade in.
    return state != HeldPose && !hasEnded && (weight > 0 || fade > 0);
}

// If `continuesFade`, the current fade isn't slowed down: a clip that is requested each frame would
// otherwise never finish fading.
void ClipPlayer::Run::FadeTo(float target, float seconds, bool continuesFade)
{
    // If a fade of 0.3 seconds is requested each frame, it starts at 1 / 0.3 = 3.33 per second. At
    // weight 0.5 the new rate would be only 1.67, so 3.33 stays and the fade ends on time.
    const float change = target - weight;
    if (seconds <= 0 || change == 0)
    {
        weight = target;
        fade = 0;
    }
    else if (!continuesFade || std::abs(change / seconds) > std::abs(fade))
        fade = change / seconds;
}

ClipPlayer::Run* ClipPlayer::NewestRun(const State& state)
{
    // Ended playbacks are passed over, so that CrossFade starts a finished clip again.
    for (size_t i = m_Runs.size(); i-- > 0;)
        if (m_Runs[i].state == IndexOf(state) && m_Runs[i].IsPlaying())
            return &m_Runs[i];
    return nullptr;
}

ClipPlayer::Run& ClipPlayer::Begin(State& state)
{
    // Binds again as long as a track lacks a channel, which gives nodes added since the last
    // playback a chance to be found.
    const bool isBound = state.channels.size() == state.clip->tracks.size() &&
                         std::ranges::count(state.channels, Pose::NoChannel) == 0;
    if (!isBound)
        state.channels = m_Pose.Bind(Object(), *state.clip);
    state.time = state.speed < 0 ? state.clip->length : 0;
    // The weight is 0, so the caller must set a weight or a fade, or the next Advance drops the
    // playback. The reference is valid only until m_Runs changes.
    Run& run = m_Runs.emplace_back(Run{IndexOf(state), state.layer, state.time});
    run.firstFrame = World::Get().Time().FrameCount();
    return run;
}

// If no clip is playing, holds the current pose, so that the next clip can fade in from it.
void ClipPlayer::HoldPose(int layer)
{
    if (IsPlaying())
        return;
    m_Pose.Hold();
    // Replaces playbacks that have ended. The held pose has full weight on the new clip's layer,
    // so FadeOutOthers fades it out while the clip comes in.
    m_Runs.assign(1, Run{HeldPose, layer, 0, 1});
}

void ClipPlayer::FadeOutOthers(const Run& kept, float seconds, FadeOut others, bool continuesFade)
{
    for (Run& run : m_Runs)
        if (&run != &kept && (others == FadeOut::AllLayers || run.layer == kept.layer))
            run.FadeTo(0, seconds, continuesFade && run.fade < 0);
}

// --- each frame ---

void ClipPlayer::Advance(float seconds)
{
    // These ended in an earlier frame and were kept until now so that their final pose could be
    // applied.
    std::erase_if(m_Runs, [](const Run& run) { return run.hasEnded && run.fade >= 0; });
    if (!IsPlaying())
        m_Runs.clear();    // the nodes keep their last pose
    const int64_t frame = World::Get().Time().FrameCount();
    for (Run& run : m_Runs)
        if (run.firstFrame != frame)
            Move(run, seconds);
    // A playback begun in this frame also has weight 0, but its positive fade keeps it.
    std::erase_if(m_Runs, [](const Run& run) { return run.weight <= 0 && run.fade <= 0; });
    if (!m_Runs.empty() && (!m_OnlyWhileSeen || IsSeen()))
        ApplyPose();
}

bool ClipPlayer::IsSeen() const
{
    if (!Graphics::Exists())
        return false;
    // If the first renderer is visible, the others needn't be searched.
    const Renderer* const first = Object().GetInSubtree<Renderer>();
    // An object without renderers counts as seen, so its nodes still move.
    return !first || first->IsSeen() ||
           std::ranges::any_of(Object().GetAllInSubtree<Renderer>(), &Renderer::IsSeen);
}

void ClipPlayer::Move(Run& run, float seconds)
{
    run.weight += run.fade * seconds;
    if (run.weight <= 0 || run.weight >= 1)
    {
        run.weight = Clamp(run.weight, 0.0f, 1.0f);
        run.fade = 0;
    }
    if (run.state == HeldPose || run.hasEnded)
        return;

    State& state = m_States[size_t(run.state)];
    const float length = state.clip->length;
    run.layer = state.layer;
    // Clips that are fading out no longer send events.
    if (run.fade >= 0 && run.weight > 0 && seconds > 0)
        QueueEvents(*state.clip, run.time, seconds * state.speed, state.isLoop,
                    !std::exchange(run.hasSentEvents, true));
    run.time += seconds * state.speed;
    // Rounding down also wraps backward playback: with length 2, a time of 2.5 becomes 0.5 and
    // -0.5 becomes 1.5. A loop of length 0 can't wrap and ends like other clips. At speed 0
    // neither end test holds, so a frozen clip doesn't end.
    if (state.isLoop && length > 0)
        run.time -= std::floor(run.time / length) * length;
    else if (state.speed > 0 ? run.time >= length : state.speed < 0 && run.time <= 0)
    {
        run.time = Clamp(run.time, 0.0f, length);
        run.hasEnded = true;
    }
    state.time = run.time;
}

void ClipPlayer::ApplyPose()
{
    // Move may have changed layers. The sort must be stable to keep the oldest first within a
    // layer, which NewestRun relies on.
    if (!std::ranges::is_sorted(m_Runs, {}, &Run::layer))
        std::ranges::stable_sort(m_Runs, {}, &Run::layer);
    m_Pose.Begin();
    for (size_t i = 0; i < m_Runs.size(); ++i)
    {
        const Run& run = m_Runs[i];
        if (run.state == HeldPose)
            m_Pose.AddHeldPose(run.weight);
        else
        {
            const State& state = m_States[size_t(run.state)];
            m_Pose.Add(*state.clip, state.channels, run.time, run.weight);
        }
        // Closes a layer after its last playback: with layers 0, 0, 1, that is after the second
        // and the third.
        if (i + 1 == m_Runs.size() || m_Runs[i + 1].layer != run.layer)
            m_Pose.EndLayer();
    }
    m_Pose.Apply();
}
}    // namespace engine
