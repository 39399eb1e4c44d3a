/*
 * Keeps web addresses in one shared table that is filled from text or a local load and then
 * searched by name.
 */
#include "game/data/tables/HbGlobalURL.h"

#include "game/core/logs/YxLog.h"

namespace game
{
TABLE_COLUMNS(GlobalUrl, Key, Address)

HbGlobalURL& HbGlobalURL::Instance()
{
    static HbGlobalURL urls;
    return urls;
}

bool HbGlobalURL::DataRegister(std::string_view text)
{
    // A registered table stays as it is; new text is refused before it is read.
    if (!IsRegistered())
        return RegisterData(Name(), text);
    YxLog::Nor("register false");
    return false;
}

std::string HbGlobalURL::GetURL(std::string_view key) const
{
    if (const GlobalUrl* const url = m_data.Find(key))
        return url->Address;
    YxLog::Err("don't find globalText by : ", key);
    return "Can not find text!";
}
}    // namespace game
