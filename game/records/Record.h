// The records of the older protocol, and their wire format. A record is its fields plus one list of
// them:
//
//     struct LwCareerStageInfo
//     {
//         int16_t StageNumber = 0;
//         Array<bool> Complete;
//
//         LW_RECORD(LwCareerStageInfo, StageNumber, Complete)
//     };
//
//     LwCareerStageInfo stage{3, ArrayOf<bool>({true, false})};
//     stage.StreamEncoding(writer);    // 03 00  02 00 00 00  01 00
//
// The fields follow one another, little-endian; texts and arrays are length-prefixed. There are no
// tags or record lengths, so the reader must know which record comes next.
//
// Texts, nested records, arrays and the records in an array may be absent, which isn't the same as
// empty.
//     brace-init, copying    copy deeply; throw if a nested record or an array is absent
//     Clone                  shares nested records and arrays with the original
//     StreamEncoding         fills in absent texts and records; throws if an array is absent
//     StreamDecoding         replaces every field; doesn't read beyond the record
// If StreamEncoding or StreamDecoding throws, what it has already written or read stays.
#pragma once

#include "engine/reflect/ForEach.h"
#include "game/wire/ByteStream.h"

#include <memory>
#include <utility>

namespace game::LwNetClass
{
using Text = std::optional<std::string>;
template <class Record> using Nested = std::shared_ptr<Record>;
template <class T> using Element = std::conditional_t<std::is_arithmetic_v<T>, T, Nested<T>>;
template <class T> using Array = std::shared_ptr<std::vector<Element<T>>>;

template <class T> Array<T> ArrayOf(std::vector<T> values)
{
    auto array = std::make_shared<std::vector<Element<T>>>();
    if constexpr (std::is_arithmetic_v<T>)
        *array = std::move(values);
    else
        for (T& record : values)
            array->push_back(std::make_shared<T>(std::move(record)));
    return array;
}

struct FieldName
{
    std::string_view record;    // name of the record that contains the field
    std::string_view field;
};

// Thrown if a record can't be copied, written or read.
struct RecordError : std::runtime_error
{
    enum class Kind
    {
        MissingValue,
        EndOfStream,
        BadCount
    };

    RecordError(Kind kind, FieldName fieldName);

    Kind kind;
    FieldName fieldName;
};

// How LW_RECORD copies, writes and reads each type of field.
namespace fields
{
template <class T> T& RequireValue(const std::shared_ptr<T>& value, FieldName name)
{
    if (!value)
        throw RecordError(RecordError::Kind::MissingValue, name);
    return *value;
}

template <class Plain> Plain Copy(const Plain& value, FieldName)
{
    return value;
}
template <class Record> Nested<Record> Copy(const Nested<Record>& record, FieldName name)
{
    return std::make_shared<Record>(RequireValue(record, name));
}
template <class T> auto Copy(const std::shared_ptr<std::vector<T>>& array, FieldName name)
{
    auto copy = std::make_shared<std::vector<T>>();
    for (const T& element : std::as_const(RequireValue(array, name)))
        copy->push_back(Copy(element, name));
    return copy;
}

void Encode(ByteWriter& output, WireNumber auto number, FieldName)
{
    output.Write(number);
}
void Encode(ByteWriter& output, Text& text, FieldName);
template <class Record> void Encode(ByteWriter& output, Nested<Record>& record, FieldName)
{
    if (!record)
        record = std::make_shared<Record>();
    record->StreamEncoding(output);
}
template <class T>
void Encode(ByteWriter& output, std::shared_ptr<std::vector<T>>& array, FieldName name)
{
    output.Write(int32_t(RequireValue(array, name).size()));
    for (auto&& element : *array)
        if constexpr (WireNumber<T>)
            output.Write(T(element));
        else
            Encode(output, element, name);
}

void RequireBytes(const ByteReader& src, size_t bytes, FieldName name);
// Throws if the count is negative or exceeds the remaining bytes: every element takes at least one
// byte, and an invalid count must not allocate a lot of memory.
size_t ReadCount(ByteReader& src, FieldName name);

template <WireNumber Number> Number ReadNumber(ByteReader& src, FieldName name)
{
    RequireBytes(src, sizeof(Number), name);
    return src.Read<Number>();
}
template <WireNumber Number> void Decode(ByteReader& src, Number& number, FieldName name)
{
    number = ReadNumber<Number>(src, name);
}
void Decode(ByteReader& src, Text& text, FieldName name);
template <class Record> void Decode(ByteReader& src, Nested<Record>& record, FieldName)
{
    record = std::make_shared<Record>();
    record->StreamDecoding(src);
}
template <class T>
void Decode(ByteReader& src, std::shared_ptr<std::vector<T>>& array, FieldName name)
{
    array = std::make_shared<std::vector<T>>(ReadCount(src, name));
    for (auto&& element : *array)
        if constexpr (WireNumber<T>)
            element = ReadNumber<T>(src, name);
        else
            Decode(src, element, name);
}

// The last parameter of LW_RECORD's constructors, because the macro puts a comma after every field.
struct End
{
};
}    // namespace fields
}    // namespace game::LwNetClass

// List the fields in the order of their declarations; otherwise the constructors don't compile
// (-Wreorder).
#define LW_RECORD(Record, first, ...)                                                              \
    static constexpr char RecordName[] = #Record;                                                  \
    Record() = default;                                                                            \
    Record(ENGINE_FOR_EACH(LW_PARAMETER, first, __VA_ARGS__) fields::End = {})                     \
        : first(fields::Copy(p_##first, {RecordName, #first}))                                     \
              ENGINE_FOR_EACH(LW_INITIALISE, __VA_ARGS__)                                          \
    {                                                                                              \
    }                                                                                              \
    Record(const Record& other)                                                                    \
        : Record(ENGINE_FOR_EACH(LW_OF_OTHER, first, __VA_ARGS__) fields::End())                   \
    {                                                                                              \
    }                                                                                              \
    Record(Record&&) = default;                                                                    \
    Record& operator=(const Record& other)                                                         \
    {                                                                                              \
        return *this = Record(other);                                                              \
    }                                                                                              \
    Record& operator=(Record&&) = default;                                                         \
    Record Clone() const                                                                           \
    {                                                                                              \
        Record clone;                                                                              \
        ENGINE_FOR_EACH(LW_SHARE, first, __VA_ARGS__) return clone;                                \
    }                                                                                              \
    void StreamEncoding(ByteWriter& output)                                                        \
    {                                                                                              \
        ENGINE_FOR_EACH(LW_ENCODE, first, __VA_ARGS__)                                             \
    }                                                                                              \
    void StreamDecoding(ByteReader& src)                                                           \
    {                                                                                              \
        ENGINE_FOR_EACH(LW_DECODE, first, __VA_ARGS__)                                             \
    }

#define LW_PARAMETER(field) const decltype(field)&p_##field,
#define LW_INITIALISE(field) , field(fields::Copy(p_##field, {RecordName, #field}))
#define LW_OF_OTHER(field) other.field,
#define LW_SHARE(field) clone.field = field;
#define LW_ENCODE(field) fields::Encode(output, field, {RecordName, #field});
#define LW_DECODE(field) fields::Decode(src, field, {RecordName, #field});
