/*
 * Removes NUL characters and checks the syntax first, so that Json::Parse never gets text it would
 * quote.
 */
#include "game/protocol/ParseQuietly.h"

#include <nlohmann/json.hpp>

namespace game
{
engine::Json ParseQuietly(std::string_view text)
{
    std::string clean(text);
    std::erase(clean, '\0');
    if (!nlohmann::json::accept(clean))
        return {};
    return engine::Json::Parse(clean, "a JSON text").value_or(engine::Json());
}
}    // namespace game
