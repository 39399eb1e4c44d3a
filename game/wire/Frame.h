// The format of messages over TCP: a PacketBody (6 bytes), a PacketHeader (8 bytes) and the
// payload.
//
// The last two are XORed with a key. The PacketBody contains this key, so nothing is hidden from an
// eavesdropper. If the payload is long, they are also deflated.
#pragma once

#include "game/wire/Packet.h"

namespace game::YxNetwork
{
// The result of trying to read a message.
DESCRIBED_ENUM(ClientSocketCodes,
               SUCCESS,       // one message; no bytes are left
               ERROR,         // the rest of this stream is unreadable
               NO_DATA,       // not even the headers have arrived
               INCOMPLETE,    // part of the frame is missing
               REMAIN)        // one message; more bytes follow

inline constexpr int8_t FrameKey = 0x2A;

// Sequence numbers count a connection's frames, starting at 1.
Bytes WriteFrame(const Packet& packet, Sender sender, uint32_t sequenceNumber);

// Buffers the bytes of one connection and splits them into messages.
class FrameReader
{
public:
    static constexpr size_t BufferSize = 65535;    // longer frames are an ERROR
    static constexpr size_t MaxInflatedBytes = 1024 * 1024;

    explicit FrameReader(Sender sender, size_t maxInflatedBytes = MaxInflatedBytes)
        : m_Sender(sender), m_MaxInflatedBytes(maxInflatedBytes)
    {
    }

    // Append at most Room() bytes at a time. There is room unless Receive returned REMAIN or ERROR.
    void Append(ByteView bytes);
    size_t Room() const { return BufferSize - UnreadBytes().size(); }
    void Clear();

    // Reads at most one frame. After an ERROR, Failure() returns the reason.
    ClientSocketCodes Receive(Packet& packet);
    const std::string& Failure() const { return m_Failure; }

private:
    ByteView UnreadBytes() const { return ByteView(m_Buffer).subspan(m_Offset); }
    ClientSocketCodes TakeFrame(Packet& packet);
    ClientSocketCodes CheckRecvBuffer();

    Sender m_Sender;
    size_t m_MaxInflatedBytes;
    Bytes m_Buffer;
    size_t m_Offset = 0;
    std::string m_Failure;
};
}    // namespace game::YxNetwork
