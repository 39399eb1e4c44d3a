// How a message travels over TCP:
//
//     PacketBody (6 bytes)   then, XORed with its key:   PacketHeader (8 bytes)   payload
//
// With a long payload, all that is XORed is deflated too. The key stands in the frame: this hides
// nothing from a listener.
#pragma once

#include "game/wire/Packet.h"

namespace game::YxNetwork
{
// What a socket's reader says.
DESCRIBED_ENUM(ClientSocketCodes,
               SUCCESS,       // one message, and nothing is left
               ERROR,         // nothing more can be read from this stream
               NO_DATA,       // not even the headers are there
               INCOMPLETE,    // the rest of the frame is still to come
               REMAIN)        // one message, and there are more bytes

inline constexpr int8_t FrameKey = 0x2A;

// Sequence numbers count a connection's frames from 1.
Bytes WriteFrame(const Packet& packet, Sender sender, uint32_t sequenceNumber);

// Collects the bytes of one connection and cuts them into messages.
class FrameReader
{
public:
    static constexpr size_t BufferSize = 65535;    // a longer frame is an ERROR
    static constexpr size_t MostInflatedBytes = 1024 * 1024;

    explicit FrameReader(Sender sender, size_t mostInflatedBytes = MostInflatedBytes)
        : m_Sender(sender), m_MostInflatedBytes(mostInflatedBytes)
    {
    }

    // No more than Room() at a time. Unless Receive has said REMAIN or ERROR, there is room.
    void Append(ByteView bytes);
    size_t Room() const { return BufferSize - Unread().size(); }
    void Clear();

    // Takes one frame at most. After an ERROR, Failure() tells why.
    ClientSocketCodes Receive(Packet& packet);
    const std::string& Failure() const { return m_Failure; }

private:
    ByteView Unread() const { return ByteView(m_Buffer).subspan(m_Offset); }
    ClientSocketCodes TakeFrame(Packet& packet);
    ClientSocketCodes CheckRecvBuffer();

    Sender m_Sender;
    size_t m_MostInflatedBytes;
    Bytes m_Buffer;
    size_t m_Offset = 0;
    std::string m_Failure;
};
}    // namespace game::YxNetwork
