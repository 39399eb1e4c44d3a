#include "game/app/Arguments.h"
#include "game/app/Run.h"
#include "game/hud/pad/RacePad.h"

#include <cstdio>

#ifdef __GLIBC__
#include <climits>
#include <malloc.h>
#endif

int main(int count, char** arguments)
{
#ifdef __GLIBC__
    // The software renderer allocates memory for each draw call. Without the first two options,
    // that memory may be returned to the system and requested again each time, which makes frames
    // take five times as long.
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    mallopt(M_TOP_PAD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);    // keeps the memory of unpacked textures for reuse
    mallopt(M_ARENA_MAX, 1);                // lets threads reuse memory freed by others
#endif

    std::string mistake;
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
