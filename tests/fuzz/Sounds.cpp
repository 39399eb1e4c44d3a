// Reads the input as an Ogg Vorbis sound.
#include "engine/audio/OggReader.h"
#include "engine/audio/Sound.h"
#include "tests/fuzz/OggPages.h"
#include "tests/fuzz/Reader.h"

READER(Sounds)
{
    const std::string file = WithCorrectChecksums(bytes);
    if (const auto sound = engine::Sound::FromOgg(file, "sound"); !sound || !sound->IsStreamed())
        return;
    const auto reader = engine::OggReader::Open(file);    // streamed in pieces, like music
    std::vector<int16_t> piece(4096);
    reader->Seek(reader->Count() / 2);
    for (int i = 0; i < 20 && reader->Read(piece.data(), piece.size()) > 0; ++i)
        ;
}
