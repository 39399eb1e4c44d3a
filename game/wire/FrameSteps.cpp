/*
 * Holds the reversible steps between a frame's plain bytes and its sent form: an XOR with one
 * byte, and zlib compression whose inverse is limited in size.
 */
#include "game/wire/FrameSteps.h"

#include "game/wire/ByteStream.h"

#define ZLIB_CONST
#include <zlib.h>

namespace game::YxNetwork
{
// For example, 0x19 with key 0x2A becomes 0x33. Key 0 changes nothing.
void XorWith(std::span<uint8_t> bytes, uint8_t key)
{
    for (uint8_t& byte : bytes)
        byte ^= key;
}

Bytes CompressData(ByteView bytes)
{
    // The worst case for this input; compress then replaces it with the actual length.
    uLongf size = compressBound(bytes.size());
    Bytes stream(size);
    if (compress(stream.data(), &size, bytes.data(), bytes.size()) != Z_OK)
        throw std::bad_alloc();    // the only possible error with a buffer of this size
    stream.resize(size);
    return stream;
}

Bytes DecompressData(ByteView stream, size_t maxBytes)
{
    z_stream state{};
    state.next_in = stream.data();
    state.avail_in = uInt(stream.size());
    int result = inflateInit(&state);
    // Frees zlib's state on every way out, including the throws below.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> ending(&state, inflateEnd);

    Bytes bytes;
    // A truncated stream also ends the loop: without more input, inflate returns an error instead
    // of Z_OK.
    while (result == Z_OK)
    {
        uint8_t block[2000];
        state.next_out = block;
        state.avail_out = sizeof block;
        result = inflate(&state, Z_NO_FLUSH);
        bytes.insert(bytes.end(), block, state.next_out);
        // Checked after each block, so memory use exceeds the limit by at most 2000 bytes.
        if (bytes.size() > maxBytes)
            throw MalformedData("the frame inflates to too many bytes");
    }
    if (result != Z_STREAM_END)
        throw MalformedData("the frame can't be inflated");
    return bytes;
}
}    // namespace game::YxNetwork
