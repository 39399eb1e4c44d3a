// A test with karts in it.
#pragma once

#include "tests/game/vehicle/KartWorld.h"

#include <gtest/gtest.h>

class KartTest : public testing::Test, protected KartWorld
{
};
