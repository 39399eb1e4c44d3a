#include "tests/game/journeys/Journey.h"

TEST_F(Journey, ANewPlayerReachesTheLobby)
{
    ASSERT_TRUE(Play("to_lobby"));
}
