// Runs the game in real time without a window or drawing. Text for the player is printed as lines
// (see ConsoleHud).
#pragma once

#include <functional>
#include <string>

namespace engine
{
class World;
}

namespace game::console
{
// Runs the world until it quits or the process is interrupted, for example with Ctrl+C. Returns the
// exit code. With `readsCommands`, typing "go" or "leave" on the console presses Enter or
// Backspace, and "item CODE" gives the player's car that item.
int Run(bool readsCommands, const std::function<bool(engine::World&)>& begin);

// Prints "popup KEY". Nobody can answer the popup, so the program quits with an error.
void ShowPopup(const std::string& textKey);
}    // namespace game::console
