// The player's best run. The bytes are read both as a whole file and as a file's unpacked content.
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
