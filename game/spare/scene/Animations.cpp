/*
 * Starts, stops and measures animations on two kinds of player, a state player and a clip player.
 * Lengths fall through from one source to the next: the current state, then the requested clip,
 * then the default clip.
 */
#include "game/spare/scene/Animations.h"

namespace game
{
void PlayAnimator(engine::StatePlayer* animator, bool plays, float speed, float normalisedTime)
{
    if (!animator)
        return;
    animator->SetEnabled(plays);
    if (!plays)
        return;
    animator->SetSpeed(speed);
    // Without a current state there is nothing to restart, but the animator stays enabled at the
    // new speed.
    if (const std::string state = animator->CurrentState(); !state.empty())
        animator->Play(state, normalisedTime);
}

float GetAnimatorLength(const engine::StatePlayer* animator)
{
    if (!animator)
        return 0;
    const float length = animator->CurrentLength();
    // The empty clip name makes GetAnimationLength look for the default clip, and it returns 0 if
    // the object has no clip player.
    return length != 0 ? length : GetAnimationLength(animator->Get<engine::ClipPlayer>(), {});
}

void PlayAnimation(engine::ClipPlayer* player, bool plays, std::string_view clip, float speed)
{
    if (!player)
        return;
    // Enabled even for a stop, unlike in PlayAnimator, which disables its component.
    player->SetEnabled(true);
    if (!plays)
        return clip.empty() ? player->Stop() : player->Stop(clip);

    if (!player->Has(clip))
        clip = player->DefaultClip();
    // The default clip may be missing too.
    if (!player->Has(clip))
        return;
    // Read before Play, so that a clip that is already running can be put back at this position
    // when it is reversed.
    const float time = player->IsPlaying(clip) ? player->Time(clip) : 0;
    player->SetSpeed(clip, speed);
    player->Play(clip);
    if (speed < 0 && time != 0)
        player->SetTime(clip, time);
}

float GetAnimationLength(const engine::ClipPlayer* player, std::string_view clip)
{
    if (!player)
        return 0;
    const float length = player->Length(clip);
    return length != 0 ? length : player->Length(player->DefaultClip());
}

void CrossFadeWithForcedAniSpeed(engine::ClipPlayer& player, std::string_view clip, float speed)
{
    if (!player.Has(clip))
        return;
    player.SetSpeed(clip, speed);
    player.CrossFade(clip);
}
}    // namespace game
