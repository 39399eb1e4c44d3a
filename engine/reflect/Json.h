// A value inside a JSON document. It keeps its document alive and costs little to copy.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <nlohmann/json_fwd.hpp>

namespace engine
{
class Json
{
public:
    Json() = default;    // an absent value

    static constexpr int MostLevels = 200;    // of lists and objects inside one another

    // None, with one line that names the place and where the text breaks, for a text that is no
    // JSON or has more levels. NUL characters and a byte-order mark are passed over.
    static std::optional<Json> Parse(std::string_view text, std::string_view place);

    bool IsAbsent() const { return !m_Value; }
    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsWholeNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsObject() const;

    // Each gives its zero for a value of another type; Lenient... also understands 1/0, true/false
    // and numbers as text.
    bool Bool() const;
    double Number() const;
    int64_t WholeNumber() const;
    uint64_t UnsignedNumber() const;
    std::string Text() const;
    bool LenientBool() const;
    double LenientNumber() const;
    int64_t LenientWholeNumber() const;
    uint64_t LenientUnsignedNumber() const;
    std::string LenientText() const;

    size_t Size() const;                               // of a list or an object
    Json At(size_t index) const;                       // of a list
    Json operator[](std::string_view member) const;    // absent if there is none
    bool Has(std::string_view member) const { return !(*this)[member].IsAbsent(); }
    std::vector<std::pair<std::string, Json>> Members() const;    // in the order of the text

    std::string Write(int indent = -1) const;

private:
    using Document = nlohmann::ordered_json;
    explicit Json(std::shared_ptr<const Document> value) : m_Value(std::move(value)) {}

    std::shared_ptr<const Document> m_Value;
};

// Writes JSON, members in the order in which they come.
class JsonWriter
{
public:
    JsonWriter();
    ~JsonWriter();

    JsonWriter& Member(std::string_view name);    // the next value belongs to this name
    void Value(bool value);
    void Value(int64_t value);
    void Value(uint64_t value);
    void Value(double value);
    void Value(float value);    // as few digits as bring the same number back
    void Value(std::string_view value);
    void Null();
    void BeginObject();
    void EndObject();
    void BeginList();
    void EndList();

    std::string Text(int indent = -1) const;

private:
    struct State;
    std::unique_ptr<State> m_State;
};
}    // namespace engine
