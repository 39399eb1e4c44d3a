/*
 * Writes and reads length-prefixed texts for the record templates and guards their reads. A number
 * is read only after RequireBytes has found enough bytes; texts and arrays start with ReadCount,
 * which checks both the count and what it announces. A failure becomes a RecordError that names
 * the record and field.
 */
#include "game/records/Record.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace game::LwNetClass
{
namespace
{
// Indexed by RecordError::Kind, so the order must match the enumerators.
constexpr const char* FailureTexts[] = {"a value is missing", "the stream has ended",
                                        "a count is negative"};
}

RecordError::RecordError(Kind kind, FieldName fieldName)
    : std::runtime_error(engine::Format("{0}.{1}: {2}", fieldName.record, fieldName.field,
                                        FailureTexts[size_t(kind)])),
      kind(kind),
      fieldName(fieldName)
{
}

void fields::Encode(ByteWriter& output, Text& text, FieldName)
{
    if (!text)
        text.emplace();
    output.Write(int32_t(text->size()));
    output.Append(AsBytes(*text));
}

void fields::RequireBytes(const ByteReader& src, size_t bytes, FieldName name)
{
    if (bytes > src.Rest().size())
        throw RecordError(RecordError::Kind::EndOfStream, name);
}

size_t fields::ReadCount(ByteReader& src, FieldName name)
{
    const int32_t count = ReadNumber<int32_t>(src, name);
    // Tested before the conversion to size_t, which would turn -1 into a huge size and report
    // EndOfStream instead.
    if (count < 0)
        throw RecordError(RecordError::Kind::BadCount, name);
    RequireBytes(src, size_t(count), name);
    return size_t(count);
}

void fields::Decode(ByteReader& src, Text& text, FieldName name)
{
    text = engine::FromCharacters(engine::ToCharacters(AsText(src.Take(ReadCount(src, name)))));
}
}    // namespace game::LwNetClass
