/*
 * Writes and reads two layouts of a car's state through one field list each, so both directions
 * keep the same order. The stream's type selects the Serialize overload: a ByteWriter writes the
 * field, a ByteReader fills it. The state is first written to a buffer of its own, then compressed
 * and stored behind its length; decoding runs these steps backwards. The addresses of
 * UdpPacketSyncData stay outside the compressed part.
 */
#include "game/net/socket/OlderSyncRecords.h"

#include <lzf.h>

namespace game::YxNetwork
{
namespace
{
constexpr size_t MaxStateBytes = 128;    // compressed or not

// Marks a vector that is sent as hundredths.
template <class Vector> struct SentAsHundredths
{
    Vector& vector;
};
// Lets the layouts wrap a field without naming its type. When a record is encoded it is const, so
// Vector is deduced as a const type.
template <class Vector> SentAsHundredths(Vector&) -> SentAsHundredths<Vector>;

// --- one field, written and read ---

void Serialize(ByteWriter& to, const WireNumber auto& number)
{
    to.Write(number);
}
void Serialize(ByteReader& from, WireNumber auto& number)
{
    from.ReadInto(number);
}

void Serialize(ByteWriter& to, const std::string& text)
{
    // The length and the bytes use the same cast, so they agree even for a text longer than 65535
    // bytes, of which just the beginning is sent.
    to.Write(uint16_t(text.size()));
    to.Append(AsBytes(text).first(uint16_t(text.size())));
}
void Serialize(ByteReader& from, std::string& text)
{
    text = AsText(from.Take(from.Read<uint16_t>()));
}

// The wrapper is passed by value but holds a reference, so the reading overload changes the record
// itself.
template <class Vector> void Serialize(ByteWriter& to, SentAsHundredths<Vector> field)
{
    for (int i = 0; i < field.vector.length(); ++i)
        to.Write(ToShortFromFloat(field.vector[i]));
}
template <class Vector> void Serialize(ByteReader& from, SentAsHundredths<Vector> field)
{
    for (int i = 0; i < field.vector.length(); ++i)
        field.vector[i] = ToFloatFromShort(from.Read<int16_t>());
}

// The constraint keeps std::string, whose value_type is char, out of this overload.
template <class Vector>
requires std::is_same_v<typename Vector::value_type, float>
void Serialize(auto& stream, Vector& vector)
{
    for (int i = 0; i < vector.length(); ++i)
        Serialize(stream, vector[i]);
}

// --- the layouts, for both directions ---

void SerializeAll(auto& stream, auto&&... fields)
{
    (Serialize(stream, fields), ...);
}

void SerializeAddresses(auto& stream, auto& sync)
{
    SerializeAll(stream, sync.m_fromIp, sync.m_fromPort, sync.m_peerID, sync.m_toIp, sync.m_toPort);
}

// The order of the fields is the wire format: moving, adding or removing one makes the other side
// misread all that follows.
void SerializeShortState(auto& stream, auto& car)
{
    SerializeAll(stream, car.m_LocalSlot, car.m_Time, car.m_Count, car.m_Position,
                 SentAsHundredths{car.m_Rotation}, SentAsHundredths{car.m_Velocity},
                 SentAsHundredths{car.m_AngularVel}, car.m_AnimVehicleID, car.m_AnimCharacterID,
                 car.m_CurrentLap, car.m_CurrentDistance, car.m_OnBoostState);
}

void SerializeLongState(auto& stream, auto& car)
{
    SerializeAll(stream, car.m_Time, car.m_Position, car.m_Rotation, car.m_Velocity,
                 car.m_Accelation, car.m_AngularVel, car.m_SendRate, car.m_AnimVehicleID,
                 car.m_AnimCharacterID, car.m_CurrentLap, car.m_CurrentDistance, car.m_CurrentSteer,
                 car.m_DriftAngle, car.m_OnBoostState, car.m_OnSlipStream, car.m_OnDriftAction);
}

// --- a length, then that many bytes of LZF ---

void WritePacked(ByteWriter& to, const Bytes& state)
{
    Bytes packed(MaxStateBytes);
    // The buffer starts at the maximum size and shrinks to the bytes used. LZF returns 0 if the
    // result doesn't fit, in both directions.
    packed.resize(lzf_compress(state.data(), unsigned(state.size()), packed.data(), MaxStateBytes));
    to.Write(uint32_t(packed.size()));
    to.Append(packed);
}

Bytes ReadPacked(ByteReader& from)
{
    const ByteView packed = from.Take(from.Read<uint32_t>());
    if (packed.empty())    // the library reads the first byte without checking the length
        throw MalformedData("the car's state is missing");
    Bytes state(MaxStateBytes);
    state.resize(
        lzf_decompress(packed.data(), unsigned(packed.size()), state.data(), MaxStateBytes));
    return state;
}
}    // namespace

int16_t ToShortFromFloat(float value)
{
    // NaN is handled first because clamp would let it through and its cast is undefined. 1.239
    // becomes 123, and 400 is clamped to 32767, which reads back as 327.67.
    return std::isnan(value) ? 0 : int16_t(std::clamp<float>(value * 100, INT16_MIN, INT16_MAX));
}

float ToFloatFromShort(int16_t hundredths)
{
    return hundredths / 100.0f;
}

void UdpPacketSyncData::StreamEncoding(ByteWriter& to) const
{
    SerializeAddresses(to, *this);
    ByteWriter state;
    SerializeShortState(state, *this);
    WritePacked(to, state.bytes);
}

void UdpPacketSyncData::StreamDecoding(ByteReader& from)
{
    SerializeAddresses(from, *this);
    const Bytes bytes = ReadPacked(from);
    ByteReader state(bytes);
    SerializeShortState(state, *this);
}

void RelayPacketSyncLZH::StreamEncoding(ByteWriter& to) const
{
    ByteWriter state;
    SerializeLongState(state, *this);
    WritePacked(to, state.bytes);
}

void RelayPacketSyncLZH::StreamDecoding(ByteReader& from)
{
    const Bytes bytes = ReadPacked(from);
    ByteReader state(bytes);
    SerializeLongState(state, *this);
}
}    // namespace game::YxNetwork
