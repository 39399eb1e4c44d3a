/*
 * Writes a single value into a record whose type is known only through its field description. Text
 * is first turned into JSON, unless the field is a string, and then takes the same strict path as
 * a JSON value.
 */
#include "game/protocol/StrictFields.h"

#include "engine/reflect/Describe.h"
#include "game/protocol/ParseQuietly.h"

namespace game
{
namespace
{
// Refuses lenient conversions and drops the problem messages, because the callers learn of a
// failure from the returned bool.
class StrictReader : public engine::FieldReader
{
    bool IsLenient() const override { return false; }
    void ReportProblem(const std::string&) override {}
};
}    // namespace

bool SetField(const engine::Field& field, void* record, const engine::Json& value)
{
    StrictReader reader;
    return field.type->Read(value, field.locate(record), reader);
}

bool SetFieldFromText(const engine::Field& field, void* record, std::string_view text)
{
    // Field types are compared by address. Strings skip the JSON parser, so that 123 or true is
    // stored as written, without being taken for a number or a boolean.
    if (field.type != &engine::FieldTypeOf<std::string>())
        return SetField(field, record, ParseQuietly(text));
    *static_cast<std::string*>(field.locate(record)) = text;
    return true;
}
}    // namespace game
