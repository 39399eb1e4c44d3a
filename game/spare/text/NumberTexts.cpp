#include "game/spare/text/NumberTexts.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/math/Math.h"

namespace game
{
namespace
{
// `format` is filled in with the sign, the whole number and the decimals. `parts` is 100 for two
// decimals, 1000 for three.
std::string WithDecimals(std::string_view format, float value, float parts)
{
    const float size = std::abs(value);
    return engine::Format(format, value < 0 ? "-" : "", engine::ToInt(size),
                          engine::ToInt(std::fmod(size * parts, parts)));
}
}    // namespace

std::string ScoreLongToString(int64_t score)
{
    return engine::Format("{0:#,0}", score);
}

std::string GetRateString(float value, float total)
{
    const float percent = total > 0 && value > 0 ? std::min(value / total * 100, 100.0f) : 0;
    return engine::ToText(std::floor(percent * 10) / 10) + "%";
}

std::string GetFloatWithHundredthsPlaceValue(float value)
{
    return WithDecimals("{0}{1}.{2:D2}", value, 100);
}

std::string GetFloatWithThousandthsPlaceValue(float value)
{
    return WithDecimals("{0}{1}.{2:D3}", value, 1000);
}
}    // namespace game
