// Draws by chance.
#pragma once

#include "engine/math/Random.h"

namespace game
{
// The chance is a share, 0 to 1.
inline bool RandomPercent(float share)
{
    return engine::Random::Shared().Share() < share;
}

// The chance is in percent, 0 to 100.
inline bool RandomPercent(int percent)
{
    return engine::Random::Shared().Range(0, 99) < percent;
}
}    // namespace game
