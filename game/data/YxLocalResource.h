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
using TextResult = std::function<void(bool isFound, const std::string& text, DateTime now)>;

// Immediately passes the text "Config/" + name to `result`.
void LoadLocalConfig(const std::string& name, const TextResult& result);

// The text "CSV/" + name, preferably from a package; null if there is none.
std::optional<std::string> LoadTableText(const std::string& name);
}    // namespace game::YxLocalResource
