/*
 * Turns the members of a request's JSON object into checked C++ values, so that handlers can use
 * the results without testing types again. Lists are read through List, which bounds their length,
 * and numbers end in the text overload of ToNumber, which holds the range check. A failed check
 * throws Refusal::Malformed.
 */
#include "server/web/Body.h"

#include "engine/base/Text.h"
#include "game/protocol/web/Encrypt.h"
#include "server/rules/Refusal.h"

namespace server
{
std::string Body::Text(std::string_view name) const
{
    Require(m_Json[name].IsText(), Refusal::Malformed);
    return m_Json[name].Text();
}

std::string Body::TextOrEmpty(std::string_view name) const
{
    // Only an absent or null member gives empty text. A member of another type still fails in
    // Text.
    return m_Json[name].IsAbsent() || m_Json[name].IsNull() ? "" : Text(name);
}

bool Body::Flag(std::string_view name) const
{
    Require(m_Json[name].IsBool(), Refusal::Malformed);
    return m_Json[name].Bool();
}

std::vector<int64_t> Body::Numbers(std::string_view name, size_t maxItems) const
{
    std::vector<int64_t> numbers;
    // The limit keeps the cast from uint64_t from wrapping to a negative number.
    for (const engine::Json& item : List(name, maxItems))
        numbers.push_back(int64_t(ToNumber(item, std::numeric_limits<int64_t>::max())));
    return numbers;
}

std::vector<Body> Body::Objects(std::string_view name, size_t maxItems) const
{
    std::vector<Body> objects;
    for (const engine::Json& item : List(name, maxItems))
        objects.emplace_back(item, m_Key);
    return objects;
}

std::string Body::DecryptText(std::string_view name) const
{
    const std::optional<std::string> text = game::YxNetwork::Encrypt::Decode(Text(name), m_Key);
    Require(text.has_value(), Refusal::Malformed);
    return *text;
}

uint64_t Body::ToNumber(const engine::Json& value, uint64_t max)
{
    // A JSON number is written back as text first, so 42 and "42" pass through the same parser and
    // limit.
    return ToNumber(value.IsWholeNumber() ? value.Write() : value.Text(), max);
}

uint64_t Body::ToNumber(const std::string& text, uint64_t max)
{
    const auto number = engine::ParseNumber<uint64_t>(text);
    Require(number && number.value <= max, Refusal::Malformed);
    return number.value;
}

std::vector<engine::Json> Body::List(std::string_view name, size_t maxItems) const
{
    const engine::Json list = m_Json[name];
    // The length is checked before the copying below, so an oversized list costs no copies.
    Require(list.IsList() && list.Size() <= maxItems, Refusal::Malformed);
    std::vector<engine::Json> items;
    for (size_t i = 0; i < list.Size(); ++i)
        items.push_back(list.At(i));
    return items;
}
}    // namespace server
