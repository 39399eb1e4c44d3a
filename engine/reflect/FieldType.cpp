#include "engine/reflect/FieldType.h"

#include <charconv>

namespace engine
{
void FieldReader::ResolveLater(const std::string& path, std::function<bool(Thing&)>)
{
    ReportProblem("references aren't supported here, " + path + " stays null");
}

bool ReadNumbers(const Json& json, float* numbers, size_t count)
{
    if (!json.IsList() || json.Size() != count)
        return false;
    for (size_t i = 0; i < count; ++i)
        if (!json.At(i).IsNumber())
            return false;
    for (size_t i = 0; i < count; ++i)
        numbers[i] = static_cast<float>(json.At(i).Number());
    return true;
}

void WriteNumbers(JsonWriter& json, const float* numbers, size_t count)
{
    json.BeginList();
    for (size_t i = 0; i < count; ++i)
        json.Value(numbers[i]);
    json.EndList();
}

bool FieldTraits<glm::quat>::Read(const Json& json, glm::quat& field, FieldReader&)
{
    glm::vec3 degrees(0);
    if (!ReadNumbers(json, &degrees.x, 3))
        return false;
    field = FromEuler(degrees);
    return true;
}

void FieldTraits<glm::quat>::Write(JsonWriter& json, const glm::quat& field)
{
    const glm::vec3 degrees = ToEuler(field);
    WriteNumbers(json, &degrees.x, 3);
}

bool FieldTraits<Colour>::Read(const Json& written, Colour& field, FieldReader& reader)
{
    const bool isName = written.IsText() && !written.Text().starts_with('#');
    const Json json = isName ? reader.FindStyle(written.Text()) : written;
    if (!json.IsText())
        return ReadNumbers(json, &field.r, 4) || ReadNumbers(json, &field.r, 3);
    const std::string text = json.Text();
    uint32_t digits = 0;
    const auto [end, error] =
        std::from_chars(text.data() + 1, text.data() + text.size(), digits, 16);
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
        end != text.data() + text.size())
        return false;
    if (text.size() == 7)
        digits = digits << 8 | 0xFF;
    const auto part = [digits](int shift) { return float(digits >> shift & 0xFF) / 255; };
    field = {part(24), part(16), part(8), part(0)};
    return true;
}

void FieldTraits<Colour>::Write(JsonWriter& json, const Colour& field)
{
    WriteNumbers(json, &field.r, 4);
}

bool FieldTraits<Curve>::Read(const Json& json, Curve& field, FieldReader&)
{
    std::vector<std::pair<float, float>> points;
    std::vector<CurveKey> keys;
    for (size_t i = 0; i < json.Size(); ++i)
    {
        float numbers[4] = {};
        if (ReadNumbers(json.At(i), numbers, 2))
            points.emplace_back(numbers[0], numbers[1]);
        else if (ReadNumbers(json.At(i), numbers, 4))
            keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
        else
            return false;
    }
    if (!json.IsList() || (!points.empty() && !keys.empty()))
        return false;
    field = keys.empty() ? Curve::Through(std::move(points)) : Curve(std::move(keys));
    return true;
}

void FieldTraits<Curve>::Write(JsonWriter& json, const Curve& field)
{
    json.BeginList();
    for (const CurveKey& key : field.Keys())
        WriteNumbers(json, &key.time, 4);
    json.EndList();
}
}    // namespace engine
