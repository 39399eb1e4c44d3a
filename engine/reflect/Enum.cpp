#include "engine/reflect/Enum.h"

#include "engine/base/Text.h"

namespace engine
{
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
        if (ignoreCase ? EqualsIgnoringCase(member.name, name) : member.name == name)
            return member.value;
    return std::nullopt;
}

std::optional<int64_t> EnumNames::Parse(std::string_view text, bool ignoreCase) const
{
    int64_t all = 0;
    while (true)
    {
        const size_t comma = text.find(',');
        const std::string_view part = Trim(text.substr(0, comma));
        std::optional<int64_t> value = Find(part, ignoreCase);
        if (!value)
        {
            const auto number = ParseNumber<int64_t>(part);
            if (!number)
                return std::nullopt;
            value = number.value;
        }
        all |= *value;
        if (comma == std::string_view::npos)
            return all;
        text.remove_prefix(comma + 1);
    }
}
}    // namespace engine
