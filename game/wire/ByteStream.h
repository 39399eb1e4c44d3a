// Writes and reads numbers and byte ranges, little-endian.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

namespace game
{
// Numbers are copied to and from memory without swapping bytes, which gives little-endian data
// only on such a machine.
static_assert(std::endian::native == std::endian::little, "the wire format is little-endian");

template <class T>
concept WireNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;

struct MalformedData : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

class ByteWriter
{
public:
    // Writes the arguments from left to right without padding. Each argument's type sets its
    // width, so callers cast: a length as uint64_t takes 8 bytes.
    template <WireNumber... T> void Write(T... numbers)
    {
        (Append({reinterpret_cast<const uint8_t*>(&numbers), sizeof numbers}), ...);
    }
    void Append(ByteView more) { bytes.insert(bytes.end(), more.begin(), more.end()); }

    Bytes bytes;
};

// Throws MalformedData when it would read past the end.
class ByteReader
{
public:
    explicit ByteReader(ByteView bytes) : m_Rest(bytes) {}

    template <WireNumber T> T Read()
    {
        // Any byte but 0 counts as true. Copying a byte such as 2 straight into a bool would be
        // undefined behaviour.
        if constexpr (std::is_same_v<T, bool>)
            return Read<uint8_t>() != 0;
        T number;
        // Copied because the bytes may not be aligned for T.
        std::memcpy(&number, Take(sizeof number).data(), sizeof number);
        return number;
    }
    template <WireNumber... T> void ReadInto(T&... numbers) { ((numbers = Read<T>()), ...); }

    ByteView Take(size_t count)
    {
        if (count > m_Rest.size())
            throw MalformedData("unexpected end of data");
        const ByteView taken = m_Rest.first(count);
        m_Rest = m_Rest.subspan(count);
        return taken;
    }
    ByteView Rest() const { return m_Rest; }

private:
    // Not owned: the bytes must outlive the reader and the views it returns.
    ByteView m_Rest;
};
}    // namespace game
