// Layers of race objects, for physics and cameras.
#pragma once

#include <cstdint>

namespace game
{
// These numbers are bit positions in a 32-bit mask, so a layer must lie between 0 and 31. Two
// layers with the same number can't be told apart by a mask.
inline constexpr int m_LayerDefault = 0;
inline constexpr int m_LayerTransparentFX = 1;
inline constexpr int m_LayerIgnoreRaycast = 2;
inline constexpr int m_LayerWater = 4;
inline constexpr int m_LayerStart = 7;
inline constexpr int m_LayerRoad = 8;
inline constexpr int m_LayerRoadSide = 9;
inline constexpr int m_LayerFence = 10;
inline constexpr int m_LayerVehicle = 11;
inline constexpr int m_LayerTrackObject = 12;
inline constexpr int m_LayerWheel = 13;
inline constexpr int m_LayerReflectWater = 14;
inline constexpr int m_LayerLightBackGround = 15;
inline constexpr int m_LayerCharacter = 16;
inline constexpr int m_LayerR_Screen = 18;
inline constexpr int m_LayerReset = 19;
inline constexpr int m_LayerLight1 = 20;
inline constexpr int m_LayerLight2 = 21;
inline constexpr int m_LayerLight3 = 22;
inline constexpr int m_LayerMinimap = 23;
inline constexpr int m_LayerHide = 24;
inline constexpr int m_LayerGround = 25;
inline constexpr int m_LayerGhost = 25;    // never used; the same layer as the ground
inline constexpr int m_LayerVehicleGhost = 28;
inline constexpr int m_LayerEnd = 31;

constexpr uint32_t MaskOf(int layer)
{
    // The unsigned 1 lets layer 31 use the top bit. A shift by 32 or more, or by a negative
    // number, is undefined.
    return 1u << layer;
}
// Layers 8 and 9 give 256 | 512 = 768, so a test with this mask accepts the road and its side but
// not the fence, whose bit is 1024.
inline constexpr uint32_t RoadMask = MaskOf(m_LayerRoad) | MaskOf(m_LayerRoadSide);
inline constexpr uint32_t FenceMask = MaskOf(m_LayerFence);
}    // namespace game
