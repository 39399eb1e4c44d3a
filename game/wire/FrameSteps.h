// The cipher and the compression of a frame.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

namespace game::YxNetwork
{
void XorWith(std::span<uint8_t> bytes, uint8_t key);    // a second time undoes it

Bytes CompressData(ByteView bytes);    // one zlib stream
// Throws BadBytes if it is no whole stream, or holds more than `mostBytes`.
Bytes DecompressData(ByteView stream, size_t mostBytes);
}    // namespace game::YxNetwork
