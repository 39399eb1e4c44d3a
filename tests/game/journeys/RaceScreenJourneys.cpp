/*
 * Leaves an online race by script, then checks that the first listed ping ends in ms.
 */
#include "tests/game/journeys/Journey.h"

TEST_F(Journey, OnlineRaceShowsPingAndLeavingItReturnsToTheLobby)
{
    m_Settings.ping_seconds = 1;
    m_Settings.ready_seconds = 2;
    Game& game = Start("race_leaver");
    ASSERT_TRUE(Ends(game, {ListedLineMarker}));
    EXPECT_TRUE(TextsOf(game, "UdpPing").at(0).ends_with("ms"));
}
