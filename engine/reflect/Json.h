// A value in a JSON document. It keeps the document alive and is cheap to copy.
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
    Json() = default;    // creates an absent value

    static constexpr int MaxDepth = 200;    // of nested lists and objects

    // If the text isn't valid JSON or is nested too deeply, logs `logLocation` and the reason, and
    // returns null. NUL characters and a byte-order mark are ignored.
    static std::optional<Json> Parse(std::string_view text, std::string_view logLocation);

    bool IsAbsent() const { return !m_Value; }
    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsWholeNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsObject() const;

    // These return zero, false or an empty string for values of another type. The lenient ones also
    // convert between 1/0, true/false and numbers in strings.
    bool Bool() const;
    double Number() const;
    int64_t WholeNumber() const;
    uint64_t UnsignedNumber() const;
    std::string Text() const;
    bool LenientBool() const;
    double LenientNumber() const;
    int64_t LenientWholeNumber() const;
    uint64_t LenientUnsignedNumber() const;
    std::string LenientText() const;    // returns lists and objects as JSON

    size_t Size() const;                               // of a list or object
    Json At(size_t index) const;                       // an element of a list
    Json operator[](std::string_view member) const;    // absent if there is no such member
    bool Has(std::string_view member) const { return !(*this)[member].IsAbsent(); }
    std::vector<std::pair<std::string, Json>> Members() const;    // in document order

    std::string Write(int indent = -1) const;

private:
    using Document = nlohmann::ordered_json;
    explicit Json(std::shared_ptr<const Document> value) : m_Value(std::move(value)) {}

    std::shared_ptr<const Document> m_Value;
};

// Writes JSON. Members keep the order of the calls.
class JsonWriter
{
public:
    JsonWriter();
    ~JsonWriter();

    JsonWriter& Member(std::string_view name);    // names the next value
    void Value(bool value);
    void Value(int64_t value);
    void Value(uint64_t value);
    void Value(double value);
    void Value(float value);    // the shortest form that reads back as the same number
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
