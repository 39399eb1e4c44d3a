// Parses lists of ids, which servers send as strings: "3:7:12".
#pragma once

#include "engine/base/Text.h"

namespace game
{
// Returns an empty list for an empty string, and nullopt if any part isn't a number.
inline std::optional<std::vector<int32_t>> ParseIdList(std::string_view text)
{
    std::vector<int32_t> ids;
    if (text.empty())
        return ids;
    for (const std::string_view part : engine::Split(text, ':'))
    {
        const auto id = engine::ParseNumber<int32_t>(part);
        if (!id)
            return std::nullopt;
        ids.push_back(id.value);
    }
    return ids;
}
}    // namespace game
