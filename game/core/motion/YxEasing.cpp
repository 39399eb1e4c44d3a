/*
 * Uses the easing type as an index into a table of engine curves, so the table must keep the order
 * of the enum.
 */
#include "game/core/motion/YxEasing.h"

#include "engine/tween/Ease.h"

namespace game
{
float YxEasing::Interpolate(Type type, float progress)
{
    using engine::Ease;
    constexpr std::array Curves{Ease::Linear,  Ease::QuadIn,  Ease::SineIn,
                                Ease::QuadOut, Ease::SineOut, Ease::QuadInOut};
    const auto curve = size_t(type);
    return engine::Eased(curve < Curves.size() ? Curves[curve] : Ease::Linear, progress);
}
}    // namespace game
