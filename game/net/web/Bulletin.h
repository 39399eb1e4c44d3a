// What the publisher tells players who can't sign in.
#pragma once

#include <optional>
#include <string>

namespace game
{
struct Bulletin
{
    // From a JSON object, or from a plain text, which is all title. None, with a line, for what
    // can't be shown.
    static std::optional<Bulletin> Read(const std::string& base64);

    std::string titleText;
    std::string timeText;
    std::string rawMainText;
};
}    // namespace game
