/*
 * Turns the command line into options and passes them to Run, whose result becomes the exit code.
 * Unreadable arguments end the program with 2, a request for help with 0.
 */
#include "engine/base/System.h"
#include "game/app/Arguments.h"
#include "game/app/Run.h"
#include "game/hud/pad/RacePad.h"

#include <cstdio>

int main(int count, char** arguments)
{
    engine::KeepFreedMemory();
    std::string mistake;
    // Leaves out arguments[0], so a count of 3 gives two entries.
    std::optional<game::Arguments> options =
        game::ReadArguments({arguments + 1, size_t(count - 1)}, mistake);
    if (!options)
    {
        std::fprintf(stderr, "%s\n%s", mistake.c_str(), game::HowToStart);
        return 2;
    }
    if (options->wantsHelp)
    {
        std::fputs(game::HowToStart, stdout);
        return 0;
    }
    options->program.padKeys = game::RacePad::GamePadKeys();
    return game::Run(*options);
}
