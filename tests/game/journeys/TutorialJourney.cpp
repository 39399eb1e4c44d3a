/*
 * Turns the tutorial on, then expects its journey to end.
 */
#include "tests/game/journeys/Journey.h"

TEST_F(Journey, ANewPlayerFinishesTheTutorial)
{
    m_Settings.has_tutorial = true;
    ASSERT_TRUE(Ends(Start("tutorial", 0, {"--driver", "player"})));
}
