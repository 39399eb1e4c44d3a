// SIMD vectors of four floats.
#pragma once

#include <LinearMath/btVector3.h>

namespace engine
{
using Lanes = float __attribute__((vector_size(4 * sizeof(float))));
using LaneMask = decltype(Lanes() < Lanes());

inline Lanes InAllLanes(float value)
{
    return Lanes{value, value, value, value};
}
inline Lanes ToLanes(const btVector3& vector)
{
    return Lanes{vector.x(), vector.y(), vector.z(), vector.w()};
}
inline Lanes Min(Lanes a, Lanes b)
{
    return a < b ? a : b;
}
inline Lanes Max(Lanes a, Lanes b)
{
    return a > b ? a : b;
}
// 1 / value, or a very large number for 0.
inline Lanes Inverse(Lanes values)
{
    return 1 / (values == 0 ? InAllLanes(1 / BT_LARGE_FLOAT) : values);
}
// Rotates (x, y, z) to (y, z, x).
inline Lanes RotateAxes(Lanes axes)
{
    return Lanes{axes[1], axes[2], axes[0], axes[3]};
}
// One bit per lane, the first lane in the lowest bit.
inline unsigned BitsOf(LaneMask mask)
{
#ifdef __SSE__
    return __builtin_ia32_movmskps(Lanes(mask));
#else
    return (mask[0] & 1) | (mask[1] & 2) | (mask[2] & 4) | (mask[3] & 8);
#endif
}
}    // namespace engine
