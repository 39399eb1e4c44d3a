// Reads the input as a file with the player's best run, and then as the uncompressed content of
// such a file.
#include "game/race/ghost/GhostFile.h"
#include "tests/fuzz/Reader.h"

#include <lzf.h>

READER(Ghosts)
{
    game::UnpackGhost(bytes);
    std::string packed(bytes.size() * 2 + 64, 0);
    packed.resize(
        lzf_compress(bytes.data(), unsigned(bytes.size()), packed.data(), unsigned(packed.size())));
    game::UnpackGhost(packed);
}
