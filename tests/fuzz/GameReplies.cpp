// The game server's messages to a game in the menus.
#include "tests/fuzz/GameInRoom.h"
#include "tests/fuzz/Reader.h"

READER(GameReplies)
{
    GameInRoom game;
    game.ReceiveMessages(bytes);
    for (int frame = 0; frame < 3; ++frame)
        game.RunFrame();
}
