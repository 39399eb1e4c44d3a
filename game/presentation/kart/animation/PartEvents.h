// What makes parts of karts move.
#pragma once

#include "game/core/Event.h"

namespace game
{
// Whether it begins or ends, and whose car it is.
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> PartsBoost{
    "EVENT_ANIM_PART_BOOST_ACTIVATE"};
inline constexpr Event<bool, engine::Handle<engine::SceneObject>> PartsDrift{
    "EVENT_ANIM_PART_DRIFT_ACTIVATE"};

// Every kart's body or spoiler takes its other shape once, to show it.
inline constexpr Event<> BodyShowsOff{"EVENT_ANIM_PART_BODY_ACTIVATE_ONCE"};
inline constexpr Event<> SpoilerShowsOff{"EVENT_ANIM_PART_WING_ACTIVATE_ONCE"};
}    // namespace game
