// Encryption and compression of frames.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

namespace game::YxNetwork
{
void XorWith(std::span<uint8_t> bytes, uint8_t key);    // applying it twice restores the bytes

Bytes CompressData(ByteView bytes);    // as one zlib stream
// Throws MalformedData if the stream is incomplete or expands to more than `maxBytes`.
Bytes DecompressData(ByteView stream, size_t maxBytes);
}    // namespace game::YxNetwork
