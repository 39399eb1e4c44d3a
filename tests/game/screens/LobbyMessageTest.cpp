#include "game/net/lobby/RoomCallbacks.h"
#include "tests/game/ui/InterfaceTest.h"

using LobbyMessage = InterfaceTest;

// The lobby only requests the next match when it is notified that the message has closed.
TEST_F(LobbyMessage, NotifiesOnceWhenClosedByButtonOrBackKey)
{
    for (const bool usesBackKey : {false, true})
    {
        int closeCount = 0;
        game::RoomCallbacks().ShowLobbyMessage("Msg_MatchmakingFailed_Default",
                                               [&] { ++closeCount; });
        Wait(1);
        EXPECT_EQ(closeCount, 0);
        EXPECT_TRUE(usesBackKey ? m_UI.HandleBackButton() : bool(Play(R"([ { "tap": "Ok" } ])")));
        Wait(1);
        EXPECT_EQ(closeCount, 1);
        EXPECT_FALSE(m_UI.CurrentPopup());
    }
}
