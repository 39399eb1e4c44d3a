// Numbers as the player reads them. Decimals are cut, not rounded.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
// In groups of three: "2,592,000".
std::string ScoreLongToString(int64_t score);
inline std::string ScoreIntToString(int32_t score)
{
    return ScoreLongToString(score);
}
inline std::string GetCommaString(int32_t value)
{
    return ScoreLongToString(value);
}

// "33.3%", from "0%" to "100%"; "0%" also of nothing.
std::string GetRateString(float value, float total);

std::string GetFloatWithHundredthsPlaceValue(float value);     // "4.06"
std::string GetFloatWithThousandthsPlaceValue(float value);    // "4.062"
}    // namespace game
