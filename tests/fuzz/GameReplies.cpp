// Passes the input to a game in a room, as messages from the game server.
#include "tests/fuzz/GameInRoom.h"
#include "tests/fuzz/Reader.h"

READER(GameReplies)
{
    GameInRoom game;
    game.ReceiveMessages(bytes);
    for (int frame = 0; frame < 3; ++frame)
        game.RunFrame();
}
