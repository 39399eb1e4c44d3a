// The publisher's message to players who can't sign in.
#pragma once

#include <optional>
#include <string>

namespace game
{
struct Bulletin
{
    // Reads a JSON object, or plain text, which becomes the title. Logs and returns null if it
    // can't be shown.
    static std::optional<Bulletin> Read(const std::string& base64);

    std::string titleText;
    std::string timeText;
    std::string rawMainText;
};
}    // namespace game
