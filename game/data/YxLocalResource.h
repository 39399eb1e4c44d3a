// Texts that come with the program, for when there is no server to ask.
#pragma once

#include "game/core/DateTime.h"

#include <functional>
#include <optional>
#include <string>

namespace game::YxLocalResource
{
// The same answer as that of a download.
using TextResult = std::function<void(bool isFound, const std::string& text, DateTime now)>;

// Answers at once with the text "Config/" + name.
void LoadLocalConfig(const std::string& name, const TextResult& result);

// The text "CSV/" + name; none if there is none.
std::optional<std::string> LoadTableText(const std::string& name);
}    // namespace game::YxLocalResource
