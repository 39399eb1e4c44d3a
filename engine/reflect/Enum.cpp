#include "engine/reflect/Enum.h"

#include <charconv>

namespace engine
{
namespace
{
bool SameIgnoringCase(std::string_view a, std::string_view b)
{
    return std::ranges::equal(
        a, b, [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

std::string_view Trimmed(std::string_view text)
{
    const size_t first = text.find_first_not_of(" \t\r\n");
    const size_t last = text.find_last_not_of(" \t\r\n");
    return first == std::string_view::npos ? std::string_view()
                                           : text.substr(first, last - first + 1);
}
}    // namespace

std::string EnumNames::NameOf(int64_t value) const
{
    for (const EnumMember& member : m_Members)
        if (member.value == value)
            return member.name;
    return std::to_string(value);
}

std::optional<int64_t> EnumNames::Find(std::string_view name, bool ignoreCase) const
{
    for (const EnumMember& member : m_Members)
        if (ignoreCase ? SameIgnoringCase(member.name, name) : member.name == name)
            return member.value;
    return std::nullopt;
}

std::optional<int64_t> EnumNames::Parse(std::string_view text, bool ignoreCase) const
{
    int64_t all = 0;
    while (true)
    {
        const size_t comma = text.find(',');
        const std::string_view part = Trimmed(text.substr(0, comma));
        std::optional<int64_t> value = Find(part, ignoreCase);
        if (!value)
        {
            int64_t number = 0;
            const auto [end, error] =
                std::from_chars(part.data(), part.data() + part.size(), number);
            if (part.empty() || error != std::errc() || end != part.data() + part.size())
                return std::nullopt;
            value = number;
        }
        all |= *value;
        if (comma == std::string_view::npos)
            return all;
        text.remove_prefix(comma + 1);
    }
}

void EnumNames::Describe(int64_t value, std::string first, std::string second) const
{
    m_Descriptions.push_back({value, {std::move(first), std::move(second)}});
}

std::string EnumNames::Description(int64_t value, int which) const
{
    for (const Texts& description : m_Descriptions)
        if (description.value == value && !description.texts[which].empty())
            return description.texts[which];
    return NameOf(value);
}
}    // namespace engine
