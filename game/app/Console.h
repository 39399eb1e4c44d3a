// The game without a window: it keeps to the clock, draws nothing, and ends on Ctrl+C. What a
// player would read is written as lines (see WrittenHud).
#pragma once

#include <functional>
#include <string>

namespace engine
{
class World;
}

namespace game::console
{
// Runs the world until it wants to quit, and returns what the program returns. With `readsWords`,
// the lines "go" and "leave" on the console press Enter and Backspace, and "item CODE" is as good
// as a box.
int Run(bool readsWords, const std::function<bool(engine::World&)>& begin);

// Writes "popup KEY". Nobody can answer it, so the program ends, and has failed.
void ShowPopup(const std::string& textKey);
}    // namespace game::console
