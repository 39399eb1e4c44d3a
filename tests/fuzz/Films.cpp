// Reads the input as an Ogg Theora film.
#include "engine/video/TheoraReader.h"
#include "tests/fuzz/OggPages.h"
#include "tests/fuzz/Reader.h"

READER(Films)
{
    const std::string file = WithCorrectChecksums(bytes);
    if (const auto film = engine::TheoraReader::Open(file))
        while (!film->Read().empty())
            ;
}
