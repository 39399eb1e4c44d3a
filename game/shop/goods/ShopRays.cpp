/*
 * Compares the shop's mode with the last known one in each frame, and starts a move only when it
 * has changed.
 */
#include "game/shop/goods/ShopRays.h"

#include "engine/tween/ObjectTweens.h"
#include "game/shop/goods/ShopMenuUI.h"

namespace game
{
DESCRIBE(ShopRays)

void ShopRays::Frame(float)
{
    const bool isZoomed = ShopMenuUI::Get() && ShopMenuUI::Get()->IsZoomed();
    if (std::exchange(m_IsInMiddle, isZoomed) == isZoomed)
        return;
    // Ends a move still in progress, so that two tweens don't compete.
    engine::KillTweens(Object());
    engine::MoveLocallyTo(Object(), isZoomed ? glm::vec3(0) : m_PositionBesideList, 0.45f)
        .With(engine::Ease::CubicInOut);
}
}    // namespace game
