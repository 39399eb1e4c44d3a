// Properties of a road's surface and shape.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
enum class eRoadProperty : int32_t
{
    ROAD_DEFAULT,
    ROAD_PHY_STICK,    // marks walls; switches ROAD_WEAKENED_JUMP off
    ROAD_CYLINDER,
    ROAD_WEAKENED_JUMP,
    ROAD_JUMP_FALL,    // pulls flying cars down
    ROAD_BUMPY,
    ROAD_MAT_GRASS,
    ROAD_MAT_WATER,
    ROAD_MAT_STONE,
    ROAD_MAT_SAND,
    ROAD_MAT_DUST,
    ROAD_MAT_WOOD,
    END
};
DESCRIBE_ENUM(eRoadProperty, ROAD_DEFAULT, ROAD_PHY_STICK, ROAD_CYLINDER, ROAD_WEAKENED_JUMP,
              ROAD_JUMP_FALL, ROAD_BUMPY, ROAD_MAT_GRASS, ROAD_MAT_WATER, ROAD_MAT_STONE,
              ROAD_MAT_SAND, ROAD_MAT_DUST, ROAD_MAT_WOOD, END)
}    // namespace game
