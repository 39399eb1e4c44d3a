// Events that move parts of karts.
#pragma once

#include "game/core/Event.h"

namespace game
{
// Both events send the car, and a flag that is true at the start and false at the end.
// MovePartsForBoost starts when a pad boost and a gauge boost are active at the same time,
// MovePartsForDrift with a drift.
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> MovePartsForBoost{
    "EVENT_ANIM_PART_BOOST_ACTIVATE"};
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> MovePartsForDrift{
    "EVENT_ANIM_PART_DRIFT_ACTIVATE"};

// Make the body or spoiler of every kart play its transformation once, for display.
inline constexpr Event<> PlayBodyAnimation{"EVENT_ANIM_PART_BODY_ACTIVATE_ONCE"};
inline constexpr Event<> PlaySpoilerAnimation{"EVENT_ANIM_PART_WING_ACTIVATE_ONCE"};
}    // namespace game
