#include "tests/game/journeys/Journey.h"

TEST_F(Journey, ANewPlayerReachesTheLobby)
{
    ASSERT_TRUE(Play("../start"));    // the README's example
}
