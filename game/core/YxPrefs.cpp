#include "game/core/YxPrefs.h"

#include "engine/base/Text.h"
#include "game/core/logs/YxLog.h"

namespace game
{
int64_t YxPrefs::GetInt64(const std::string& key, int64_t otherwise)
{
    if (!Has(key))
        return otherwise;
    if (const auto number = engine::ParseNumber<int64_t>(GetText(key)))
        return number.value;
    YxLog::Toast("GetInt64 Exception - ", key);
    Delete(key);
    return otherwise;
}

void YxPrefs::SetInt64(const std::string& key, int64_t value)
{
    SetText(key, std::to_string(value));
}
}    // namespace game
