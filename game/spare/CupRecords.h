// The player's progress in each cup, stored in the preferences. All values default to 0.
#pragma once

#include <cstdint>

namespace game
{
int32_t GetCupUnlock(int cup);
void SetCupUnlock(int cup, int32_t value);

int32_t GetCupTrophy(int cup);
void SetCupTrophy(int cup, int32_t value);
}    // namespace game
