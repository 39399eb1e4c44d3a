// Fits what was laid out for the screen of HbConst to the real one.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
// The picture is drawn as high as the screen is.
void AdjustResolution();

// Multiply the object's local scale and position: so that the heights agree, or so that all fits.
void SetScaleHeight(engine::Placement& object);
void SetScaleWidthAndHeight(engine::Placement& object);

// On the right half of the screen, its middle included. False without a camera or an object.
bool IsRightPositionInScreen(const glm::vec2& pixel);
bool IsRightPositionInScreen(const engine::Camera* camera, const engine::SceneObject* object);
}    // namespace game
