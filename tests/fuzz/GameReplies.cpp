// The game server's messages to a game in the menus.
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/ToldGame.h"

READER(GameReplies)
{
    ToldGame game;
    game.Hear(bytes);
    for (int frame = 0; frame < 3; ++frame)
        game.RunFrame();
}
