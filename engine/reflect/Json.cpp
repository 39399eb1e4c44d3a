/*
 * Wraps nlohmann's ordered JSON for reading and writing. Parsing checks the nesting first, then
 * puts the document in a shared pointer; an element or member reached from it is another pointer
 * into the same document and shares its ownership. Getters test the type before they convert, so
 * absent values give defaults instead of exceptions. The writer builds a tree through a stack of
 * open lists and objects, which Text turns into a string.
 */
#include "engine/reflect/Json.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace engine
{
namespace
{
int64_t ToWholeNumber(double number)
{
    // Casting a double outside the int64_t range is undefined, so the limit lies just below 2^63.
    // NaN fails the comparison and gives 0 too; 2.9 gives 2 and -2.9 gives -2.
    return std::abs(number) < 9.2e18 ? static_cast<int64_t>(number) : 0;
}

// Code that walks a document recurses once per level, so a document that is too deep could overflow
// the stack.
bool IsTooDeep(std::string_view text)
{
    int depth = 0;
    bool isInText = false;
    for (size_t i = 0; i < text.size() && depth <= Json::MaxDepth; ++i)
    {
        const char letter = text[i];
        if (letter == '"')
            isInText = !isInText;
        else if (isInText)
            i += letter == '\\';
        else
            depth += (letter == '[' || letter == '{') - (letter == ']' || letter == '}');
    }
    return depth > Json::MaxDepth;
}
}    // namespace

std::optional<Json> Json::Parse(std::string_view text, std::string_view logLocation)
{
    std::string clean(text);
    std::erase(clean, '\0');
    if (IsTooDeep(clean))
    {
        Warn(std::string(logLocation) + ": nested more than " + std::to_string(MaxDepth) +
             " levels deep, it isn't read");
        return std::nullopt;
    }
    try
    {
        return Json(std::make_shared<const Document>(Document::parse(clean)));
    }
    catch (const nlohmann::json::exception& error)
    {
        std::string_view what = error.what();
        // The library's messages start with a tag such as "[json.exception.parse_error.101] ",
        // which is cut off.
        if (const size_t end = what.find("] "); end != std::string_view::npos)
            what.remove_prefix(end + 2);
        Warn(std::string(logLocation) + ": " + std::string(what) + ", the text isn't read");
        return std::nullopt;
    }
}

bool Json::IsNull() const
{
    return m_Value && m_Value->is_null();
}
bool Json::IsBool() const
{
    return m_Value && m_Value->is_boolean();
}
bool Json::IsNumber() const
{
    return m_Value && m_Value->is_number();
}
bool Json::IsWholeNumber() const
{
    return m_Value && m_Value->is_number_integer();
}
bool Json::IsText() const
{
    return m_Value && m_Value->is_string();
}
bool Json::IsList() const
{
    return m_Value && m_Value->is_array();
}
bool Json::IsObject() const
{
    return m_Value && m_Value->is_object();
}

bool Json::Bool() const
{
    return IsBool() && m_Value->get<bool>();
}
double Json::Number() const
{
    return IsNumber() ? m_Value->get<double>() : 0;
}

int64_t Json::WholeNumber() const
{
    // Reads integers directly, because a double can't hold every integer beyond 2^53. Fractions
    // are truncated.
    if (IsWholeNumber())
        return m_Value->get<int64_t>();
    return ToWholeNumber(Number());
}

uint64_t Json::UnsignedNumber() const
{
    // Values above the int64_t range survive only on the direct path; fractions go through
    // int64_t.
    return IsWholeNumber() ? m_Value->get<uint64_t>() : static_cast<uint64_t>(WholeNumber());
}

std::string Json::Text() const
{
    return IsText() ? m_Value->get<std::string>() : std::string();
}

bool Json::LenientBool() const
{
    if (IsText())
        return ParseFlag(Text()).value_or(LenientNumber() != 0);
    return IsNumber() ? Number() != 0 : Bool();
}

double Json::LenientNumber() const
{
    if (IsBool())
        return Bool();
    return IsText() ? ParseNumber<double>(Text()).value : Number();
}

int64_t Json::LenientWholeNumber() const
{
    if (!IsText())
        return IsBool() ? Bool() : WholeNumber();
    // Tries an integer first to keep all digits of long numbers, and only then goes through a
    // double.
    const auto number = ParseNumber<int64_t>(Text());
    return number ? number.value : ToWholeNumber(LenientNumber());
}

uint64_t Json::LenientUnsignedNumber() const
{
    if (IsNumber())
        return UnsignedNumber();
    const auto number = ParseNumber<uint64_t>(Text());
    return number ? number.value : static_cast<uint64_t>(LenientWholeNumber());
}

std::string Json::LenientText() const
{
    // Null gives an empty string, not "null", while the number 5 gives "5".
    return IsText() || IsAbsent() || IsNull() ? Text() : Write();
}

size_t Json::Size() const
{
    // The library reports a size of 1 for numbers, flags and strings, hence the type check.
    return IsList() || IsObject() ? m_Value->size() : 0;
}

Json Json::At(size_t index) const
{
    if (!IsList() || index >= m_Value->size())
        return {};
    // This pointer refers to the element but shares ownership of the whole document, so the
    // element stays valid after the parent Json is gone.
    return Json(std::shared_ptr<const Document>(m_Value, &(*m_Value)[index]));
}

Json Json::operator[](std::string_view member) const
{
    if (!IsObject())
        return {};
    const auto found = m_Value->find(std::string(member));
    return found == m_Value->end() ? Json()
                                   : Json(std::shared_ptr<const Document>(m_Value, &*found));
}

std::vector<std::pair<std::string, Json>> Json::Members() const
{
    std::vector<std::pair<std::string, Json>> members;
    if (IsObject())
        for (const auto& [name, value] : m_Value->items())
            members.emplace_back(name, Json(std::shared_ptr<const Document>(m_Value, &value)));
    return members;
}

std::string Json::Write(int indent) const
{
    // Invalid UTF-8 is replaced, since dump would throw by default.
    return m_Value ? m_Value->dump(indent, ' ', false, Document::error_handler_t::replace)
                   : std::string();
}

// The tree under construction. `open` points into `root`, innermost container last. Only that
// innermost one receives values, so its ancestors don't grow and the pointers to their children
// stay valid.
struct JsonWriter::State
{
    nlohmann::ordered_json root;
    std::vector<nlohmann::ordered_json*> open;
    std::string member;

    nlohmann::ordered_json& Put(nlohmann::ordered_json value)
    {
        // Outside any list or object, a value becomes the whole document and replaces an earlier
        // one.
        if (open.empty())
            return root = std::move(value);
        nlohmann::ordered_json& parent = *open.back();
        // In an object the value goes under the last name given to Member, overwriting a member of
        // that name. Lists ignore the name.
        if (!parent.is_array())
            return parent[member] = std::move(value);
        parent.push_back(std::move(value));
        return parent.back();
    }
};

JsonWriter::JsonWriter() : m_State(std::make_unique<State>()) {}
// Defined here because State is incomplete in the header, and unique_ptr needs the full type to
// delete it.
JsonWriter::~JsonWriter() = default;

JsonWriter& JsonWriter::Member(std::string_view name)
{
    m_State->member = name;
    return *this;
}

void JsonWriter::Value(bool value)
{
    m_State->Put(value);
}
void JsonWriter::Value(int64_t value)
{
    m_State->Put(value);
}
void JsonWriter::Value(uint64_t value)
{
    m_State->Put(value);
}
void JsonWriter::Value(double value)
{
    m_State->Put(value);
}

void JsonWriter::Value(float value)
{
    // Converts through text, since 0.1f as a double would print as 0.10000000149011612.
    char text[32];
    const char* end = std::to_chars(text, text + sizeof text, value).ptr;
    double shortest = value;
    std::from_chars(text, end, shortest);
    m_State->Put(shortest);
}

void JsonWriter::Value(std::string_view value)
{
    m_State->Put(std::string(value));
}
void JsonWriter::Null()
{
    m_State->Put(nullptr);
}
void JsonWriter::BeginObject()
{
    // Put attaches the empty object to its parent before it is opened, so later values land
    // directly in the tree.
    m_State->open.push_back(&m_State->Put(nlohmann::ordered_json::object()));
}
void JsonWriter::EndObject()
{
    // Makes the enclosing container current again. Needs a matching Begin call, as popping an
    // empty vector is undefined.
    m_State->open.pop_back();
}
void JsonWriter::BeginList()
{
    m_State->open.push_back(&m_State->Put(nlohmann::ordered_json::array()));
}
void JsonWriter::EndList()
{
    m_State->open.pop_back();
}

std::string JsonWriter::Text(int indent) const
{
    return m_State->root.dump(indent, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}
}    // namespace engine
