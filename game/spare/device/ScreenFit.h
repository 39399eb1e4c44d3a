// Adapts layouts made for the screen size in HbConst to the real screen.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
// Renders at the screen's full height.
void AdjustResolution();

// Both functions multiply the object's local scale and position by the same factor. SetScaleHeight
// fits the layout to the screen's height, SetScaleWidthAndHeight to the whole screen.
void SetScaleHeight(engine::Placement& object);
void SetScaleWidthAndHeight(engine::Placement& object);

// Whether a point is on the right half of the screen, including the middle. False without a camera
// or an object.
bool IsRightPositionInScreen(const glm::vec2& pixel);
bool IsRightPositionInScreen(const engine::Camera* camera, const engine::SceneObject* object);
}    // namespace game
