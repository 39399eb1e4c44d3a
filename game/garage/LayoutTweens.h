// Animations that a layout holds for a screen to play.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

namespace game
{
// Of two animations of an object that undo one another: stops the one, and plays the other from
// where things are. Gives the last that it has started, if there is any.
engine::Tween TurnTweens(const engine::SceneObject& object, std::string_view fromId,
                         std::string_view toId);

// Shows an object with all animations at and below it from their start. They must be kept.
void ShowWithTweens(engine::SceneObject& object);
}    // namespace game
