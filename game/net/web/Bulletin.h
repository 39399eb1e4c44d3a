// The publisher's message to players who can't sign in.
#pragma once

#include <optional>
#include <string>

namespace game
{
struct Bulletin
{
    // Decodes a JSON object, or plain text, which becomes the title. If the bulletin can't be
    // shown, logs the reason and returns null.
    static std::optional<Bulletin> Read(const std::string& base64);

    std::string titleText;
    std::string timeText;
    std::string rawMainText;
};
}    // namespace game
