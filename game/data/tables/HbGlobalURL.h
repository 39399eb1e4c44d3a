// Web addresses by name, from the table "c_GlobalURL_Strings".
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct GlobalUrl
{
    std::string Key;
    std::string Address;

    static std::span<const TableColumn> Columns();
};

class HbGlobalURL : public YxCSVLoadBase<GlobalUrl, &GlobalUrl::Key>
{
public:
    static HbGlobalURL& Instance();

    void Initialize() { LoadLocal(); }
    // Returns false if the table is invalid, or if one is loaded already.
    bool DataRegister(std::string_view text);
    bool HasURL(std::string_view key) const { return m_data.Contains(key); }
    std::string GetURL(std::string_view key) const;    // "Can not find text!" if there is none

private:
    HbGlobalURL() : YxCSVLoadBase("c_GlobalURL_Strings") {}
};
}    // namespace game
