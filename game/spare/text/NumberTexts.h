// Numbers formatted for the player. Decimals are truncated, not rounded.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
// With thousands separators: "2,592,000".
std::string ScoreLongToString(int64_t score);
inline std::string ScoreIntToString(int32_t score)
{
    return ScoreLongToString(score);
}
inline std::string GetCommaString(int32_t value)
{
    return ScoreLongToString(value);
}

// "33.3%", clamped to 0-100%; "0%" if total is 0.
std::string GetRateString(float value, float total);

std::string GetFloatWithHundredthsPlaceValue(float value);     // "4.06"
std::string GetFloatWithThousandthsPlaceValue(float value);    // "4.062"
}    // namespace game
