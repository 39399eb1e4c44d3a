// Plays clips and states at a given speed. For a null player, these functions do nothing and return
// a length of 0.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StatePlayer.h"

namespace game
{
// If `plays` is true, restarts the current state at `normalisedTime`, a fraction of its length.
// Otherwise, disables `animator`.
void PlayAnimator(engine::StatePlayer* animator, bool plays, float speed, float normalisedTime);
// The length of the current state. If there is none, the length of the default clip of the object's
// clip player.
float GetAnimatorLength(const engine::StatePlayer* animator);

// Plays or stops a clip. If the player doesn't have the clip, plays the default clip. With a
// negative speed, a clip starts at its end, or reverses from its current position if it is playing.
// If `clip` is empty, plays the default clip or stops all clips.
void PlayAnimation(engine::ClipPlayer* player, bool plays, std::string_view clip, float speed);
// The clip's length. If the clip is missing or has no length, the default clip's.
float GetAnimationLength(const engine::ClipPlayer* player, std::string_view clip);

// Does nothing, without logging, if the player doesn't have the clip.
void CrossFadeWithForcedAniSpeed(engine::ClipPlayer& player, std::string_view clip, float speed);
}    // namespace game
