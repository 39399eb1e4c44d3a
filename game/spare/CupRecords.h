// What the player has reached in each cup, among his preferences; 0 at first.
#pragma once

#include <cstdint>

namespace game
{
int32_t GetCupUnlock(int cup);
void SetCupUnlock(int cup, int32_t value);

int32_t GetCupTrophy(int cup);
void SetCupTrophy(int cup, int32_t value);
}    // namespace game
