// Plays clips and states at a given speed. A player that is none does nothing and has the length 0.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StatePlayer.h"

namespace game
{
// Plays the present state again, from a share of its length; or switches the player off.
void PlayAnimator(engine::StatePlayer* animator, bool plays, float speed, float normalisedTime);
// Of the present state; without one, of the default clip of a clip player beside it.
float GetAnimatorLength(const engine::StatePlayer* animator);

// The default clip plays in place of one that the player lacks. Backward, a clip begins at its end,
// or turns round where it is if it plays. Stopping without a name stops all clips.
void PlayAnimation(engine::ClipPlayer* player, bool plays, std::string_view clip, float speed);
// Of the clip; of the default clip in place of one that is missing or empty.
float GetAnimationLength(const engine::ClipPlayer* player, std::string_view clip);

// Nothing happens, silently, if the player lacks the clip.
void CrossFadeWithForcedAniSpeed(engine::ClipPlayer& player, std::string_view clip, float speed);
}    // namespace game
