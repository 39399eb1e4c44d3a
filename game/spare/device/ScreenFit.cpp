/*
 * Scales objects by the ratio of the real screen to the design size, and tests which half of the
 * screen a point is on.
 */
#include "game/spare/device/ScreenFit.h"

#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "game/core/HbConst.h"

namespace game
{
namespace
{
glm::vec2 ScreenToDesignRatio()
{
    return {float(engine::Screen::Width()) / HbConst::SCREEN_WIDTH,
            float(engine::Screen::Height()) / HbConst::SCREEN_HEIGHT};
}

// The position is scaled too, so that gaps between objects grow with them. The factors accumulate:
// a second call scales the object again.
void Scale(engine::Placement& object, float factor)
{
    object.SetLocalScale(object.LocalScale() * factor);
    object.SetLocalPosition(object.LocalPosition() * factor);
}
}    // namespace

void AdjustResolution()
{
    engine::Quality::Now().resolution = nullptr;
}

void SetScaleHeight(engine::Placement& object)
{
    Scale(object, ScreenToDesignRatio().y);
}

void SetScaleWidthAndHeight(engine::Placement& object)
{
    const glm::vec2 factors = ScreenToDesignRatio();
    // The smaller factor fits both ways: 1.5 and 1.2 give 1.2.
    Scale(object, std::min(factors.x, factors.y));
}

bool IsRightPositionInScreen(const glm::vec2& pixel)
{
    // The integer division rounds down, so on a screen 1081 pixels wide the right half starts at
    // 540.
    return pixel.x >= float(engine::Screen::Width() / 2);
}

bool IsRightPositionInScreen(const engine::Camera* camera, const engine::SceneObject* object)
{
    return camera && object &&
           IsRightPositionInScreen(glm::vec2(camera->WorldToScreen(object->Position())));
}
}    // namespace game
