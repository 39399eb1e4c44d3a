// What turns while a server is asked. While scenes change the loading screen is theirs, and stays.
#pragma once

namespace game
{
void ShowSpinner();
void HideSpinner();
}    // namespace game
