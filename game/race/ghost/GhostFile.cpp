/*
 * Turns a recorded run into a compressed block and back, with one description of the object graph
 * for both directions. PackGhost walks the graph with a GhostWriter, which appends bytes.
 * UnpackGhost walks it with a GhostReader, which compares the constant parts with what would have
 * been written and fills in the rest. GhostGraph sets the order of the records, and the
 * ForEachMember overloads set the members of each class. Changing a name, type or order there
 * changes the format, so files written earlier would be rejected. A read error is remembered and
 * makes UnpackGhost return null at the end.
 */
#include "game/race/ghost/GhostFile.h"

#include <bit>
#include <cerrno>
#include <cmath>
#include <cstring>
#include <lzf.h>

namespace game
{
namespace
{
// Numbers are copied to and from the file exactly as they are in memory.
static_assert(std::endian::native == std::endian::little, "the file is little-endian");

// --- the format's own numbers ---

enum class NrbfRecord : uint8_t
{
    Header = 0,
    ClassWithId = 1,
    ClassWithMembersAndTypes = 5,
    MemberReference = 9,
    MessageEnd = 11,
    BinaryLibrary = 12,
    ArraySingleObject = 16
};

enum class NrbfType : uint8_t
{
    Primitive = 0,
    Class = 4,
    ObjectArray = 5
};

// 0 marks a type that isn't primitive; TypeOf and TypeDetail depend on that. A member of another
// number type needs its own code here, or it is treated as a class and needs a NameOf.
template <class T> constexpr uint8_t PrimitiveCode = 0;
template <> constexpr uint8_t PrimitiveCode<bool> = 1;
template <> constexpr uint8_t PrimitiveCode<int16_t> = 7;
template <> constexpr uint8_t PrimitiveCode<int32_t> = 8;
template <> constexpr uint8_t PrimitiveCode<float> = 11;

// --- both directions. Fixed() handles what is the same in every ghost, Value() what differs ---

class GhostWriter
{
public:
    template <class T> void Fixed(const T& value)
    {
        m_Bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    template <class T> void Value(const T& value) { Fixed(value); }
    bool HasBytesFor(int32_t) const { return true; }

    std::string m_Bytes;
};

class GhostReader
{
public:
    explicit GhostReader(std::string_view bytes) : m_UnreadBytes(bytes) {}

    template <class T> void Fixed(const T& expected)
    {
        // After an earlier error `found` stays 0 and may equal `expected`, but &= keeps m_IsValid
        // false.
        T found{};
        Value(found);
        m_IsValid &= found == expected;
    }
    template <class T> void Value(T& value)
    {
        // Once false, m_IsValid stays false: later calls consume nothing and leave their values
        // unchanged. So GhostGraph needn't check each read.
        m_IsValid &= m_UnreadBytes.size() >= sizeof value;
        if (!m_IsValid)
            return;
        // Copying a byte other than 0 or 1 into a bool would be undefined behaviour.
        if constexpr (std::is_same_v<T, bool>)
            value = m_UnreadBytes.front() != 0;
        else
            std::memcpy(&value, m_UnreadBytes.data(), sizeof value);
        // Infinity and NaN make the file invalid. Plain assignment is enough, since m_IsValid is
        // true here.
        if constexpr (std::is_same_v<T, float>)
            m_IsValid = std::isfinite(value);
        m_UnreadBytes.remove_prefix(sizeof value);
    }
    bool HasBytesFor(int32_t samples)
    {
        // The values of one sample: two 2-byte numbers, a bool and 15 floats, 4 + 1 + 60 = 65. The
        // record's own header comes on top, so this is a lower bound. With 650 bytes left, a count
        // of 11 is refused.
        constexpr size_t MinSampleBytes = 65;
        return m_IsValid &=
               samples >= 0 && size_t(samples) <= m_UnreadBytes.size() / MinSampleBytes;
    }
    // Bytes left over after the graph also make the file invalid.
    bool HasReadAll() const { return m_IsValid && m_UnreadBytes.empty(); }

private:
    std::string_view m_UnreadBytes;
    bool m_IsValid = true;
};

// --- the classes: each lists its members, by name and in their order ---

struct SampleArray
{
};
struct SampleList
{
    int32_t count = 0;
};

constexpr std::string_view NameOf(const HbGhostData&)
{
    return "HbGhostData";
}
constexpr std::string_view NameOf(const HbGhostDataUnit&)
{
    return "HbGhostDataUnit";
}
constexpr std::string_view NameOf(const SampleList&)
{
    return "HbGhostDataUnitList";
}
constexpr std::string_view NameOf(const DqAvatarClass&)
{
    return "DqAvatarClass";
}

void ForEachMember(HbGhostData& run, auto member)
{
    // Only the type of this temporary matters: Value stores a reference to ListId for it, and the
    // list itself follows the run.
    member("m_DataList", SampleList());
    member("m_IsInit", run.m_IsInit);
    member("m_TrackID", run.m_TrackID);
    member("m_MaxSpeed", run.m_MaxSpeed);
    member("m_Accel", run.m_Accel);
    member("m_Handle", run.m_Handle);
    member("m_Turbo", run.m_Turbo);
    member("m_BodyID", run.m_BodyID);
    member("m_WheelID", run.m_WheelID);
    member("m_SpoilerID", run.m_SpoilerID);
    member("m_AvatarClass", run.m_AvatarClass);
    member("m_CharacterTopID", run.m_CharacterTopID);
    member("m_PaintID", run.m_PaintID);
    member("m_RecordTime", run.m_RecordTime);
}

void ForEachMember(HbGhostDataUnit& sample, auto member)
{
    // A vector is stored as separate floats, such as m_PositionX, m_PositionY and m_PositionZ.
    const auto axes = [&](const char* name, auto& vector)
    {
        member(std::string(name) + 'X', vector.x);
        member(std::string(name) + 'Y', vector.y);
        member(std::string(name) + 'Z', vector.z);
    };
    member("m_AnimVehicleID", sample.m_AnimVehicleID);
    member("m_AnimCharacterID", sample.m_AnimCharacterID);
    member("m_OnBoostState", sample.m_OnBoostState);
    member("m_Time", sample.m_Time);
    axes("m_Position", sample.m_Position);
    axes("m_Rotation", sample.m_Rotation);
    member("m_RotationW", sample.m_Rotation.w);
    axes("m_Velocity", sample.m_Velocity);
    axes("m_AngularVel", sample.m_AngularVel);
    member("m_SendRate", sample.m_SendRate);
}

void ForEachMember(SampleList& list, auto member)
{
    member("Count", list.count);
    member("Data", SampleArray());
}

void ForEachMember(DqAvatarClass& kind, auto member)
{
    // The enum is stored as an object with one number. A reader changes `number`, so it is
    // converted back after the call; in the other passes `kind` just gets its own value again.
    auto number = int32_t(kind);
    member("value__", number);
    kind = DqAvatarClass(number);
}

// --- the graph, described once for both directions ---

template <class Stream> class GhostGraph
{
public:
    explicit GhostGraph(Stream& stream) : m_Stream(stream) {}

    void ReadOrWrite(HbGhostData& run)
    {
        constexpr int32_t NoHeaders = -1, Major = 1, Minor = 0;
        Fixed(NrbfRecord::Header, RootId, NoHeaders, Major, Minor);
        Fixed(NrbfRecord::BinaryLibrary, LibraryId);
        Text("Karts");
        ObjectWithClass(run, RootId);

        SampleList list{int32_t(run.m_DataList.size())};
        ObjectWithClass(list, ListId);
        // A negative or excessive count must not reach resize. The reader is invalid by then, so
        // UnpackGhost drops the partly filled run.
        if (!m_Stream.HasBytesFor(list.count))
            return;
        // Changes nothing when writing, since the count comes from this same list.
        run.m_DataList.resize(size_t(list.count));
        Fixed(NrbfRecord::ArraySingleObject, ArrayId, list.count);
        for (int32_t id = FirstSampleId; HbGhostDataUnit & sample : run.m_DataList)
        {
            // Only the first sample carries the class description; the others refer to it by id.
            // Three samples get the ids 6, 7 and 8, and both 7 and 8 name 6.
            if (id == FirstSampleId)
                ObjectWithClass(sample, id);
            else
            {
                Fixed(NrbfRecord::ClassWithId, id, FirstSampleId);
                Values(sample);
            }
            ++id;
        }
        Fixed(NrbfRecord::MessageEnd);
    }

private:
    static constexpr int32_t RootId = 1, LibraryId = 2, ListId = 3, AvatarClassId = -4, ArrayId = 5,
                             FirstSampleId = 6;

    // The type of each argument sets its size in the file: one byte for an NrbfRecord, four for an
    // int32_t.
    void Fixed(auto... values) { (m_Stream.Fixed(values), ...); }

    // `text` must be shorter than 128 characters, so that its length fits into one byte.
    void Text(std::string_view text)
    {
        Fixed(uint8_t(text.size()));
        for (const char letter : text)
            Fixed(letter);
    }

    // The first object of each class includes the names and types of its members.
    void ObjectWithClass(auto& object, int32_t id)
    {
        Fixed(NrbfRecord::ClassWithMembersAndTypes, id);
        Text(NameOf(object));
        // All names come first, then all types, then all type details, so the members are walked
        // once for each part. Only Values transfers the fields' contents.
        int32_t members = 0;
        ForEachMember(object, [&](std::string_view, const auto&) { ++members; });
        Fixed(members);
        ForEachMember(object, [this](std::string_view name, const auto&) { Text(name); });
        ForEachMember(object,
                      [this](std::string_view, const auto& field) { Fixed(TypeOf(field)); });
        ForEachMember(object, [this](std::string_view, const auto& field) { TypeDetail(field); });
        Fixed(LibraryId);
        Values(object);
    }

    template <class T> static NrbfType TypeOf(const T&)
    {
        return PrimitiveCode<T> != 0            ? NrbfType::Primitive
               : std::is_same_v<T, SampleArray> ? NrbfType::ObjectArray
                                                : NrbfType::Class;
    }

    template <class T> void TypeDetail(const T& field)
    {
        // An object array has no further detail, so nothing is stored for SampleArray.
        if constexpr (PrimitiveCode<T> != 0)
            Fixed(PrimitiveCode<T>);
        else if constexpr (!std::is_same_v<T, SampleArray>)
        {
            Text(NameOf(field));
            Fixed(LibraryId);
        }
    }

    void Values(auto& object)
    {
        ForEachMember(object, [this](std::string_view, auto&& field) { Value(field); });
    }
    void Value(auto& number) { m_Stream.Value(number); }
    // Unlike the list and the array, which are stored as references, this object sits in place
    // among the run's values.
    void Value(DqAvatarClass& kind) { ObjectWithClass(kind, AvatarClassId); }
    void Value(SampleList&) { Fixed(NrbfRecord::MemberReference, ListId); }
    void Value(SampleArray&) { Fixed(NrbfRecord::MemberReference, ArrayId); }

    Stream& m_Stream;
};

// The block doesn't contain its uncompressed size, so the buffer is doubled until the data fits.
std::optional<std::string> Unpack(std::string_view block)
{
    if (block.empty() || block.size() > 2 * MaxGhostBytes)
        return std::nullopt;
    for (size_t capacity = 1 << 16; capacity <= MaxGhostBytes; capacity *= 2)
    {
        std::string bytes(capacity, 0);
        // lzf_decompress returns 0 on an error, which leaves `bytes` empty. E2BIG means that the
        // buffer was too small; another error ends the search. 100,000 bytes fail at 65,536 and
        // fit at 131,072.
        bytes.resize(
            lzf_decompress(block.data(), unsigned(block.size()), bytes.data(), unsigned(capacity)));
        if (!bytes.empty())
            return bytes;
        if (errno != E2BIG)
            break;
    }
    return std::nullopt;
}
}    // namespace

std::optional<std::string> PackGhost(const HbGhostData& run)
{
    GhostWriter writer;
    // ReadOrWrite needs a run it can change, because the same code fills it when reading.
    HbGhostData copy = run;
    GhostGraph(writer).ReadOrWrite(copy);
    const std::string& bytes = writer.m_Bytes;
    // Unpack stops at the same limit, so a larger ghost could never be loaded. Each sample after
    // the first takes 9 + 65 = 74 bytes, so an hour's 180,000 samples need about 13.3 million of
    // the 16.8 million bytes.
    if (bytes.size() > MaxGhostBytes)
        return std::nullopt;
    std::string block(bytes.size() + bytes.size() / 16 + 64, 0);    // incompressible data may grow
    block.resize(
        lzf_compress(bytes.data(), unsigned(bytes.size()), block.data(), unsigned(block.size())));
    return block;
}

std::optional<HbGhostData> UnpackGhost(std::string_view file)
{
    const std::optional<std::string> bytes = Unpack(file);
    if (!bytes)
        return std::nullopt;
    GhostReader reader(*bytes);
    HbGhostData run;
    GhostGraph(reader).ReadOrWrite(run);
    return reader.HasReadAll() ? std::optional(std::move(run)) : std::nullopt;
}
}    // namespace game
