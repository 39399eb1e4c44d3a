/*
 * Keeps a member of arbitrary JSON as it came and writes it back by walking the value, calling
 * itself for the children of objects and lists. It also describes DataCode, the type of the code
 * member in each Reply.
 */
#include "game/protocol/web/Reply.h"

namespace engine
{
bool FieldTraits<Json>::Read(const Json& json, Json& field, FieldReader&)
{
    field = json;
    return true;
}

// Whole numbers are tested before other numbers so that they keep their integer form. A value of
// no listed kind is written as null.
void FieldTraits<Json>::Write(JsonWriter& json, const Json& field)
{
    if (field.IsObject())
    {
        json.BeginObject();
        for (const auto& [name, value] : field.Members())
            Write(json.Member(name), value);
        json.EndObject();
    }
    else if (field.IsList())
    {
        json.BeginList();
        for (size_t i = 0; i < field.Size(); ++i)
            Write(json, field.At(i));
        json.EndList();
    }
    else if (field.IsText())
        json.Value(std::string_view(field.Text()));
    else if (field.IsBool())
        json.Value(field.Bool());
    else if (field.IsWholeNumber())
        field.Number() < 0 ? json.Value(field.WholeNumber()) : json.Value(field.UnsignedNumber());
    else if (field.IsNumber())
        json.Value(field.Number());
    else
        json.Null();
}
}    // namespace engine

namespace game::YxNetwork::inline Common
{
DESCRIBE(DataCode, rdb, logic)
}
