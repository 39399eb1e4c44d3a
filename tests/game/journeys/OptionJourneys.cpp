/*
 * Plays two scripts in separate games that share one player's folder.
 */
#include "tests/game/journeys/Journey.h"

TEST_F(Journey, OptionsOutliveALogoutAndARestart)
{
    ASSERT_TRUE(Play("options_choose"));
    ASSERT_TRUE(Play("options_kept"));
}
