#pragma once

#include "game/protocol/ciphers/Bytes.h"

namespace game
{
// Parses two digits per byte; spaces are ignored.
inline Bytes Hex(std::string text)
{
    std::erase(text, ' ');
    Bytes bytes;
    for (size_t at = 0; at < text.size(); at += 2)
        bytes.push_back(uint8_t(std::stoi(text.substr(at, 2), nullptr, 16)));
    return bytes;
}
}    // namespace game
