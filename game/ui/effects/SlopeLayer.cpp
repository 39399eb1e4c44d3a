/*
 * Shifts a layer around its starting position, easing each frame towards an offset made from the
 * device's tilt and the current drag.
 */
#include "game/ui/effects/SlopeLayer.h"

#include "engine/input/Input.h"
#include "engine/render/Screen.h"

namespace game
{
DESCRIBE(SlopeLayer, speed, range)
DESCRIBE(SlopeUI)

static glm::vec2 ClampToUnitLength(const glm::vec2& vector)
{
    // Shorter vectors stay as they are, even zero: (3, 4) becomes (0.6, 0.8), but (0.3, 0) is
    // unchanged.
    return vector / std::max(glm::length(vector), 1.0f);
}

void SlopeLayer::Frame(float seconds)
{
    const glm::vec2 dir =
        ClampToUnitLength(engine::Input::Get().Tilt()) + ClampToUnitLength(UpdateDrag());
    movePosition = engine::Lerp(movePosition, glm::vec3(dir * range, 0), seconds * speed * 0.5f);
    Object().SetLocalPosition(initPosition + movePosition);
}

glm::vec2 SlopeLayer::UpdateDrag()
{
    const engine::Input& input = engine::Input::Get();
    if (input.PointerWasPressed())
        frist = input.PointerPosition();
    // Once the pointer is released the drag counts as zero, so the layer eases back.
    if (!input.IsPointerHeld())
        return glm::vec2(0);
    return (input.PointerPosition() - frist) / float(engine::Screen::Height());
}
}    // namespace game
