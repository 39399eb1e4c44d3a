// Reads configurations and tables from the game's own content, without a server.
#pragma once

#include "game/core/DateTime.h"

#include <functional>
#include <optional>
#include <string>

namespace game::YxLocalResource
{
// Has the same parameters as DownloadStringDelegate, so that one callback can receive both
// downloaded and local texts.
using TextCallback = std::function<void(bool isFound, const std::string& text, DateTime now)>;

// Reads the built-in text file "Config/" + name, and calls `result` with its content before
// returning.
void LoadLocalConfig(const std::string& name, const TextCallback& result);

// Returns the text of the file "CSV/" + name, preferably from a package. Null if not found.
std::optional<std::string> LoadTableText(const std::string& name);
}    // namespace game::YxLocalResource
