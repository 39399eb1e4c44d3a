// Events that move parts of karts.
#pragma once

#include "game/core/Event.h"

namespace game
{
// Values: true at the start of the boost or drift, false at its end; and the car.
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> PartsBoost{
    "EVENT_ANIM_PART_BOOST_ACTIVATE"};
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> PartsDrift{
    "EVENT_ANIM_PART_DRIFT_ACTIVATE"};

// Make the body or spoiler of every kart play its transformation once, for display.
inline constexpr Event<> PlayBodyAnimation{"EVENT_ANIM_PART_BODY_ACTIVATE_ONCE"};
inline constexpr Event<> PlaySpoilerAnimation{"EVENT_ANIM_PART_WING_ACTIVATE_ONCE"};
}    // namespace game
