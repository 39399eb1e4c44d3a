#include "game/core/motion/YxEasing.h"

#include "engine/tween/Ease.h"

namespace game
{
float YxEasing::Interpolate(Type type, float share)
{
    using engine::Ease;
    constexpr std::array Curves{Ease::Linear,  Ease::QuadIn,  Ease::SineIn,
                                Ease::QuadOut, Ease::SineOut, Ease::QuadInOut};
    return engine::Eased(Curves.at(size_t(type)), share);
}
}    // namespace game
