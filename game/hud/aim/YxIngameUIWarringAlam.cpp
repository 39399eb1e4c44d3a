/*
 * Shows the warning icon and sets the pace of its blinking by giving one duration to the colour
 * tweeners in its subtree.
 */
#include "game/hud/aim/YxIngameUIWarringAlam.h"

#include "engine/widget/tweeners/WidgetTweeners.h"

namespace game
{
DESCRIBE(YxIngameUIWarringAlam, _spr_icon)
REQUIRED(YxIngameUIWarringAlam, _spr_icon)

void YxIngameUIWarringAlam::Blink(float seconds)
{
    Object().SetActive(true);
    for (engine::ColourTweener* const tweener : Object().GetAllInSubtree<engine::ColourTweener>())
        tweener->duration = seconds;
}
}    // namespace game
